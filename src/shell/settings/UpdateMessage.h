#pragma once

#include <optional>
#include <string>

namespace shell {

// Returns the server's message about a new version, in the player's language or else in English.
std::optional<std::string> ReadUpdateMessage();

}  // namespace shell
