#pragma once

#include <string>
#include <string_view>

namespace foundation {

enum class AddressKind { Web, Update };

// Opens an address if its scheme is allowed: http, https, appScheme or, for an update, "market". Otherwise
// logs a warning and returns false. Use this for all addresses that come from outside.
bool OpenAddress(const std::string& address, AddressKind kind = AddressKind::Web,
                 std::string_view appScheme = {});

}  // namespace foundation
