/*
 * Passes each message to spdlog and then to a single replaceable sink.
 */
#include "engine/core/Log.h"

#include <spdlog/spdlog.h>

#include <utility>

namespace engine {

namespace {

LogSink& GetSink() {
    static LogSink sink;
    return sink;
}

void Write(LogLevel level, std::string_view text) {
    // Indexed by the level's value, so the order must match LogLevel.
    static constexpr spdlog::level::level_enum levels[] = {spdlog::level::info, spdlog::level::warn,
                                                           spdlog::level::err};
    // The "{}" keeps braces in the text from being parsed as a format.
    spdlog::log(levels[static_cast<int>(level)], "{}", text);
    // Calls a copy, so the sink may replace itself through SetLogSink() while running.
    if (const auto sink = GetSink()) sink(level, text);
}

}  // namespace

void LogInfo(std::string_view text) { Write(LogLevel::Info, text); }
void LogWarning(std::string_view text) { Write(LogLevel::Warning, text); }
void LogError(std::string_view text) { Write(LogLevel::Error, text); }

LogSink SetLogSink(LogSink sink) { return std::exchange(GetSink(), std::move(sink)); }

}  // namespace engine
