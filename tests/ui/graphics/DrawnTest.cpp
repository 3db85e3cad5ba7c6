/*
 * Builds graphics from small descriptions, lets a few frames pass and compares the vertices of
 * their meshes with numbers worked out by hand. Draw returns the mesh of a new graphic, Lines
 * shows where it is cut, and FindUv reads a texture coordinate at a given place. Places are
 * measured from the middle of the graphic, so a width of 200 runs from -100 to 100.
 */
#include <set>

#include "engine/graphics/Sprite.h"
#include "ui/UiTest.h"
#include "ui/graphics/BackWithHole2.h"
#include "ui/graphics/Image2UV.h"
#include "ui/graphics/MirroredImages.h"
#include "ui/graphics/TwoTextureGraphics.h"

namespace ui {
namespace {

struct DrawnTest : UiTest {
    // Draws a sprite of 64 x 64 pixels with borders of 20 at the sides and 24 above and below.
    template <class T>
    const engine::Mesh& Draw(const std::string& rect, const std::string& fields) {
        auto& graphic = Make<T>(R"({ "rect": ")" + rect + R"(", ")" + std::string(T::StaticType().name) +
                                "\": " + fields + " }");
        // The sprite has to be set before the wait, as the mesh is read right after it. Types that
        // aren't an Image skip this at compile time.
        if constexpr (std::is_base_of_v<engine::Image, T>) graphic.SetSprite(&sprite);
        Wait(0.04f);
        return graphic.GetRenderer().mesh;
    }
    // Returns the distinct coordinates of all vertices on an axis.
    static std::set<float> Lines(const engine::Mesh& mesh, int axis) {
        std::set<float> lines;
        for (const auto& vertex : mesh.GetVertices()) lines.insert(vertex.position[axis]);
        return lines;
    }
    static glm::vec2 FindUv(const engine::Mesh& mesh, const glm::vec2& place, bool isSecond = false) {
        // Places are compared exactly, without a tolerance, and the first match wins where several
        // quads share a corner.
        for (const auto& vertex : mesh.GetVertices())
            if (glm::vec2(vertex.position) == place) return isSecond ? vertex.uv1 : vertex.uv0;
        ADD_FAILURE() << "No corner at " << place.x << ' ' << place.y;
        return {};
    }

