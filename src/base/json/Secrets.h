#pragma once

#include <string>
#include <string_view>

namespace base {

// The text as a log may show it: without the values of "pass", "password", "signature" and every member whose
// name ends in "token". Of a text that isn't JSON only the length is told.
std::string WithoutSecrets(std::string_view json);

}  // namespace base
