#pragma once

#include <string>
#include <string_view>

namespace engine {

// Stands for each broken piece of a UTF-8 text.
inline constexpr char32_t brokenCharacter = 0xFFFD;

// Takes the next code point off the front of a text that isn't empty.
char32_t TakeCodePoint(std::string_view& utf8);

std::u32string CodePointsOf(std::string_view utf8);
std::string Utf8Of(std::u32string_view codePoints);

}  // namespace engine