    engine::Texture texture{64, 64, engine::TextureFormat::Color};
    engine::Sprite sprite{texture, {20, 24, 20, 24}};
};

TEST_F(DrawnTest, ACornerMakesAFrame) {
    const auto& whole = Draw<ImageFromCorner>("center 200 100", "{}");
    // Corners keep the size of the sprite's borders: -100 + 20 = -80 and -50 + 24 = -26. The
    // halves meet at 0.
    EXPECT_EQ(Lines(whole, 0), (std::set<float>{-100, -80, 0, 80, 100}));
    EXPECT_EQ(Lines(whole, 1), (std::set<float>{-50, -26, 0, 26, 50}));
    // Five lines on each axis enclose 4 x 4 cells with four vertices each. Without the 4 cells in
    // the middle, 12 x 4 = 48 remain.
    EXPECT_EQ(whole.GetVertexCount(), 64);
    // All four corners show the same corner of the sprite.
    for (const glm::vec2 corner : {glm::vec2(-100, -50), {100, -50}, {-100, 50}, {100, 50}})
        EXPECT_EQ(FindUv(whole, corner), glm::vec2(0, 1));
    EXPECT_EQ(Draw<ImageFromCorner>("center 200 100", R"({ "fillCenter": false })").GetVertexCount(), 48);
    // Corners that don't fit shrink in proportion.
    EXPECT_EQ(Lines(Draw<ImageFromCorner>("center 20 100", "{}"), 0), (std::set<float>{-10, 0, 10}));

    const auto& half = Draw<ImageFromHalf>("center 200 100", "{}");
    EXPECT_EQ(half.GetVertexCount(), 48);
    EXPECT_EQ(FindUv(half, {100, -50}), glm::vec2(0, 0));
}

TEST_F(DrawnTest, APatternKeepsItsProportions) {
    const auto& sliced = Draw<Image2UV>("center 200 100", R"({ "type": "Sliced", "repeatCount": 2 })");
    // The width takes both repeats and the height 2 * 100 / 200 = 1, so the pattern isn't
    // distorted.
    EXPECT_EQ(FindUv(sliced, {100, 50}, true), glm::vec2(2, 1));
    // The second coordinates ignore the slices and grow evenly over the rect: 20 / 200 * 2 = 0.2
    // and 76 / 100 * 1 = 0.76.
    EXPECT_NEAR(FindUv(sliced, {-80, 26}, true).x, 0.2f, 1e-5f);
    EXPECT_NEAR(FindUv(sliced, {-80, 26}, true).y, 0.76f, 1e-5f);
    const auto& simple =
        Draw<Image2UV>("center 200 100", R"({ "repeatCount": 2, "useAspectRation": false })");
    EXPECT_EQ(FindUv(simple, {100, 50}, true), glm::vec2(2, 2));
}

TEST_F(DrawnTest, GroundsOfTwoTextures) {
    const auto& colored = Draw<Background2Tex>("center 100 40", "{}");
    EXPECT_EQ(colored.GetVertexCount(), 16);
    // The first texture repeats every 20 units from the lower left corner: 100 / 20 = 5 and 40 /
    // 20 = 2.
    EXPECT_EQ(FindUv(colored, {50, 20}), glm::vec2(5, 2));
    EXPECT_EQ(FindUv(colored, {-40, -10}), glm::vec2(0.5f, 0.5f));
    // The second one is fitted to the height and centred. The rect is 100 / 40 = 2.5 times as wide
    // as high, so u begins at 0.5 - 2.5 / 2 = -0.75.
    EXPECT_EQ(FindUv(colored, {-50, -20}, true), glm::vec2(-0.75f, 0));

    auto& shadow =
        Make<RawImageTiledWithShadow>(R"({ "rect": "center 400 200", "RawImageTiledWithShadow": {} })");
    shadow.SetTexture(&texture);
    Wait(0.02f);
    const auto& mesh = shadow.GetRenderer().mesh;
    EXPECT_EQ(mesh.GetVertexCount(), 36);
    EXPECT_EQ(FindUv(mesh, {-190, -90}, true), glm::vec2(0.125f, 0.125f));
    for (const glm::vec2 corner : {glm::vec2(-200, -100), {200, -100}, {-200, 100}, {200, 100}})
        EXPECT_EQ(FindUv(mesh, corner), glm::vec2(0));
    // After the graphic was small once, its edge stays narrow.
    shadow.GetRect().SetSizeDelta({16, 100});
    Wait(0.02f);
    shadow.GetRect().SetSizeDelta({400, 200});
    Wait(0.02f);
    // An edge of 10 doesn't fit twice into a width of 16, so it shrank to 8, and -200 + 8 = -192.
    EXPECT_TRUE(Lines(mesh, 0).contains(-192));
}

TEST_F(DrawnTest, NothingIsDrawnInTheHole) {
    auto& back = Make<BackWithHole2>(R"({ "rect": "fill", "BackWithHole2": { "gradientRadius": 20 } })");
    // The middle is given on the screen, and the size counts from there to each side, so the hole
    // reaches from -50 to 50 and from -20 to 20.
    back.SetHolePositionAndSize({200, 300}, {50, 20});
    Wait(0.02f);
    const auto& mesh = back.GetRenderer().mesh;
    EXPECT_EQ(mesh.GetVertexCount(), 64);
    EXPECT_EQ(FindUv(mesh, {50, 20}), glm::vec2(1, 0));
    EXPECT_EQ(FindUv(mesh, {70, 40}), glm::vec2(0, 1));
    for (size_t i = 0; i < mesh.GetIndices().size(); i += 3) {
        glm::vec2 middle(0);
        for (size_t corner = 0; corner < 3; ++corner)
            middle += glm::vec2(mesh.GetVertices()[mesh.GetIndices()[i + corner]].position) / 3.0f;
        EXPECT_FALSE(std::abs(middle.x) < 50 && std::abs(middle.y) < 20);
    }
}

TEST_F(DrawnTest, APictureIsChosenByItsNumber) {
    auto& chooser = Make<ImageFromArray>(R"({ "Image": {}, "ImageFromArray": { "image": "." } })");
    // The description gives no sprites, so each number is out of range. SetSprite just has to
    // return.
    EXPECT_EQ(chooser.GetSprite(-3), nullptr);
    chooser.SetSprite(2);
}

}  // namespace
}  // namespace ui
