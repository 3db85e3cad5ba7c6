#pragma once

#include <optional>
#include <string_view>

#include "net/link/TCPConnection.h"

namespace net {

// "Production", "Developer", "Debugger" or "Localhost". The deployment says where they are.
TCPConnection::ServerSettings FindServerPreset(std::string_view name);
// From host:port; none for a text that isn't that. An IPv6 address stands in brackets.
std::optional<TCPConnection::ServerSettings> ParseServerAddress(std::string_view address);

}  // namespace net
