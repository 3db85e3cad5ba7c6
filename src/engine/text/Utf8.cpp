/*
 * Converts between UTF-8 and code points; decoding replaces malformed input instead of failing.
 */
#include "engine/text/Utf8.h"

#include <cstdint>

namespace engine {

char32_t TakeCodePoint(std::string_view& utf8) {
    const uint8_t lead = static_cast<uint8_t>(utf8.front());
    utf8.remove_prefix(1);
    if (lead < 0x80) return lead;
    // Refuses stray following bytes (0x80 to 0xBF) and leads that could only begin overlong forms
    // or values past the Unicode range.
    if (lead < 0xC2 || lead > 0xF4) return brokenCharacter;
    const int following = lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : 3;
    // These bounds of the second byte keep out overlong forms, surrogates and what lies past U+10FFFF.
    uint8_t lowest = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    uint8_t highest = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    char32_t codePoint = lead & (0x3F >> following);
    for (int i = 0; i < following; ++i) {
        const uint8_t next = utf8.empty() ? 0 : static_cast<uint8_t>(utf8.front());
        // The offending byte stays in the text and is read as the next lead: E2 82 41 gives one
        // brokenCharacter, then "A". A text that ends early yields 0 here, which is always below
        // the bound.
        if (next < lowest || next > highest) return brokenCharacter;
        utf8.remove_prefix(1);
        codePoint = codePoint << 6 | (next & 0x3F);
        lowest = 0x80;
        highest = 0xBF;
    }
    return codePoint;
}

std::u32string CodePointsOf(std::string_view utf8) {
    std::u32string result;
    result.reserve(utf8.size());
    while (!utf8.empty()) result += TakeCodePoint(utf8);
    return result;
}

std::string Utf8Of(std::u32string_view codePoints) {
    std::string result;
    result.reserve(codePoints.size());
    for (const char32_t c : codePoints) {
        const int following = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
        // The cast keeps the low byte, so the shifted 0xFF00 leaves C0, E0 or F0 as the lead's
        // marker for one, two or three following bytes.
        result += static_cast<char>(following == 0 ? c : 0xFF00 >> (following + 1) | c >> 6 * following);
        for (int i = following - 1; i >= 0; --i) result += static_cast<char>(0x80 | (c >> 6 * i & 0x3F));
    }
    return result;
}

}  // namespace engine
