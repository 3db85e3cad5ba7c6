/*
 * Sorts code points into those that separate, join or hide, and from that finds the places for
 * line breaks and the borders of what a reader sees as one letter. Small tables cover the special
 * ranges, and HarfBuzz supplies the general categories for marks and letters. LetterEnd() defines
 * what belongs together, and LetterStart() relies on it, so both directions agree on the borders.
 */
#include "engine/text/TextCharacters.h"

#include <hb.h>

#include <algorithm>
#include <iterator>

namespace engine {

namespace {

constexpr char32_t joiner = 0x200D;

struct Range {
    char32_t first, last;
};

template <size_t Size>
bool IsIn(const Range (&ranges)[Size], char32_t c) {
    return std::any_of(std::begin(ranges), std::end(ranges),
                       [c](const Range& range) { return range.first <= c && c <= range.last; });
}

// Scripts that are written without spaces, with their punctuation and wide forms.
constexpr Range eastAsian[] = {{0x1100, 0x11FF}, {0x2E80, 0xA4CF},   {0xA960, 0xA97F},
                               {0xAC00, 0xD7FF}, {0xF900, 0xFAFF},   {0xFE30, 0xFE4F},
                               {0xFF00, 0xFFEF}, {0x1B000, 0x1B16F}, {0x20000, 0x3FFFF}};
constexpr Range invisible[] = {{0x00, 0x1F},     {0x7F, 0x9F},     {0x34F, 0x34F},    {0x61C, 0x61C},
                               {0x180B, 0x180E}, {0x200B, 0x200F}, {0x202A, 0x202E},  {0x2060, 0x206F},
                               {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xE0000, 0xE0FFF}};
constexpr Range skinTones[] = {{0x1F3FB, 0x1F3FF}};
constexpr Range flags[] = {{0x1F1E6, 0x1F1FF}};
constexpr Range pictures[] = {{spriteCharacter, spriteCharacter}, {0x2600, 0x27BF}, {0x1F300, 0x1FAFF}};

// Characters that may not start a line.
constexpr std::u32string_view closing =
    U"!%),.:;?]}"
    U"»’”‥…、。々〉》」』】〕〗〙〛〜ぁぃぅぇぉっゃゅょゎ゛゜ゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），．："
    U"；？］｝～";
// Characters that may not end a line.
constexpr std::u32string_view opening = U"([{«‘“〈《「『【〔〖〘〚（［｛";

bool IsMark(char32_t c) {
    if (c < 0x300) return false;
    const hb_unicode_general_category_t kind = hb_unicode_general_category(hb_unicode_funcs_get_default(), c);
    return kind == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
           kind == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK ||
           kind == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK;
}

bool IsLetter(char32_t c) {
    if (c < 0x80) return (c | 0x20) >= 'a' && (c | 0x20) <= 'z';
    const hb_unicode_general_category_t kind = hb_unicode_general_category(hb_unicode_funcs_get_default(), c);
    // Relies on the order of HarfBuzz's enum, where modifier, other and titlecase letters lie
    // between these two. Ideographs are "other letters", so they count too.
    return kind >= HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER &&
           kind <= HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER;
}

bool IsHyphen(char32_t c) { return c == '-' || c == 0x2010 || c == 0x2013 || c == 0x2014; }

bool IsAttached(char32_t c) {
    return IsMark(c) || IsIn(skinTones, c) || c == joiner || (0xFE00 <= c && c <= 0xFE0F) ||
           (0xE0020 <= c && c <= 0xE007F);
}

}  // namespace

bool IsBlank(char32_t c) {
    // U+2007 and U+00A0 are spaces at which a line must not break, so they don't count.
    return c == ' ' || c == '\t' || (0x2000 <= c && c <= 0x200B && c != 0x2007) || c == 0x3000 ||
           IsLineEnd(c);
}

bool IsLineEnd(char32_t c) { return c == '\n' || c == 0x2028 || c == 0x2029; }

bool IsInvisible(char32_t c) { return (c < 0x20 || c >= 0x7F) && IsIn(invisible, c); }

bool CanBreakBefore(std::u32string_view text, size_t place) {
    if (place == 0 || place >= text.size()) return false;
    const char32_t before = text[place - 1], after = text[place];
    // Blanks stay at the end of their line, so the break comes after the last of them.
    if (IsBlank(after)) return false;
    if (IsBlank(before)) return true;
    // "-5" and "10-20" stay whole.
    if (IsHyphen(before)) return place > 1 && !IsBlank(text[place - 2]) && IsLetter(after);
    if (before < 0x2600 && after < 0x2600) return false;

    const bool wideBefore = IsIn(eastAsian, before), wideAfter = IsIn(eastAsian, after);
    if (IsIn(pictures, before) && IsIn(pictures, after)) return true;
    // Next to a wide character, another wide one or a letter allows a break, but a digit doesn't:
    // "漢a" may be split, "漢5" may not.
    if (!(wideBefore && wideAfter) && !(wideBefore && IsLetter(after)) && !(wideAfter && IsLetter(before)))
        return false;
    return !IsAttached(after) && closing.find(after) == closing.npos && opening.find(before) == opening.npos;
}

size_t LetterEnd(std::u32string_view text, size_t start) {
    size_t end = start + 1;
    if (end >= text.size()) return text.size();
    if (text[start] < 0x80 && text[end] < 0x80) return end;
    // Only two flag characters make a pair, so a third one starts the next letter.
    if (IsIn(flags, text[start]) && IsIn(flags, text[end])) ++end;
    // A sprite from a tag is a picture of its own, and never joined to the letter before it.
    const auto joins = [&](char32_t c) { return c != spriteCharacter && IsIn(pictures, c); };
    // A woman, a joiner and a laptop give one letter of three characters: the joiner is attached,
    // and the laptop is a picture after a joiner. A Latin letter after a joiner stays separate.
    while (end < text.size() && (IsAttached(text[end]) || (text[end - 1] == joiner && joins(text[end]))))
        ++end;
    return end;
}

// Walks back over everything that might belong to the letter, perhaps too far, then forward by
// whole letters to the last one that starts before the end. For three flags, which are six
// characters, and an end of 6, it goes back to 0, then forward through 2 to 4, and returns 4.
size_t LetterStart(std::u32string_view text, size_t end) {
    if (end == 0) return 0;
    // Flags are pairs of characters. In a row of flags, the pairs have to be counted from the start.
    size_t start = end - 1;
    const auto continues = [&](size_t i) {
        return IsAttached(text[i]) || text[i - 1] == joiner ||
               (IsIn(flags, text[i]) && IsIn(flags, text[i - 1]));
    };
    while (start > 0 && continues(start)) --start;
    for (size_t next = LetterEnd(text, start); next < end; next = LetterEnd(text, start)) start = next;
    return start;
}

}  // namespace engine
