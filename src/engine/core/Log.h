#pragma once

#include "base/diagnostics/Log.h"

// Inside the engine, the functions of the log need no namespace.
namespace engine {

using base::Guard;
using base::LogError;
using base::LogInfo;
using base::LogLevel;
using base::LogSink;
using base::LogWarning;
using base::SetLogSink;

}  // namespace engine
