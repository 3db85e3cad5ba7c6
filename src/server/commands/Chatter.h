#pragma once

#include <span>
#include <string>

#include "server/Family.h"

namespace server {

// Runs the order "chatter": residents fill a channel with messages of every type, over the last month.
std::string Chatter(Call& call, std::span<const std::string> arguments);

}  // namespace server
