#pragma once

#include <exception>
#include <functional>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

// Sends every line to the sink, too; returns the one before. Tests and developer panels listen so.
using LogSink = std::function<void(LogLevel, std::string_view)>;
LogSink SetLogSink(LogSink sink);

// Calls a function, and reports what it throws as a text. Tells whether it came through.
template <class Function, class Report>
bool Guard(const Function& function, const Report& report) {
    try {
        function();
        return true;
    } catch (const std::exception& error) {
        report(error.what());
    } catch (...) {
        report("unknown error");
    }
    return false;
}

}  // namespace engine
