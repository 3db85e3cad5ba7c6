#pragma once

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

}  // namespace engine
