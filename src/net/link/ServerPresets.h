#pragma once

#include <optional>
#include <string_view>

#include "net/link/TCPConnection.h"

namespace net {

// Returns "Production", "Developer", "Debugger" or "Localhost". Their hosts come from the deployment.
TCPConnection::ServerSettings FindServerPreset(std::string_view name);
// Parses "host:port"; returns nothing if it is invalid. IPv6 addresses are written in brackets.
std::optional<TCPConnection::ServerSettings> ParseServerAddress(std::string_view address);

}  // namespace net
