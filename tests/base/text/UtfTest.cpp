/*
 * Checks the conversion between UTF-8 and UTF-16, and the replacement of whatever is no valid
 * character.
 */
#include "base/text/Utf.h"

namespace base {
namespace {

TEST(UtfTest, ConvertsBothWays) {
    // The characters lie on both sides of the borders where the length in UTF-8 or UTF-16 changes.
    const std::pair<std::string, std::u16string> cases[] = {
        {"", u""},
        {"Attack", u"Attack"},
        {"\u007F\u0080\u07FF\u0800\uD7FF\uE000\uFFFF", u"\u007F\u0080\u07FF\u0800\uD7FF\uE000\uFFFF"},
        {"a\U00010000\U0001F600\U0010FFFF", u"a\U00010000\U0001F600\U0010FFFF"},
    };
    for (const auto& [utf8, utf16] : cases) {
        EXPECT_EQ(ToUtf16(utf8), utf16);
        EXPECT_EQ(ToUtf8(utf16), utf8);
        EXPECT_EQ(ValidUtf8(utf8), utf8);
    }
}

TEST(UtfTest, ReplacesWhatIsNoCharacter) {
    // A character that is merely cut short gives one replacement for all its bytes. Bytes that
    // could never start a valid sequence together are replaced one by one.
    const std::pair<const char*, const char*> cases[] = {
        {"a\x80z", "a\uFFFDz"},
        {"\xC3z", "\uFFFDz"},
        {"\xE2\x82z", "\uFFFDz"},
        {"\xF0\x9F\x98", "\uFFFD"},
        {"\xC0\xAF", "\uFFFD\uFFFD"},
        {"\xE0\x9F\xBF", "\uFFFD\uFFFD\uFFFD"},
        {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},
        {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},
        {"\xF5\xE2\x82\xAC", "\uFFFD€"},
    };
    for (const auto& [broken, expected] : cases) EXPECT_EQ(ValidUtf8(broken), expected);

    // The first 0xD83D has no partner, because the second one pairs with the 0xDE00 after it.
    const char16_t lone[] = {u'a', 0xD83D, 0xD83D, 0xDE00, 0xDE00, u'z', 0xD83D};
    EXPECT_EQ(ToUtf8({lone, std::size(lone)}), "a\uFFFD\U0001F600\uFFFDz\uFFFD");
}

}  // namespace
}  // namespace base
