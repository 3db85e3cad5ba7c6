#include "engine/canvas/Canvas.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Masks.h"
#include "engine/graphics/TestWindow.h"
#include "engine/scene/Camera.h"

namespace engine {
namespace {

// A canvas over the test window's 200 x 200 pixels, and the pictures that come of it.
struct Drawn {
    Drawn() {
        engine.SetScreen({.width = 200, .height = 200});
        engine.referenceSize = {400, 400};
        engine.renderer.SetDevice(&GetTestWindow().GetDevice());
    }
    ~Drawn() { engine.renderer.SetDevice(nullptr); }

    Canvas& AddCanvas(Camera* camera = nullptr) {
        auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
        if (camera) {
            canvas.SetWorldCamera(camera);
            canvas.SetMode(CanvasMode::Camera);
        }
        return canvas;
    }
    // A plain rectangle at a place from the middle of its parent.
    Image& AddImage(const SceneObject& parent, const glm::vec2& place, const glm::vec2& size,
                    const Colour& colour) {
        auto& image = SceneObject::Create("Image", const_cast<SceneObject*>(&parent)).AddComponent<Image>();
        image.GetRect().SetSizeDelta(size);
        image.GetRect().SetAnchoredPosition(place);
        image.SetColour(colour);
        return image;
    }
    Picture Draw() {
        auto& device = GetTestWindow().GetDevice();
        device.SetScreenSize(200, 200);
        device.Clear(Colour(0, 0, 0, 1));
        engine.Step(0.02f);
        return device.ReadPicture();
    }

    Engine engine;
};

constexpr Colour kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1};
constexpr Colour8 kBlack8{0, 0, 0, 255}, kRed8{255, 0, 0, 255}, kGreen8{0, 255, 0, 255};

TEST(Canvas, FitsTheScreenWithoutGettingSmallerThanItsReference) {
    Engine engine;
    const auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    const struct {
        int width, height;
        float factor;
        glm::vec2 size;
    } cases[] = {{1080, 2340, 0.8696f, {1242, 2691}}, {1536, 2048, 0.9275f, {1656, 2208}}};
    for (const auto& [width, height, factor, size] : cases) {
        engine.SetScreen({.width = width, .height = height});
        EXPECT_NEAR(canvas.GetScaleFactor(), factor, 0.0001f);
        EXPECT_NEAR(canvas.GetRect().GetSize().x, size.x, 0.5f);
        EXPECT_NEAR(canvas.GetRect().GetSize().y, size.y, 0.5f);
        EXPECT_NEAR(canvas.GetRect().GetWorldCorners()[2].y, static_cast<float>(height), 0.01f);
    }
}

TEST(Canvas, DrawsLaterSiblingsOnTopAndFadesGroups) {
    Drawn drawn;
    const Canvas& canvas = drawn.AddCanvas();
    drawn.AddImage(canvas.GetSceneObject(), {0, 0}, {200, 200}, kRed);
    Image& top = drawn.AddImage(canvas.GetSceneObject(), {50, 0}, {100, 100}, kGreen);
    Picture picture = drawn.Draw();
    EXPECT_EQ(picture.At(10, 10), kBlack8);
    EXPECT_EQ(picture.At(60, 100), kRed8);
    EXPECT_EQ(picture.At(125, 100), kGreen8);
    top.GetSceneObject().AddComponent<CanvasGroup>().SetAlpha(0.5f);
    picture = drawn.Draw();
    EXPECT_NEAR(picture.At(125, 100).r, 128, 1);
    EXPECT_NEAR(picture.At(125, 100).g, 128, 1);
    top.GetSceneObject().SetActive(false);
    EXPECT_EQ(drawn.Draw().At(125, 100), kRed8);
    top.GetSceneObject().SetActive(true);
    top.GetSceneObject().AddComponent<Canvas>().SetEnabled(false);
    EXPECT_EQ(drawn.Draw().At(125, 100), kRed8);
}

TEST(Canvas, PutsGraphicsOnWholePixelsWhenWanted) {
    Drawn drawn;
    Canvas& canvas = drawn.AddCanvas();
    Image& image = drawn.AddImage(canvas.GetSceneObject(), {10.5f, 0.3f}, {41.7f, 40}, kRed);
    for (const bool isWanted : {false, true}) {
        canvas.pixelPerfect = isWanted;
        const Rect rect = image.GetPixelAdjustedRect();
        const glm::vec2 low = image.GetRect().ToWorld({rect.GetPosition(), 0});
        const glm::vec2 high = image.GetRect().ToWorld({rect.GetRight(), rect.GetTop(), 0});
        for (const float edge : {low.x, low.y, high.x, high.y})
            EXPECT_EQ(std::abs(edge - std::round(edge)) < 0.001f, isWanted) << edge;
    }
}

TEST(Canvas, MasksCutWhatLiesBelow) {
    for (const bool byShape : {false, true}) {
        Drawn drawn;
        const Canvas& canvas = drawn.AddCanvas();
        Image& frame = drawn.AddImage(canvas.GetSceneObject(), {0, 0}, {100, 100}, kRed);
        if (byShape)
            frame.GetSceneObject().AddComponent<ShapeMask>();
        else
            frame.GetSceneObject().AddComponent<RectMask>();
        drawn.AddImage(frame.GetSceneObject(), {50, 0}, {100, 300}, kGreen);
        const Picture picture = drawn.Draw();
        EXPECT_EQ(picture.At(80, 100), kRed8) << byShape;
        EXPECT_EQ(picture.At(120, 100), kGreen8) << byShape;
        EXPECT_EQ(picture.At(130, 100), kBlack8) << byShape;
        EXPECT_EQ(picture.At(120, 160), kBlack8) << byShape;
    }
}

TEST(Canvas, IsDrawnByItsCameraAtTheSamePixels) {
    Drawn drawn;
    auto& low = SceneObject::Create("Low").AddComponent<Camera>();
    auto& high = SceneObject::Create("High").AddComponent<Camera>();
    high.depth = 1;
    high.clearMode = ClearMode::DepthOnly;
    high.GetTransform().SetPosition({10, 20, 30});
    high.GetTransform().SetRotation(RotationFromAngles({20, 30, 0}));
    drawn.AddImage(drawn.AddCanvas(&high).GetSceneObject(), {0, 0}, {100, 100}, kGreen);
    drawn.AddImage(drawn.AddCanvas(&low).GetSceneObject(), {0, 0}, {200, 200}, kRed);
    const Picture picture = drawn.Draw();
    EXPECT_EQ(picture.At(100, 100), kGreen8);
    EXPECT_EQ(picture.At(77, 100), kGreen8);
    EXPECT_EQ(picture.At(73, 100), kRed8);
    EXPECT_EQ(picture.At(48, 100), kBlack8);

    high.GetTransform().SetPosition({0, 0, -50});
    high.fieldOfView = 20;
    EXPECT_EQ(drawn.Draw(), picture) << "it follows its camera";
    high.cullingMask = 2;
    EXPECT_EQ(drawn.Draw().At(100, 100), kRed8) << "the camera doesn't see its layer";
}

}  // namespace
}  // namespace engine
