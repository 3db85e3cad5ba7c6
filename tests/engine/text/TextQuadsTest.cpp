/*
 * Tests the quads that an arranged text is turned into: letters, sprites and underlines with their
 * colors and places. QuadsOf runs the whole path from markup through shaping and arranging to the
 * quads, and leaves the layout in the fixture so that a test can compare quads with its carets.
 */
#include "engine/text/TextQuads.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace engine {

namespace {

class TextQuadsTest : public testing::Test {
protected:
    // The emoji is only in the second sheet, so it is found through the fallback of the first.
    TextQuadsTest() {
        sprite.rect = {0, 0, 20, 10};
        sprites.AddFallback(further);
        sprites.Add("Gold", sprite);
        further.Add("😀", sprite);
    }

    std::vector<TextQuad> QuadsOf(std::string_view text, Color8 color = {255, 255, 255, 255},
                                  TextReveal reveal = {}) {
        TextSettings settings;
        settings.size = 40;
        layout.SetText(ShapeText(ParseRichText(text), std::make_shared<const Font>(), sheets));
        layout.Arrange(settings, {0, 0, 1000, 100});
        std::vector<TextQuad> quads;
        AppendTextQuads(layout, color, reveal, atlas, quads);
        return quads;
    }

    Sprite sprite;
    TextSprites sprites, further;
    // The list starts with a null sheet, which the search for a sprite has to pass over.
    const TextSprites* const sheets[2] = {nullptr, &sprites};
    TextLayout layout;
    GlyphAtlas atlas;
};

}  // namespace

TEST_F(TextQuadsTest, DrawsSpritesAmongLetters) {
    const auto quads = QuadsOf("<sprite name=Gold>1😀", {10, 20, 30, 128});
    ASSERT_EQ(quads.size(), 3u);
    EXPECT_EQ(quads[0].kind, TextQuad::Kind::Sprite);
    // A sprite keeps its own colors and takes just the opacity of the text color.
    EXPECT_EQ(quads[0].color, (Color8{255, 255, 255, 128}));
    // The sprite is twice as wide as high, and its right edge lies at 2.2 times the size, here 88.
    EXPECT_FLOAT_EQ(quads[0].area.GetRight(), 40 * 2.2f);
    EXPECT_EQ(quads[1].color, (Color8{10, 20, 30, 128}));
    EXPECT_EQ(quads[2].kind, TextQuad::Kind::Sprite);
    // A joiner in front of a sprite doesn't hide it.
    EXPECT_EQ(QuadsOf("\u2764\u200D<sprite name=Gold>").back().kind, TextQuad::Kind::Sprite);
    // A sprite that no sheet has leaves a visible mark.
    EXPECT_EQ(QuadsOf("<sprite name=Silver>").size(), 1u);
}

TEST_F(TextQuadsTest, TypesATextOut) {
    const std::string text = "ab <b>cd</b> e";
    // Shows as many characters as the part has visible ones, the newest of them at opacity 128.
    const auto shown = [&](std::string_view part) {
        return QuadsOf(text, {0, 0, 0, 255}, {CountVisible(part), 128});
    };
    EXPECT_EQ(shown("a").size(), 1u);
    EXPECT_EQ(shown("a")[0].color.a, 128);
    EXPECT_EQ(shown("ab ").size(), 2u);
    // Once b has appeared, a is fully opaque.
    EXPECT_EQ(shown("ab ")[0].color.a, 255);
    EXPECT_EQ(shown("ab <b>cd</b>").size(), 4u);
    const auto all = shown(text);
    EXPECT_EQ(all.size(), 5u);
    // When the whole text is shown, its last letter is opaque too.
    EXPECT_EQ(all.back().color.a, 255);
}

TEST_F(TextQuadsTest, UnderlinesInOnePiece) {
    const auto quads = QuadsOf("a <u>two words</u> b");
    std::vector<TextQuad> lines;
    std::copy_if(quads.begin(), quads.end(), std::back_inserter(lines),
                 [](const TextQuad& quad) { return quad.kind == TextQuad::Kind::Underline; });
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_NEAR(lines[0].area.x, layout.CaretAt(2).x, 0.01);
    // "two words" takes characters 2 to 10, so the line ends at the caret of 11 and also runs
    // under the space.
    EXPECT_NEAR(lines[0].area.GetRight(), layout.CaretAt(11).x, 0.01);
    EXPECT_LT(lines[0].area.GetCenter().y, layout.GetLines()[0].baseline);
}

}  // namespace engine
