#include "ui/controls/NameValidators.h"

#include <algorithm>
#include <span>

#include "base/text/Utf.h"

namespace ui {

namespace {

struct Range {
    char32_t first;
    char32_t last;
};
struct CasePair {
    char32_t from;
    char32_t to;
};

// Defines the sorted tables nameCharacters, letters, upperCases and lowerCases.
#include "Letters.inc"

constexpr size_t maxLength = 15;

bool Contains(std::span<const Range> ranges, char32_t character) {
    const auto found = std::ranges::lower_bound(ranges, character, {}, &Range::last);
    return found != ranges.end() && character >= found->first;
}

// Converts a character with a table of cases, or returns it unchanged if the table doesn't list it.
char32_t Convert(std::span<const CasePair> cases, char32_t character) {
    const auto found = std::ranges::lower_bound(cases, character, {}, &CasePair::from);
    return found != cases.end() && found->from == character ? found->to : character;
}

std::string ConvertAll(std::span<const CasePair> cases, std::string_view utf8) {
    std::u32string text = base::ToUtf32(utf8);
    for (char32_t& character : text) character = Convert(cases, character);
    return base::ToUtf8(text);
}

// Characters outside of the basic plane count twice, as in UTF-16.
size_t CountLength(std::u32string_view text) {
    return text.size() + std::ranges::count_if(text, [](char32_t character) { return character > 0xffff; });
}

bool IsMark(char32_t character) { return character == ' ' || character == '\''; }

}  // namespace

char32_t NameValidator(std::u32string_view text, size_t place, char32_t character) {
    std::u32string candidate(text);
    candidate.insert(place, 1, character);
    const auto isAllowed = [](char32_t one) { return Contains(nameCharacters, one); };
    return CountLength(candidate) <= maxLength && std::ranges::all_of(candidate, isAllowed) ? character : 0;
}

char32_t EngineNameValidator(std::u32string_view text, size_t place, char32_t character) {
    if (text.size() >= maxLength) return 0;
    const char32_t before = place > 0 ? text[place - 1] : 0;
    if (Contains(letters, character)) {
        if (place == 0 || before == ' ') return Convert(upperCases, character);
        return before == '\'' ? character : Convert(lowerCases, character);
    }
    if (!IsMark(character) || (character == ' ' && place == 0)) return 0;
    if (character == '\'' && text.find('\'') != text.npos) return 0;
    const char32_t after = place < text.size() ? text[place] : 0;
    return IsMark(before) || IsMark(after) ? 0 : character;
}

char32_t MessageValidator(std::u32string_view text, size_t /*place*/, char32_t character) {
    constexpr ptrdiff_t maxLineBreaks = 10;
    return character == U'\n' && std::ranges::count(text, U'\n') >= maxLineBreaks ? 0 : character;
}

bool IsBlankName(std::string_view name) {
    return std::ranges::all_of(name, [](char letter) { return letter == ' '; });
}

std::string ToUpperCase(std::string_view utf8) { return ConvertAll(upperCases, utf8); }
std::string ToLowerCase(std::string_view utf8) { return ConvertAll(lowerCases, utf8); }

}  // namespace ui
