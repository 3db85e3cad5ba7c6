#pragma once

#include <cstddef>
#include <string_view>

namespace engine {

// Stands for a sprite inside a text.
inline constexpr char32_t spriteCharacter = 0xFFFC;

// Whether the character separates words, so that a line may end there.
bool IsBlank(char32_t character);
bool IsLineEnd(char32_t character);
// Whether a character is never drawn, but affects others: joiners, variant selectors, direction marks.
bool IsInvisible(char32_t character);

// True when a line may end before the character at this place.
bool CanBreakBefore(std::u32string_view text, size_t place);

// The end of the letter that starts here, including its marks and characters that are joined to it.
size_t LetterEnd(std::u32string_view text, size_t start);
// The start of the letter that ends here.
size_t LetterStart(std::u32string_view text, size_t end);

}  // namespace engine
