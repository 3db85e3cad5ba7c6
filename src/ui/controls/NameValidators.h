#pragma once

#include <string>
#include <string_view>

namespace ui {

// These three validate typed text, as described at engine::TextValidator. Names have at most 15 characters.

// Accepts letters and digits of every script, emoji, spaces, hyphens, underscores and apostrophes.
char32_t NameValidator(std::u32string_view text, size_t place, char32_t character);
// Accepts only letters, single spaces between words, and one apostrophe. Capitalises each word.
char32_t EngineNameValidator(std::u32string_view text, size_t place, char32_t character);
// For messages to other players: accepts up to ten line breaks.
char32_t MessageValidator(std::u32string_view text, size_t place, char32_t character);

// Whether a name is empty or consists only of spaces.
bool IsBlankName(std::string_view name);

std::string ToUpperCase(std::string_view utf8);
std::string ToLowerCase(std::string_view utf8);

}  // namespace ui
