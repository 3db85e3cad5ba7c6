#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace base {

// The standard alphabet, padded, without line breaks.
std::string ToBase64(std::span<const uint8_t> bytes);
// Throws StreamError for any string that ToBase64() wouldn't return.
std::vector<uint8_t> FromBase64(std::string_view text);

}  // namespace base
