#pragma once

#include <exception>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "base/text/TextOf.h"

namespace base {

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

// Where the simulation reports what it survives. Silent until the application sets errorCallback.
class Log {
public:
    // Called from the simulation's thread, by one thread at a time.
    static std::function<void(const std::string&)> errorCallback;

    // "{0}" in the format stands for the text of the first argument.
    template <class... Args>
    static void Error(const char* format, const Args&... args) {
        if (errorCallback) Report(format, {TextOf(args)...});
    }

private:
    static void Report(const char* format, std::initializer_list<std::string> arguments);
};

// For the start of a program: everything that is logged goes to standard error, the simulation's errors, too.
void StartLog(const std::string& program);

}  // namespace base
