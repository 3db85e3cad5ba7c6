#pragma once

#include <string_view>

namespace base {

// Whether the text is well-formed UTF-8, surrogates and overlong forms refused.
bool IsUtf8(std::string_view text);

}  // namespace base
