#pragma once

#include <string_view>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"

namespace net::AccountHelper {

// Reads a time of the server, in milliseconds since 1970, and converts it to the device's clock. If the
// member is missing or invalid, "time" stays unchanged, or MinDateTime is returned.
void GetLocalTime(const base::JsonValue& data, std::string_view key, base::DateTime& time);
base::DateTime GetLocalTime(const base::JsonValue& data, std::string_view key);

}  // namespace net::AccountHelper
