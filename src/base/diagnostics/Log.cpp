#include "base/diagnostics/Log.h"

#include <fmt/args.h>
#include <fmt/format.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

#include <mutex>
#include <utility>

namespace base {

namespace {

// Recursive, because a sink or an error callback may log errors itself.
std::recursive_mutex sync;

LogSink& GetSink() {
    static LogSink sink;
    return sink;
}

void Write(LogLevel level, std::string_view text) {
    static constexpr spdlog::level::level_enum levels[] = {spdlog::level::info, spdlog::level::warn,
                                                           spdlog::level::err};
    spdlog::log(levels[static_cast<int>(level)], "{}", text);
    const std::lock_guard lock(sync);
    // A copy, because the sink may call SetLogSink().
    if (const auto sink = GetSink()) sink(level, text);
}

std::string Compose(const char* format, std::initializer_list<std::string> arguments) {
    fmt::dynamic_format_arg_store<fmt::format_context> store;
    for (const std::string& argument : arguments) store.push_back(argument);
    try {
        return fmt::vformat(format, store);
    } catch (const fmt::format_error&) {
        // A wrong format must not throw from here, because that would end the battle.
        return fmt::format("{} ({})", format, fmt::join(arguments, ", "));
    }
}

}  // namespace

void LogInfo(std::string_view text) { Write(LogLevel::Info, text); }
void LogWarning(std::string_view text) { Write(LogLevel::Warning, text); }
void LogError(std::string_view text) { Write(LogLevel::Error, text); }

LogSink SetLogSink(LogSink sink) {
    const std::lock_guard lock(sync);
    return std::exchange(GetSink(), std::move(sink));
}

void StartLog(const std::string& program) {
    spdlog::set_default_logger(spdlog::stderr_color_mt(program));
    spdlog::set_pattern("%l: %v");
    Log::errorCallback = [](const std::string& text) { LogError(text); };
}

std::function<void(const std::string&)> Log::errorCallback;

void Log::Report(const char* format, std::initializer_list<std::string> arguments) {
    const std::lock_guard lock(sync);
    // A copy, because the callback may replace errorCallback.
    const auto callback = errorCallback;
    callback(Compose(format, arguments));
}

}  // namespace base
