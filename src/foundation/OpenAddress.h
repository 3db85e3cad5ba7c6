#pragma once

#include <string>
#include <string_view>

namespace foundation {

enum class AddressKind { Web, Update };

// Opens an address that came from outside: http and https alone, for an update also the store's market, and
// the own scheme of an app that the player has chosen. False, with a warning in the log, for any other.
bool OpenAddress(const std::string& address, AddressKind kind = AddressKind::Web,
                 std::string_view appScheme = {});

}  // namespace foundation
