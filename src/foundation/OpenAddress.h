#pragma once

#include <string>
#include <string_view>

namespace foundation {

enum class AddressKind { Web, Update };

// Opens an address that came from outside. Only http and https are allowed, for an update also "market", and
// appScheme if it is given. For any other scheme it logs a warning and returns false.
bool OpenAddress(const std::string& address, AddressKind kind = AddressKind::Web,
                 std::string_view appScheme = {});

}  // namespace foundation
