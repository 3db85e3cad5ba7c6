#pragma once

#include <string>

namespace foundation {

enum class AddressKind { Web, Update };

// Opens an address that came from outside: http and https alone, for an update also the store's market.
// False, with a warning in the log, for any other.
bool OpenAddress(const std::string& address, AddressKind kind = AddressKind::Web);

}  // namespace foundation
