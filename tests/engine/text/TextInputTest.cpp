/*
 * Checks how TextInput edits a text with caret and selection, without a window or label. Inserted
 * text is filtered by character and cut to the limit. Places count code points, while moves and
 * deletions go by whole letters.
 */
#include "engine/text/TextInput.h"

#include <gtest/gtest.h>

namespace engine {

TEST(TextInputTest, AsksTheValidatorForEachCodePoint) {
    TextInput input;
    // Converts to capitals, and refuses digits and repetitions of the character before.
    input.validator = [](std::u32string_view text, size_t place, char32_t c) -> char32_t {
        if (c >= '0' && c <= '9') return 0;
        if (c >= 'a' && c <= 'z') c -= 32;
        // Compares with what was already accepted: in "a1bb" the second b meets the B just
        // inserted and is refused, which leaves AB.
        return place > 0 && text[place - 1] == c ? 0 : c;
    };
    EXPECT_TRUE(input.Insert("a1bb😀c"));
    EXPECT_EQ(input.GetText(), "AB😀C");
    input.MoveTo(1);
    EXPECT_FALSE(input.Insert("a"));
    EXPECT_TRUE(input.Insert("x"));
    EXPECT_EQ(input.GetText(), "AXB😀C");
    EXPECT_EQ(input.GetCaret(), 2u);

    // A refused paste keeps what is selected.
    input.SelectAll();
    EXPECT_FALSE(input.Insert("123"));
    EXPECT_EQ(input.GetSelectedText(), "AXB😀C");
    EXPECT_TRUE(input.Insert("new"));
    EXPECT_EQ(input.GetText(), "NEW");
}

TEST(TextInputTest, KeepsItsLimits) {
    TextInput input;
    input.characterLimit = 5;
    input.Insert("a\nb\tc");
    EXPECT_EQ(input.GetText(), "abc");
    input.multiLine = true;
    input.Insert("\r\ndef");
    // The pair \r\n becomes one break, which counts towards the limit of 5, so e and f find no
    // room.
    EXPECT_EQ(input.GetText(), "abc\nd");
    input.MoveTo(1);
    input.MoveTo(3, true);
    input.Insert("xyz");
    // Replacing "bc" leaves three characters, so only two of the new ones fit.
    EXPECT_EQ(input.GetText(), "axy\nd");
}

TEST(TextInputTest, TakesLineBreaksFromDocuments) {
    TextInput input;
    input.multiLine = true;
    input.Insert("a\u2028b\u2029c\u0085d\u009Fe");
    // U+009F is a control character and no line break, so it is dropped.
    EXPECT_EQ(input.GetText(), "a\nb\nc\nde");
}

TEST(TextInputTest, TreatsALetterAsOne) {
    // A thumb with a skin tone, two flags, a letter with a mark, a family.
    const std::string letters[] = {"👍🏻", "🇩🇪", "🇫🇷", "e\u0301", "👨\u200D👩\u200D👧"};
    TextInput input;
    std::string text;
    for (const std::string& letter : letters) text += letter;
    input.SetText(text);
    // The five letters are 13 code points, so moves that stopped inside a letter would not reach
    // the start.
    for (int i = 0; i < 5; ++i) input.MoveLeft();
    EXPECT_EQ(input.GetCaret(), 0u);
    input.MoveRight(true);
    EXPECT_EQ(input.GetSelectedText(), letters[0]);
    input.MoveLeft();
    EXPECT_TRUE(input.DeleteForward());
    input.MoveTo(input.GetCharacters().size());
    for (int i = 4; i > 0; --i) {
        text.resize(text.size() - letters[i].size());
        EXPECT_TRUE(input.DeleteBackward());
        // The first letter is gone from the input but still in text, so it is put back for the
        // comparison.
        EXPECT_EQ(letters[0] + input.GetText(), text);
    }
    EXPECT_FALSE(input.DeleteBackward());
    EXPECT_FALSE(input.DeleteForward());
}

}  // namespace engine
