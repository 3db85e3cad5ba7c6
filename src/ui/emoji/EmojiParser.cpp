/*
 * Turns a text into one that shows its emoji as sprites, and lists the emoji found. Replace
 * converts the source to UTF-16 and runs ReplaceAll twice: first to bring some emoji into the
 * forms from ListQualified, then to write tags and collect names. The constructor compiles both
 * patterns and throws std::runtime_error if one is invalid. After that the expressions are only
 * read, and each search has its own matcher, so threads don't disturb each other.
 */
#include "ui/emoji/EmojiParser.h"

#include <fmt/format.h>
#include <unicode/regex.h>
#include <unicode/unistr.h>

#include <map>
#include <span>
#include <stdexcept>

#include "base/text/Base64.h"
#include "engine/types/DefineType.h"

namespace ui {

using icu::UnicodeString;

ENGINE_TYPE(EmojiPatterns);

namespace {

constexpr char16_t variation = 0xFE0F;

void Check(UErrorCode status, std::string_view what) {
    if (U_FAILURE(status)) throw std::runtime_error(fmt::format("{}: {}", what, u_errorName(status)));
}

std::unique_ptr<icu::RegexPattern> Compile(const std::vector<std::string>& lines) {
    UnicodeString pattern;
    // The line break ends a # comment in this line. It also makes the line number in the error
    // message count the entries of the list.
    for (const std::string& line : lines) pattern += UnicodeString::fromUTF8(line) + u'\n';
    UErrorCode status = U_ZERO_ERROR;
    UParseError place{};
    std::unique_ptr<icu::RegexPattern> result(
        icu::RegexPattern::compile(pattern, UREGEX_COMMENTS | UREGEX_MULTILINE, place, status));
    Check(status, fmt::format("The pattern of emoji, line {}", place.line));
    return result;
}

std::string ToUtf8(const UnicodeString& text) {
    std::string result;
    text.toUTF8String(result);
    return result;
}

// Maps emoji to their fully-qualified forms.
std::map<UnicodeString, UnicodeString> ListQualified() {
    std::map<UnicodeString, UnicodeString> qualified;
    for (const UChar32 symbol :
         {0x26D1,  0x2602, 0x23ED,  0x23EE, 0x26A7, 0x23EF, 0x26D3, 0x23F1, 0x23F2, 0x26CF, 0x2692,
          0x1F6F3, 0x26F4, 0x1F6E5, 0x26F8, 0x26F7, 0x26C8, 0x26F1, 0x265F, 0x26E9, 0x26F0})
        qualified[UnicodeString(symbol)] = UnicodeString(symbol) + variation;
    // The emoji of a couple has a shorter form if both partners have the same skin tone.
    const UnicodeString person(UChar32(0x1F9D1)), heart(u"\u200D\u2764\uFE0F\u200D");
    const UnicodeString kiss = UnicodeString(UChar32(0x1F48B)) + u'\u200D';
    // A couple with two different tones isn't in the map and keeps its long form. With equal
    // tones, the 12 units of UTF-16 of the couple with a heart become 4.
    for (UChar32 tone = 0x1F3FB; tone <= 0x1F3FF; ++tone) {
        const UnicodeString one = person + tone;
        qualified[one + heart + one] = UnicodeString(UChar32(0x1F491)) + tone;
        qualified[one + heart + kiss + one] = UnicodeString(UChar32(0x1F48F)) + tone;
    }
    return qualified;
}

// Replaces each match with the result of "write".
template <class Write>
UnicodeString ReplaceAll(const icu::RegexPattern& pattern, const UnicodeString& text, const Write& write) {
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::RegexMatcher> matcher(pattern.matcher(text, status));
    Check(status, "Searching for emoji");
    UnicodeString result;
    int32_t end = 0;
    // A failed search also ends the loop. The check after it then throws, so a half-processed text
    // is never returned.
    while (matcher->find(status) && U_SUCCESS(status)) {
        const int32_t from = matcher->start(status), to = matcher->end(status);
        result.append(text, end, from - end);
        result += write(text.tempSubStringBetween(from, to));
        end = to;
    }
    Check(status, "Searching for emoji");
    return result.append(text, end, text.length() - end);
}

}  // namespace

struct EmojiParser::Expressions {
    std::unique_ptr<icu::RegexPattern> emoji, qualified;
    std::map<UnicodeString, UnicodeString> qualifiedEmojis = ListQualified();
};

EmojiParser::EmojiParser(const EmojiPatterns& patterns) : expressions(std::make_unique<Expressions>()) {
    expressions->emoji = Compile(patterns.emoji_Regex);
    expressions->qualified = Compile(patterns.qualified_Regex);
}

// Defined here because std::unique_ptr needs the complete type Expressions to delete it.
EmojiParser::~EmojiParser() = default;

std::string EmojiParser::GetEmojiHex(std::string_view emoji) {
    // The name stands between quotes in a tag, and Base64 contains none. For example, U+2615 is E2
    // 98 95 in UTF-8 and becomes 4piV.
    return base::ToBase64(std::span(reinterpret_cast<const uint8_t*>(emoji.data()), emoji.size()));
}

EmojiParser::Result EmojiParser::Replace(std::string_view source) const {
    Result result;
    const UnicodeString whole =
        ReplaceAll(*expressions->qualified, UnicodeString::fromUTF8({source.data(), int32_t(source.size())}),
                   [this](const UnicodeString& found) {
                       const auto form = expressions->qualifiedEmojis.find(found);
                       return form != expressions->qualifiedEmojis.end() ? form->second : found;
                   });
    // The length of all emoji, in units of UTF-16.
    int32_t covered = 0;
    UnicodeString text = ReplaceAll(*expressions->emoji, whole, [&](const UnicodeString& found) {
        covered += found.length();
        std::string emoji = ToUtf8(found);
        // Only a match that is one character outside the Basic Multilingual Plane, such as
        // U+1F600, stays in the text. U+2602 U+FE0F also has length 2 but is two characters, and
        // U+2615 has length 1, so both get tags.
        const bool isOneCharacter = found.length() == 2 && found.countChar32() == 1;
        std::string name = isOneCharacter ? emoji : GetEmojiHex(emoji);
        const UnicodeString written =
            isOneCharacter ? found : UnicodeString::fromUTF8(fmt::format("<sprite name=\"{}\">", name));
        result.emojies.push_back({std::move(emoji), std::move(name)});
        return written;
    });
    const int32_t before = text.length();
    text.findAndReplace(UnicodeString(variation), UnicodeString());
    // Variation selectors outside the matches count as covered too. If only the first character of
    // U+1F600 U+FE0F is matched, covered is 2 + 1 = 3, which is the whole length, so the text
    // counts as a single emoji. With a space added the length is 4, and the count stays 0.
    covered += before - text.length();
    result.text = ToUtf8(text);
    if (covered == whole.length()) result.singleEmojiCount = int(result.emojies.size());
    return result;
}

}  // namespace ui
