#pragma once

#include <span>
#include <string>

#include "server/Family.h"

namespace server {

// An order: the server's own players fill a channel with every kind of message, over the last month.
std::string Chatter(Call& call, std::span<const std::string> arguments);

}  // namespace server
