#pragma once

#include <string>
#include <string_view>

namespace base {

// Replaces each invalid piece of a text, such as a lone surrogate or a broken UTF-8 sequence.
inline constexpr char16_t ReplacementCharacter = 0xFFFD;

// Takes the next code point off the front of a UTF-8 text that isn't empty.
char32_t TakeCodePoint(std::string_view& utf8);
// Whether the text is well-formed UTF-8, surrogates and overlong forms refused.
bool IsUtf8(std::string_view text);

std::u16string ToUtf16(std::string_view utf8);
std::u32string ToUtf32(std::string_view utf8);
std::string ToUtf8(std::u16string_view utf16);
std::string ToUtf8(std::u32string_view utf32);
// The same text with replacement characters where it wasn't UTF-8.
std::string ValidUtf8(std::string_view text);

}  // namespace base
