#pragma once

#include <string>
#include <string_view>

namespace ui {

// Judge what is typed into a field, as engine::TextValidator tells. A name has up to 15 characters.

// Letters and digits of every script, emoji, spaces, hyphens, underscores and apostrophes.
char32_t NameValidator(std::u32string_view text, size_t place, char32_t character);
// Letters alone, each word with a capital, single spaces between words, and one apostrophe.
char32_t EngineNameValidator(std::u32string_view text, size_t place, char32_t character);
// What is written to others: up to ten line breaks.
char32_t MessageValidator(std::u32string_view text, size_t place, char32_t character);

// Spaces alone are no name, as nothing is.
bool IsBlankName(std::string_view name);

// A text in capitals, or without any.
std::string ToUpperCase(std::string_view utf8);
std::string ToLowerCase(std::string_view utf8);

}  // namespace ui
