/*
 * Converts between UTF-8, UTF-16 and UTF-32, and checks UTF-8. Each conversion goes through
 * Convert, which copies the ASCII prefix and then alternates a take function, which consumes at
 * least one unit and yields one code point, with the Append overload for the result's type. Broken
 * UTF-8 or UTF-16 doesn't stop a conversion: it yields ReplacementCharacter, and decoding resumes
 * at the first unit not consumed.
 */
#include "base/text/Utf.h"

#include <algorithm>
#include <cstdint>

namespace base {

namespace {

// Takes a code point, or ReplacementCharacter for a broken sequence. Stops before the byte that breaks it.
char32_t TakeUtf8(const char*& at, const char* end) {
    // There is no bounds check here: callers must make sure that at != end.
    const uint8_t lead = static_cast<uint8_t>(*at++);
    if (lead < 0x80) return lead;
    // 0x80 to 0xBF can't start a sequence, and 0xC0 and 0xC1 would only start overlong forms.
    if (lead < 0xC2 || lead > 0xF4) return ReplacementCharacter;
    const int following = lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : 3;
    // These bounds of the second byte keep out overlong forms, surrogates and what lies past U+10FFFF.
    uint8_t lowest = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    uint8_t highest = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    // Keeps the payload bits of the lead byte. For E2 82 AC the mask is 0x3F >> 2 = 0x0F, which
    // leaves 2; the loop makes that 0x82, then 0x20AC.
    char32_t character = lead & (0x3F >> following);
    for (int i = 0; i < following; i++) {
        if (at == end) return ReplacementCharacter;
        const uint8_t next = static_cast<uint8_t>(*at);
        if (next < lowest || next > highest) return ReplacementCharacter;
        at++;
        character = character << 6 | (next & 0x3F);
        lowest = 0x80;
        highest = 0xBF;
    }
    return character;
}

// A surrogate pair becomes one code point: D83D DE00 gives 0x10000 + (0x3D << 10) + 0x200 =
// 0x1F600. A lone surrogate consumes only itself, so the unit after it is decoded on its own.
char32_t TakeUtf16(const char16_t*& at, const char16_t* end) {
    const char16_t unit = *at++;
    if (unit < 0xD800 || unit > 0xDFFF) return unit;
    if (unit > 0xDBFF || at == end || *at < 0xDC00 || *at > 0xDFFF) return ReplacementCharacter;
    return 0x10000 + ((unit - 0xD800u) << 10) + (*at++ - 0xDC00u);
}

void Append(std::string& text, char32_t character) {
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    const int following = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // The shift leaves the length marker in the low byte, 0xC0, 0xE0 or 0xF0, and the cast drops
    // the bits above it.
    text += static_cast<char>(0xFF00 >> (following + 1) | character >> 6 * following);
    for (int i = following - 1; i >= 0; i--) text += static_cast<char>(0x80 | (character >> 6 * i & 0x3F));
}

void Append(std::u32string& text, char32_t character) { text += character; }

void Append(std::u16string& text, char32_t character) {
    if (character < 0x10000) {
        text += static_cast<char16_t>(character);
        return;
    }
    text += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
    text += static_cast<char16_t>(0xDC00 + (character & 0x3FF));
}

template <class Result, class Source, class Take>
Result Convert(Source source, Take take) {
    const auto* end = source.data() + source.size();
    // The leading ASCII characters, for most texts all of them, are copied without decoding.
    const auto* at = std::find_if(source.data(), end, [](auto unit) { return unit < 0 || unit > 0x7F; });
    Result result(source.data(), at);
    while (at != end) Append(result, take(at, end));
    return result;
}

}  // namespace

char32_t TakeCodePoint(std::string_view& utf8) {
    const char* at = utf8.data();
    const char32_t taken = TakeUtf8(at, at + utf8.size());
    utf8.remove_prefix(static_cast<size_t>(at - utf8.data()));
    return taken;
}

bool IsUtf8(std::string_view text) {
    constexpr std::string_view written = "\xEF\xBF\xBD";  // ReplacementCharacter in UTF-8, itself valid
    const char* const end = text.data() + text.size();
    for (const char* at = text.data(); at != end;) {
        const char* const start = at;
        // A genuine U+FFFD also decodes to ReplacementCharacter; only its three bytes tell it from
        // an error.
        if (TakeUtf8(at, end) == ReplacementCharacter && std::string_view(start, at) != written) return false;
    }
    return true;
}

std::u16string ToUtf16(std::string_view utf8) { return Convert<std::u16string>(utf8, TakeUtf8); }
std::u32string ToUtf32(std::string_view utf8) { return Convert<std::u32string>(utf8, TakeUtf8); }
std::string ToUtf8(std::u16string_view utf16) { return Convert<std::string>(utf16, TakeUtf16); }
std::string ToUtf8(std::u32string_view utf32) {
    return Convert<std::string>(utf32, [](const char32_t*& at, const char32_t*) { return *at++; });
}
std::string ValidUtf8(std::string_view text) { return Convert<std::string>(text, TakeUtf8); }

}  // namespace base
