#pragma once

#include <string>

namespace base {

// Starts the log of a server, like StartLog(). Each entry begins with the time in UTC, and stays on one line
// even if it contains line breaks or control characters that a client has sent.
void StartServiceLog(const std::string& program);

}  // namespace base
