/*
 * Checks that ParseRichText takes out the tags it knows, leaves what it cannot read as text, and
 * records styles as runs and sprites with their places.
 */
#include "engine/text/RichText.h"

#include <gtest/gtest.h>

#include "base/text/Utf.h"

namespace engine {

namespace {

TextStyle StyleAt(const RichText& text, size_t place) {
    TextStyle style;
    // Runs are in the order of their first characters, so the last one that starts at or before
    // place decides.
    for (const RichText::Run& run : text.runs)
        if (run.first <= place) style = run.style;
    return style;
}

}  // namespace

TEST(RichTextTest, KeepsWhatIsNoTag) {
    // An unknown name or a bad value leaves the tag in the text, but a closing color tag vanishes
    // even if its opening one was refused. What is left after a tag is taken out is not read again
    // as a tag, and each sprite becomes one U+FFFC.
    const struct {
        const char* text;
        const char* shown;
    } cases[] = {
        {"a<b>b</b>c", "abc"},
        {"<b", "<b"},
        {"1 < 2 > 1", "1 < 2 > 1"},
        {"<i>x</i>", "<i>x</i>"},
        {"<color=red>x</color>", "<color=red>x"},
        {"<color=#12345>", "<color=#12345>"},
        {"<size=big>", "<size=big>"},
        {"<size=99999>", "<size=99999>"},
        {"<link=\"a>", "<link=\"a>"},
        {"<sprite>", "<sprite>"},
        // Tags that players type are disabled like this.
        {"<<size=0> </size>b>x", "< b>x"},
        {"<sprite name=Gold>1<sprite name=\"Gold\"/>2<sprite name=Gold/>3<sprite name=\"Q+/=\">",
         "\uFFFC1\uFFFC2\uFFFC3\uFFFC"},
    };
    for (const auto& [text, shown] : cases) EXPECT_EQ(base::ToUtf8(ParseRichText(text).characters), shown);
    EXPECT_EQ(base::ToUtf8(PlainText("<b>x</b>").characters), "<b>x</b>");
}

TEST(RichTextTest, EndsEachTagByItself) {
    // The tags overlap instead of nesting: color covers b and c, bold c to e, size e to g, and
    // underline g alone.
    const RichText text = ParseRichText("a<color=#ff000080>b<b>c</color>d<size=1.5em>e</b>f<u>g</u></size>h");
    ASSERT_EQ(base::ToUtf8(text.characters), "abcdefgh");
    const Color8 red{255, 0, 0, 128};
    EXPECT_EQ(StyleAt(text, 0), TextStyle{});
    EXPECT_EQ(StyleAt(text, 1).color, red);
    EXPECT_EQ(StyleAt(text, 2).color, red);
    EXPECT_TRUE(StyleAt(text, 2).bold);
    EXPECT_FALSE(StyleAt(text, 3).color);
    EXPECT_TRUE(StyleAt(text, 4).bold);
    EXPECT_FLOAT_EQ(StyleAt(text, 4).size.At(20), 30);
    EXPECT_FALSE(StyleAt(text, 5).bold);
    EXPECT_TRUE(StyleAt(text, 6).underline);
    EXPECT_EQ(StyleAt(text, 7), TextStyle{});
}

TEST(RichTextTest, NamesSpritesAndPlaces) {
    const RichText text = ParseRichText("é <sprite name=\"Q+/=\">5");
    ASSERT_EQ(text.sprites.size(), 1u);
    EXPECT_EQ(text.sprites[0].name, "Q+/=");
    EXPECT_EQ(text.sprites[0].place, 2u);
    // Places count code points of the source: é and the space are 2 and the sprite tag is 20, so
    // the 5 stands at 22.
    EXPECT_EQ(text.written[3].place, 22u);
    // Tags count as written but spaces do not: 12 code points less 2 spaces.
    EXPECT_EQ(CountVisible("é <b>x y</b>"), 10u);
}

}  // namespace engine
