/*
 * Tests how marked-up text is parsed, shaped, measured, broken into lines, aligned and searched by
 * position. LayoutOf sets shaped text on a layout; a test then asks Measure for a size without a
 * rectangle, or calls Arrange with one before it reads lines, bounds, carets or hits. LinesOf and
 * SeenOrder turn an arranged layout back into strings, so that breaks and reading direction can be
 * compared with literals. Coordinates grow upward, so a top margin lowers the upper edge of the
 * text.
 */
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <string>

#include "base/text/Utf.h"

namespace engine {

namespace {

// The font is static, so every layout shares it and glyph numbers from different calls can be
// compared. The layout comes back with its text set but not arranged: call Arrange before reading
// lines or positions.
TextLayout LayoutOf(std::string_view text) {
    static const auto font = std::make_shared<const Font>();
    TextLayout layout;
    layout.SetText(ShapeText(ParseRichText(text), font));
    return layout;
}

// Measures without a limit on the width, so the text isn't wrapped, and at the default settings,
// whose size is 36.
float WidthOf(std::string_view text) { return LayoutOf(text).Measure({}).x; }

// Cuts the text where each line's first character stands. Spaces and newlines at a break therefore
// stay visible at the end of the line before it, as in "one two |three".
std::string LinesOf(const TextLayout& layout) {
    std::string result;
    const std::u32string& characters = layout.GetText().rich.characters;
    for (size_t i = 0; i < layout.GetLines().size(); ++i) {
        const size_t first = layout.FirstCharacterOf(i);
        const size_t end =
            i + 1 < layout.GetLines().size() ? layout.FirstCharacterOf(i + 1) : characters.size();
        if (i > 0) result += "|";
        result += base::ToUtf8(std::u32string_view(characters).substr(first, end - first));
    }
    return result;
}

// Returns the characters in their order from left to right.
std::string SeenOrder(const TextLayout& layout) {
    std::vector<std::pair<float, char32_t>> seen;
    const ShapedText& text = layout.GetText();
    // Takes just the first character of each cluster, so combining marks don't show up in the
    // result.
    for (size_t i = 0; i < text.GetClusterCount(); ++i)
        seen.emplace_back(layout.LeftOf(i), text.rich.characters[text.clusters[i].firstCharacter]);
    // Stable, so clusters with the same left edge keep the order they have in the text.
    std::stable_sort(seen.begin(), seen.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::u32string result;
    for (const auto& [left, character] : seen) result += character;
    return base::ToUtf8(result);
}

}  // namespace

TEST(TextLayoutTest, MonospacedDigitsKeepATimerStill) {
    const auto timer = [](const char* h, const char* m, const char* s) {
        const std::string open = "<mspace=0.55em>", close = "</mspace>";
        return WidthOf(open + h + close + ":" + open + m + close + ":" + open + s + close);
    };
    EXPECT_NEAR(timer("00", "01", "30"), timer("11", "11", "11"), 0.001);
    // Six digits take 0.55 * 36 = 19.8 units each, 118.8 together, and the two colons outside the
    // tags keep their natural width.
    EXPECT_NEAR(timer("00", "01", "30"), 6 * 0.55f * 36 + 2 * WidthOf(":"), 0.01);
    // A colon is clearly not as wide as a digit's cell. Otherwise the check above would also pass
    // if the colons were spaced like the digits.
    EXPECT_GT(std::abs(WidthOf(":") - 0.55f * 36), 1);
}

TEST(TextLayoutTest, BreaksLines) {
    // Wraps "text" at the width of "sample". "lines" are separated by |.
    const struct {
        const char* text;
        const char* sample;
        // A newline belongs to the line it ends, and one at the very end of the text opens
        // another, empty line.
        const char* lines;
    } cases[] = {
        {"one two three", "one two", "one two |three"},
        {"one   two", "one", "one   |two"},
        {"a well-known word", "a well-", "a well-|known |word"},
        {"from 10-20 to -5", "from 10-", "from |10-20 to |-5"},
        {"unbreakable", "unbre", "unbre|akabl|e"},
        {"first\n\nlast\n", "first last", "first\n|\n|last\n|"},
        {"no\u00A0break here", "no\u00A0break", "no\u00A0break |here"},
        // No line begins with a closing mark or ends with an opening one.
        {"漢字漢字、漢字", "漢字漢字", "漢字漢|字、漢字"},
        {"漢字「漢字」", "漢字「", "漢字|「漢|字」"},
    };
    for (const auto& [text, sample, lines] : cases) {
        TextLayout layout = LayoutOf(text);
        // The rectangle is exactly as wide as the sample, so the sample just fits. Spaces at the
        // end of a line take no room: "one   two" in the width of "one" keeps all three spaces on
        // the first line. A word without a place to break, like "unbreakable", is cut wherever the
        // width runs out.
        layout.Arrange({}, {0, 0, WidthOf(sample), 100});
        EXPECT_EQ(LinesOf(layout), lines);
    }
}

TEST(TextLayoutTest, TakesTheWidthThatItAskedFor) {
    TextLayout layout = LayoutOf("Some words, <b>bold</b> and <size=150%>large</size> ones");
    const glm::vec2 wanted = layout.Measure({});
    // Arranging in exactly the measured width must not push the last word to a second line through
    // rounding.
    layout.Arrange({}, {0, 0, wanted.x, wanted.y});
    EXPECT_EQ(layout.GetLines().size(), 1u);

    const glm::vec2 narrow = layout.Measure({}, wanted.x / 2);
    EXPECT_LE(narrow.x, wanted.x / 2 + 0.1f);
    EXPECT_GT(narrow.y, wanted.y);
    TextSettings unwrapped;
    unwrapped.wrap = false;
    // With wrapping off the limit of 10 is ignored and the full width is reported.
    EXPECT_FLOAT_EQ(layout.Measure(unwrapped, 10).x, wanted.x);
    EXPECT_FLOAT_EQ(LayoutOf("").Measure({}).y, 0);
}

TEST(TextLayoutTest, AlignsInsideItsMargins) {
    TextSettings settings;
    settings.marginLeft = 10;
    settings.marginTop = 20;
    settings.marginRight = 30;
    settings.marginBottom = 40;
    TextLayout layout = LayoutOf("word");
    // Measure leaves the margins out, which is why its result can be compared with the bounds of
    // the text below.
    const glm::vec2 size = layout.Measure(settings);
    const struct {
        TextAlignment alignment;
        TextAnchor anchor;
        // In a square of 400 the margins leave x from 10 to 370 and y from 40 to 380. The centre
        // is thus (10 + 370) / 2 = 190 and (40 + 380) / 2 = 210, and half of the text's size leads
        // from there to its left and top edges.
        float left, top;
    } cases[] = {{TextAlignment::Left, TextAnchor::Top, 10, 380},
                 {TextAlignment::Center, TextAnchor::Middle, 190 - size.x / 2, 210 + size.y / 2},
                 {TextAlignment::Right, TextAnchor::Bottom, 370 - size.x, 40 + size.y}};
    for (const auto& [alignment, anchor, left, top] : cases) {
        settings.alignment = alignment;
        settings.anchor = anchor;
        layout.Arrange(settings, {0, 0, 400, 400});
        const Rect bounds = layout.GetBounds();
        EXPECT_NEAR(bounds.x, left, 0.01);
        EXPECT_NEAR(bounds.GetTop(), top, 0.01);
        EXPECT_NEAR(bounds.width, size.x, 0.01);
        EXPECT_NEAR(bounds.height, size.y, 0.01);
    }
}

TEST(TextLayoutTest, FindsTheLargestSizeThatFits) {
    TextSettings settings;
    settings.autoSize = true;
    settings.minSize = 10;
    settings.maxSize = 60;
    TextLayout layout = LayoutOf("Congratulations to you");
    const auto sizeIn = [&](float width, float height) {
        layout.Arrange(settings, {0, 0, width, height});
        return layout.GetFontSize();
    };
    EXPECT_EQ(sizeIn(5000, 500), 60);
    // Nothing fits in 5 by 5, yet the size doesn't go below its minimum.
    EXPECT_EQ(sizeIn(5, 5), 10);
    const float size = sizeIn(200, 200);
    EXPECT_EQ(LinesOf(layout), "Congratulations |to you");
    EXPECT_LE(layout.GetLines()[0].GetWidth(), 200.1f);
    TextSettings larger;
    larger.size = size + 1;
    // These settings have no automatic size, so the text is measured at one unit more than the
    // size found. WidthOf measures at 36, hence the scaling by size / 36.
    EXPECT_GT(layout.Measure(larger).x, WidthOf("Congratulations to you") * size / 36);
    layout.Arrange(larger, {0, 0, 200, 200});
    // One unit more already breaks the lines differently, so the size found is within one unit of
    // the largest that fits.
    EXPECT_NE(LinesOf(layout), "Congratulations |to you");
}

TEST(TextLayoutTest, OrdersBothDirections) {
    const struct {
        const char* text;
        // The first letter decides the direction of the whole line: the second text starts in
        // Hebrew, so its first word stands at the right. Latin words and numbers still run from
        // left to right inside Hebrew, as 12 does.
        const char* seen;
    } cases[] = {
        {"abc אבג 12 ד xyz", "abc ד 12 גבא xyz"},
        {"שלום abc עולם", "םלוע abc םולש"},
        {"abc", "abc"},
    };
    for (const auto& [text, seen] : cases) {
        TextLayout layout = LayoutOf(text);
        // Wide enough for a single line; with more lines, sorting by the left edge would mix their
        // characters.
        layout.Arrange({}, {0, 0, 1000, 100});
        EXPECT_EQ(SeenOrder(layout), seen);
    }
}

TEST(TextLayoutTest, JoinsArabicAlsoAcrossColors) {
    const auto glyphsOf = [](const char* text) {
        const TextLayout layout = LayoutOf(text);
        std::vector<uint32_t> glyphs;
        for (const ShapedGlyph& glyph : layout.GetText().glyphs) glyphs.push_back(glyph.glyph);
        return glyphs;
    };
    const auto joined = glyphsOf("بيت");
    EXPECT_EQ(joined.size(), 3u);
    // A color tag in the middle of a word must not end the shaping run, or the letters would take
    // their unjoined forms.
    EXPECT_EQ(joined, glyphsOf("ب<color=#ff0000>ي</color>ت"));
    EXPECT_NE(joined[0], glyphsOf("ب")[0]);
}

TEST(TextLayoutTest, TakesMissingLettersFromTheNextFont) {
    const TextLayout layout = LayoutOf("a漢e\u0301ب");
    const ShapedText& text = layout.GetText();
    EXPECT_NE(text.glyphs[0].face, text.glyphs[1].face);
    // Glyph 0 is the one that a font shows for characters it lacks.
    for (const ShapedGlyph& glyph : text.glyphs) EXPECT_NE(glyph.glyph, 0u);
}

TEST(TextLayoutTest, FindsCharactersLinksAndLines) {
    TextLayout layout =
        LayoutOf("Read <link=\"EULA\">the rules</link> and\n<link=privacy>privacy</link> אבג 👍🏻!");
    layout.Arrange({}, {0, 0, 2000, 200});
    ASSERT_EQ(layout.GetLines().size(), 2u);
    // "Read the rules and" has 18 characters and the newline is number 18, so the second line
    // starts at 19.
    EXPECT_EQ(layout.FirstCharacterOf(1), 19u);
    // This index counts the written text with its tags: 39 characters up to and including the
    // newline, then 14 of the link tag, which gives 53, the p of "privacy".
    EXPECT_EQ(layout.FirstWrittenCharacterOf(1), 53u);
    EXPECT_EQ(layout.GetText().rich.links, (std::vector<std::string>{"EULA", "privacy"}));

    const auto linkAt = [&](size_t character) {
        // One unit right of the caret and halfway up the line lies inside the character itself,
        // not on the border with the one before.
        const TextCaret caret = layout.CaretAt(character);
        return layout.LinkAt(caret.x + 1, (caret.bottom + caret.top) / 2);
    };
    EXPECT_EQ(linkAt(0), -1);
    EXPECT_EQ(linkAt(5), 0);
    EXPECT_EQ(linkAt(13), 0);
    EXPECT_EQ(linkAt(15), -1);
    EXPECT_EQ(linkAt(20), 1);
    EXPECT_EQ(layout.LinkAt(-5, 190), -1);

    // Going from a character to its caret and back must give the same character. 18 is the
    // newline, which must not turn into 19, the start of the next line; 33 is the exclamation mark
    // after an emoji made of two characters.
    for (const size_t character : {0, 3, 18, 19, 25, 33}) {
        const TextCaret caret = layout.CaretAt(character);
        EXPECT_EQ(layout.CharacterAt(caret.x, (caret.bottom + caret.top) / 2), character);
    }
}

TEST(TextLayoutTest, SurvivesWhateverPlayersSend) {
    std::string marks = "a";
    for (int i = 0; i < 5000; ++i) marks += "\u0301";
    // The length is given because the bytes contain a zero, at which the string would otherwise
    // end.
    const std::string texts[] = {std::string("\xFF\xC3(\xE2\x82 \xF0\x9F\0x", 10),
                                 marks,
                                 "\r\n\t\x01\u200B\u202E\u2066",
                                 "<size=0>x</size>",
                                 "<size=inf><size=1e9><mspace=nan>",
                                 "\uFE0F\u200D",
                                 "\u202Eabc"};
    for (const std::string& text : texts) {
        TextLayout layout = LayoutOf(text);
        TextSettings settings;
        for (const float width : {0.f, 100.f, -10.f}) {
            layout.Arrange(settings, {0, 0, width, 10});
            // Sizes of inf or nan in tags and a width that is zero or negative must not reach the
            // bounds.
            EXPECT_TRUE(std::isfinite(layout.GetBounds().GetRight()));
            layout.CharacterAt(5, 5);
            // Far past the end of each of these texts; the call just has to return.
            layout.CaretAt(1000000);
        }
    }
}

TEST(TextLayoutTest, LaysOutAHugeText) {
    std::string text;
    for (int i = 0; i < 20000; ++i) text += i % 50 == 0 ? "\n" : "word שלום ";
    TextLayout layout = LayoutOf(text);
    layout.Arrange({}, {0, 0, 800, 600});
    // The loop writes 400 newlines, so more than 1000 lines can only come from wrapping.
    EXPECT_GT(layout.GetLines().size(), 1000u);
    for (const TextLine& line : layout.GetLines()) ASSERT_LE(line.GetWidth(), 800.1f);
}

}  // namespace engine
