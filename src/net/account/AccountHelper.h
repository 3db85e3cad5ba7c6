#pragma once

#include <string_view>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"

namespace net::AccountHelper {

// The moment on this device at which the server's clock shows a member's time, in milliseconds since 1970.
// A member that is no such time leaves the variable as it was, or gives the first moment of all.
void GetLocalTime(const base::JsonValue& data, std::string_view key, base::DateTime& time);
base::DateTime GetLocalTime(const base::JsonValue& data, std::string_view key);

}  // namespace net::AccountHelper
