#pragma once

#include "base/diagnostics/Log.h"

// The engine speaks of the log without its namespace.
namespace engine {

using base::Guard;
using base::LogError;
using base::LogInfo;
using base::LogLevel;
using base::LogSink;
using base::LogWarning;
using base::SetLogSink;

}  // namespace engine
