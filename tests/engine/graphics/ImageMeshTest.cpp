/*
 * Checks the quads that the image builders write for one sprite in several layouts: sliced,
 * simple, tiled, filled and as a bar. A test changes the shared shape or sprite, builds into the
 * shared mesh and compares corners and texture coordinates by quad number, so the order in which
 * quads are written matters. Two further tests cover the opacity under a point and the rounding of
 * colors.
 */
#include "engine/graphics/ImageMesh.h"

namespace engine {
namespace {

// Builds meshes for a sprite of 100 x 100 pixels with borders of 20 on all sides.
struct ImageMeshTest : testing::Test {
    // The order of these members matters: the sprite is made from the texture, and the shape takes
    // the sprite's address.
    Texture texture{100, 100, TextureFormat::Color};
    Sprite sprite{texture, glm::vec4(20)};
    Mesh mesh;
    ImageShape shape{.sprite = &sprite, .rect = {0, 0, 200, 100}};

    std::vector<glm::vec2> GetPositions() const {
        std::vector<glm::vec2> places;
        for (const Vertex& vertex : mesh.GetVertices()) places.emplace_back(vertex.position);
        return places;
    }
    // These three return the values at the lower left and upper right corners of a quad.
    glm::vec4 GetPlace(int quad) const {
        // A quad has four vertices, in the order lower left, upper left, upper right, lower right,
        // so 0 and 2 are opposite corners.
        return {glm::vec2(mesh.GetVertices()[quad * 4].position),
                glm::vec2(mesh.GetVertices()[quad * 4 + 2].position)};
    }
    glm::vec4 GetUv(int quad) const {
        return {glm::vec2(mesh.GetVertices()[quad * 4].uv0), glm::vec2(mesh.GetVertices()[quad * 4 + 2].uv0)};
    }
    glm::vec4 GetSecondUv(int quad) const {
        return {glm::vec2(mesh.GetVertices()[quad * 4].uv1), glm::vec2(mesh.GetVertices()[quad * 4 + 2].uv1)};
    }
};

void ExpectNear(const glm::vec4& actual, const glm::vec4& expected) {
    for (int i = 0; i < 4; ++i) EXPECT_NEAR(actual[i], expected[i], 1e-3) << "component " << i;
}

void ExpectNear(const std::vector<glm::vec2>& actual, const std::vector<glm::vec2>& expected) {
    // A wrong size ends this function before the loop could read past the shorter vector.
    ASSERT_EQ(actual.size(), expected.size());
    for (size_t i = 0; i < actual.size(); ++i) {
        EXPECT_NEAR(actual[i].x, expected[i].x, 1e-3) << "x of corner " << i;
        EXPECT_NEAR(actual[i].y, expected[i].y, 1e-3) << "y of corner " << i;
    }
}

TEST_F(ImageMeshTest, SlicedKeepsCornersAndRepeatsTheSecondUvEvenly) {
    shape.secondUv = SecondUv{2};
    BuildSlicedImage(mesh, shape);
    // Nine quads of four vertices, of which 0 is the lower left corner, 4 the center and 8 the
    // upper right corner.
    ASSERT_EQ(mesh.GetVertexCount(), 36);
    ExpectNear(GetPlace(0), {0, 0, 20, 20});
    ExpectNear(GetPlace(4), {20, 20, 180, 80});
    ExpectNear(GetUv(4), {0.2, 0.2, 0.8, 0.8});
    ExpectNear(GetSecondUv(0), {0, 0, 0.2, 0.2});
    // The second coordinates follow the place in the rectangle, not the slices: 180 / 200 * 2 =
    // 1.8 across. Upwards they reach 1, because the rectangle is half as high as wide.
    ExpectNear(GetSecondUv(4), {0.2, 0.2, 1.8, 0.8});
    ExpectNear(GetSecondUv(8), {1.8, 0.8, 2, 1});

    shape.fillsCenter = false;
    BuildSlicedImage(mesh, shape);
    EXPECT_EQ(mesh.GetVertexCount(), 32);

    // If a rectangle is too narrow for both borders, they shrink in proportion.
    shape.rect = {0, 0, 30, 100};
    BuildSlicedImage(mesh, shape);
    // The borders need 40 units and have 30, so the left one becomes 20 * 30 / 40 = 15. The height
    // has room, so 20 stays.
    ExpectNear(GetPlace(0), {0, 0, 15, 20});
}

TEST_F(ImageMeshTest, SimpleCoversTheRectWithOneQuad) {
    // Two repeats across 200 units make one repeat 100 units wide. With the aspect kept, the
    // height of 100 holds one; otherwise it also gets two.
    for (const auto& [keepsAspect, top] : {std::pair(true, 1.0f), {false, 2.0f}}) {
        shape.secondUv = SecondUv{2, keepsAspect};
        BuildSimpleImage(mesh, shape);
        ASSERT_EQ(mesh.GetVertexCount(), 4);
        ExpectNear(GetSecondUv(0), {0, 0, 2, top});
    }
    shape.preservesAspect = true;
    shape.pivot = {1, 0.5f};
    BuildSimpleImage(mesh, shape);
    // The square sprite fits as 100 x 100, and the pivot at x = 1 moves it to the right end.
    ExpectNear(GetPlace(0), {100, 0, 200, 100});
}

TEST_F(ImageMeshTest, PackedSpritesLeaveTheirMarginFree) {
    sprite.border = glm::vec4(0);
    sprite.margin = {10, 0, 0, 20};
    sprite.textureRect = {5, 5, 90, 80};
    BuildSimpleImage(mesh, shape);
    // Margins scale with the image: 10 of 100 on the left become 20 of 200, and 20 at the top
    // leave a height of 80.
    ExpectNear(GetPlace(0), {20, 0, 200, 80});
    ExpectNear(GetUv(0), {0.05, 0.05, 0.95, 0.85});
    // Each tile keeps the margin that was cut off the packed sprite, and doesn't show other sprites there.
    BuildTiledImage(mesh, shape);
    ASSERT_EQ(mesh.GetVertexCount(), 8);
    // The second tile starts at 100, and its left margin of 10 moves the quad to 110.
    ExpectNear(GetPlace(1), {110, 0, 200, 80});
    ExpectNear(GetUv(1), {0.05, 0.05, 0.95, 0.85});
}

TEST_F(ImageMeshTest, TilesAreCutAtTheEdge) {
    sprite.border = {35, 0, 35, 0};
    shape.rect = {0, 0, 170, 100};  // the borders leave 100 units for tiles of 30
    BuildTiledImage(mesh, shape);
    // The tiles start after the left border at 35, 65, 95 and 125, and are written before the
    // borders. The last has 10 units left up to 135, so it shows 10 of its 30 pixels, from 0.35 to
    // 0.45.
    ExpectNear(GetPlace(2), {95, 0, 125, 100});
    ExpectNear(GetPlace(3), {125, 0, 135, 100});
    ExpectNear(GetUv(3), {0.35, 0, 0.45, 1});

    // Borders that leave no middle, and tiles far too small to draw one by one.
    sprite.border = {60, 60, 60, 60};
    BuildTiledImage(mesh, shape);
    // With no middle left, nine quads are the most there can be.
    EXPECT_LE(mesh.GetVertexCount(), 36);
    // The middle is about 0.001 wide, so 4900 units would take millions of tiles in one direction
    // alone.
    sprite.border = {49.999f, 49.999f, 50, 50};
    shape.rect = {0, 0, 5000, 5000};
    BuildTiledImage(mesh, shape);
    EXPECT_LT(mesh.GetVertexCount(), 100'000);
}

TEST_F(ImageMeshTest, FillsAlongEveryMethod) {
    struct Case {
        FillMethod method;
        int origin;
        bool isClockwise;
        float amount;
        std::vector<glm::vec2> corners;
    };
    // A quarter of Radial90 is 22.5 degrees, and tan(22.5°) = 0.414 is where the cut meets the
    // edge. A cut that leaves a triangle repeats a corner, so the quad keeps four vertices. A full
    // circle is one plain quad, and a tiny amount gives an empty mesh.
    const Case cases[] = {
        {FillMethod::Horizontal, 1, true, 0.25f, {{0.75, 0}, {0.75, 1}, {1, 1}, {1, 0}}},
        {FillMethod::Vertical, 0, true, 0.25f, {{0, 0}, {0, 0.25}, {1, 0.25}, {1, 0}}},
        {FillMethod::Radial90, 0, true, 0.25f, {{0, 0}, {0, 1}, {0.414, 1}, {0.414, 1}}},
        {FillMethod::Radial90, 0, false, 0.25f, {{0, 0}, {1, 0.414}, {1, 0.414}, {1, 0}}},
        {FillMethod::Radial90, 0, true, 0.75f, {{0, 0}, {0, 1}, {1, 1}, {1, 0.414}}},
        {FillMethod::Radial180, 0, true, 0.5f, {{0, 0}, {0, 1}, {0.5, 1}, {0.5, 0}}},
        {FillMethod::Radial360, 0, true, 0.25f, {{0, 0}, {0, 0.5}, {0.5, 0.5}, {0.5, 0}}},
        {FillMethod::Radial360, 0, false, 0.25f, {{0.5, 0}, {0.5, 0.5}, {1, 0.5}, {1, 0}}},
        {FillMethod::Radial360, 0, true, 0.125f, {{0, 0}, {0, 0}, {0.5, 0.5}, {0.5, 0}}},
        {FillMethod::Radial360, 2, true, 1, {{0, 0}, {0, 1}, {1, 1}, {1, 0}}},
        {FillMethod::Radial360, 0, true, 0.0005f, {}},
    };
    // In a rectangle of 1 x 1, position and texture coordinate are equal for an uncut picture,
    // which the check after each build relies on.
    shape.rect = {0, 0, 1, 1};
    sprite.border = glm::vec4(0);
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::Message() << "method " << static_cast<int>(each.method) << " amount "
                                        << each.amount << " clockwise " << each.isClockwise);
        shape.fillMethod = each.method;
        shape.fillOrigin = each.origin;
        shape.isClockwise = each.isClockwise;
        shape.fillAmount = each.amount;
        BuildFilledImage(mesh, shape);
        ExpectNear(GetPositions(), each.corners);
        // The picture is cut, not squeezed.
        for (const Vertex& vertex : mesh.GetVertices()) {
            EXPECT_NEAR(vertex.uv0.x, vertex.position.x, 1e-5);
            EXPECT_NEAR(vertex.uv0.y, vertex.position.y, 1e-5);
        }
    }
}

TEST_F(ImageMeshTest, BarsCutTheirEnds) {
    struct Case {
        float amount;
        int quads;
        float end;
        float endUv;
    };
    sprite.margin.w = 3;
    // The bar is 200 wide with borders of 20, and has three quads for each column it reaches. At
    // 0.05 it ends at 10, inside the left border, at texture place 0.1. At 0.5 the middle is
    // shortened but still shows its whole picture up to 0.8. At 0.95 half of the right border is
    // cut off, which gives 0.9.
    for (const Case& each : {Case{0, 3, 0, 0},
                             {0.05f, 3, 10, 0.1f},
                             {0.1f, 3, 20, 0.2f},
                             {0.5f, 6, 100, 0.8f},
                             {0.9f, 6, 180, 0.8f},
                             {0.95f, 9, 190, 0.9f},
                             {1, 9, 200, 1}}) {
        SCOPED_TRACE(each.amount);
        shape.fillAmount = each.amount;
        BuildSlicedBar(mesh, shape);
        ASSERT_EQ(mesh.GetVertexCount(), each.quads * 4);
        EXPECT_NEAR(GetPlace(each.quads - 1).z, each.end, 1e-3);
        // The top margin of 3 lowers the upper edge from 100 to 97.
        EXPECT_NEAR(GetPlace(each.quads - 1).w, 97, 1e-3);
        EXPECT_NEAR(GetUv(each.quads - 1).z, each.endUv, 1e-5);
    }
}

TEST_F(ImageMeshTest, ReadsTheOpacityUnderAPoint) {
    Picture picture(100, 100, {255, 255, 255, 255});
    for (int y = 0; y < 100; ++y)
        for (int x = 90; x < 100; ++x) picture.At(x, y).a = 0;
    Texture holed(picture);
    Sprite holedSprite(holed, glm::vec4(20));
    shape.sprite = &holedSprite;
    // Sliced, x = 185 is 5 units into the right border and reads the opaque pixel 85, while 195
    // reads 95. Stretched as a whole, 185 reads pixel 92, which is transparent.
    EXPECT_FLOAT_EQ(ReadOpacity(shape, ImageLayout::Sliced, {185, 50}), 1);
    EXPECT_FLOAT_EQ(ReadOpacity(shape, ImageLayout::Sliced, {195, 50}), 0);
    EXPECT_FLOAT_EQ(ReadOpacity(shape, ImageLayout::Whole, {185, 50}), 0);
}

TEST(ColorTest, GoesToTheNearestByteAndHalvesToTheEvenOne) {
    EXPECT_EQ(ToColor8({1, 0.5f, 0, 1}), (Color8{255, 128, 0, 255}));
    // Values outside 0 to 1 are clamped. The halves 0.5 and 1.5 go to 0 and 2, just as 127.5 goes
    // to 128 above.
    EXPECT_EQ(ToColor8({2, -1, 0.5f / 255, 1.5f / 255}), (Color8{255, 0, 0, 2}));
}

}  // namespace
}  // namespace engine
