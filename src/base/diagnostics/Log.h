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

// A function that receives a copy of all log lines. SetLogSink() replaces it and returns the previous one.
using LogSink = std::function<void(LogLevel, std::string_view)>;
LogSink SetLogSink(LogSink sink);

// Calls a function. If it throws, passes the message to "report" and returns false.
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

// The error log of the simulation, for errors that a battle survives. Silent until errorCallback is set.
class Log {
public:
    // Called on the thread that reports the error, but never on two threads at once.
    static std::function<void(const std::string&)> errorCallback;

    // "{0}" in the format stands for the text of the first argument.
    template <class... Args>
    static void Error(const char* format, const Args&... args) {
        if (errorCallback) Report(format, {TextOf(args)...});
    }

private:
    static void Report(const char* format, std::initializer_list<std::string> arguments);
};

// Called at the start of a program. Sends all log output and the simulation's errors to standard error.
void StartLog(const std::string& program);

}  // namespace base
