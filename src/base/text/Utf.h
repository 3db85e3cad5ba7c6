#pragma once

#include <string>
#include <string_view>

namespace base {

// Stands for each piece of a text that is no character: a lone surrogate, a broken UTF-8 sequence.
inline constexpr char16_t ReplacementCharacter = 0xFFFD;

std::u16string ToUtf16(std::string_view utf8);
std::string ToUtf8(std::u16string_view utf16);
// The same text with replacement characters where it wasn't UTF-8.
std::string ValidUtf8(std::string_view text);

}  // namespace base
