#pragma once

#include <string>
#include <string_view>

namespace base {

// Returns a JSON text for the log, with "***" as the value of "pass", "password", "signature" and every
// member whose name ends in "token". Any other text is replaced by its length.
std::string WithoutSecrets(std::string_view json);

}  // namespace base
