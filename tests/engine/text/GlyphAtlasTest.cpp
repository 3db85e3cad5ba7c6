/*
 * Checks the distance fields that glyph pictures consist of and the atlas that packs them into
 * pages. Find reserves a place at once, while Draw, within a time budget, or DrawAll makes the
 * picture later, so a glyph has coordinates before its pixels exist.
 */
#include "engine/text/GlyphAtlas.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/text/Font.h"

namespace engine {

TEST(DistanceFieldTest, MeasuresFromTheOutlineOfOverlappingShapes) {
    // Two boxes that overlap, from (10, 10) to (40, 30) as a whole.
    std::vector<OutlineEdge> edges;
    const auto addBox = [&](float left, float right) {
        const float x[] = {left, right, right, left, left}, y[] = {10, 10, 30, 30, 10};
        for (int i = 0; i < 4; ++i) edges.push_back({x[i], y[i], x[i + 1], y[i + 1]});
    };
    addBox(10, 28);
    addBox(22, 40);
    std::vector<uint8_t> pixels(50 * 40);
    DrawDistanceField(edges, 8, {pixels.data(), 50, 50, 40, 0, 40});
    // Rows run downwards while y points up, hence 39 - y. The value 127.5 lies on the outline, 255
    // is 8 or more inside and 0 is 8 or more outside.
    const auto distanceAt = [&](int x, int y) { return (pixels[(39 - y) * 50 + x] - 127.5f) / 127.5f * 8; };
    // Distances are taken from pixel centres. From (25.5, 20.5) the box edge at x = 28 is only 2.5
    // away, but it lies inside the union and does not count; the 9.5 to the outline is cut to 8.
    EXPECT_NEAR(distanceAt(25, 20), 8, 0.1);
    EXPECT_NEAR(distanceAt(22, 28), 1.5, 0.1);
    EXPECT_NEAR(distanceAt(12, 20), 2.5, 0.1);
    EXPECT_NEAR(distanceAt(7, 20), -2.5, 0.1);
    EXPECT_NEAR(distanceAt(42, 32), -std::hypot(2.5, 2.5), 0.1);
    EXPECT_NEAR(distanceAt(0, 0), -8, 0.1);
}

TEST(GlyphAtlasTest, GivesRoomAtOnceAndPicturesWithinTheBudget) {
    const Font font;
    GlyphAtlas atlas;
    const AtlasGlyph& letter = atlas.Find(font.GetFace(0), font.GetFace(0)->GlyphOf('H'));
    const auto isDrawn = [&] {
        const float pixel = 1.0f / GlyphAtlas::pageSize;
        bool isFound = false;
        // Samples pixel centres along one row of the glyph.
        for (float u = letter.u0; u < letter.u1; u += pixel)
            isFound |=
                atlas.GetTexture(letter.page).ReadOpacity(u + pixel / 2, letter.v0 + 20.5f * pixel) > 0.6f;
        return isFound;
    };
    EXPECT_LT(letter.u0, letter.u1);
    EXPECT_FALSE(atlas.Draw(std::chrono::microseconds(0)));
    EXPECT_FALSE(isDrawn());
    atlas.DrawAll();
    EXPECT_TRUE(isDrawn());
    EXPECT_TRUE(atlas.Find(font.GetFace(0), font.GetFace(0)->GlyphOf(' ')).box.IsEmpty());
}

TEST(GlyphAtlasTest, GrowsWithoutOverlaps) {
    const Font font;
    GlyphAtlas atlas;
    std::vector<AtlasGlyph> placed;
    for (uint32_t glyph = 1; glyph < 3000; ++glyph) {
        const AtlasGlyph& found = atlas.Find(font.GetFace(0), glyph);
        if (!found.box.IsEmpty()) placed.push_back(found);
    }
    EXPECT_GT(atlas.GetPageCount(), 1u);
    EXPECT_LT(atlas.GetPageCount(), 5u);
    for (size_t i = 0; i < placed.size(); ++i)
        for (size_t j = 0; j < i; ++j) {
            const AtlasGlyph &a = placed[i], &b = placed[j];
            // Neighbours may share an edge, as the comparisons are strict.
            ASSERT_FALSE(a.page == b.page && a.u0 < b.u1 && b.u0 < a.u1 && a.v0 < b.v1 && b.v0 < a.v1);
        }
}

}  // namespace engine
