/*
 * Draws canvases into a small test window and compares single pixels, or checks the size and
 * corners of a canvas without drawing. Drawn makes the engine, canvases and plain coloured
 * rectangles; each test changes masks, groups, cameras or sorting and draws again to see the
 * effect. Colours are full red and green on black, so one pixel tells which rectangle lies on top
 * there.
 */
#include "engine/canvas/Canvas.h"

#include <gtest/gtest.h>

#include "engine/Display.h"
#include "engine/Probe.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Masks.h"
#include "engine/graphics/TestWindow.h"
#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// An engine for canvases that cover the 200 x 200 pixels of the test window.
struct Drawn : DrawnEngine {
    // The canvas is 400 units wide on 200 pixels, so a pixel is two units and a place x from the
    // middle is pixel 100 + x / 2.
    Drawn() : DrawnEngine({400, 400}) {}

    Canvas& AddCanvas(Camera* camera = nullptr) {
        auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
        if (camera) {
            // The camera is set before the mode that needs it.
            canvas.SetWorldCamera(camera);
            canvas.SetMode(CanvasMode::Camera);
        }
        return canvas;
    }
    // Adds a plain rectangle. "place" is measured from the middle of its parent.
    Image& AddImage(const SceneObject& parent, const glm::vec2& place, const glm::vec2& size,
                    const Color& color) {
        auto& image = SceneObject::Create("Image", const_cast<SceneObject*>(&parent)).AddComponent<Image>();
        image.GetRect().SetSizeDelta(size);
        image.GetRect().SetAnchoredPosition(place);
        image.SetColor(color);
        return image;
    }
};

constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1};
constexpr Color8 black8{0, 0, 0, 255}, red8{255, 0, 0, 255}, green8{0, 255, 0, 255};

TEST(CanvasTest, IsStretchedWhenFewerPixelsAreDrawn) {
    Drawn drawn;
    // At 50 x 50 pixels, the right edge of the red part lies inside a pixel, so the picture differs.
    drawn.AddImage(drawn.AddCanvas().GetSceneObject(), {-99, 0}, {202, 400}, red);
    const auto draw = [&](int size) {
        drawn.engine.display.SetResolution({size, size});
        return drawn.Draw();
    };
    // Asking for more pixels than the window has gives the same picture as asking for exactly as
    // many.
    const Picture sharp = draw(200), coarse = draw(50), again = draw(201);
    for (const Picture* picture : {&sharp, &coarse}) {
        ASSERT_EQ(picture->GetWidth(), 200);
        ExpectNear(picture->At(80, 100), red8);
        ExpectNear(picture->At(120, 100), black8);
    }
    EXPECT_FALSE(sharp == coarse);
    EXPECT_TRUE(sharp == again);
}

TEST(CanvasTest, FitsTheScreenWithoutGettingSmallerThanItsReference) {
    Engine engine;
    const auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    const struct {
        int width, height, notch;
        float factor;
        glm::vec2 size;
    } cases[] = {{1080, 2340, 100, 0.8696f, {1242, 2691}},
                 {1536, 2048, 0, 0.9275f, {1656, 2208}},
                 {1080, 1920, 154, 0.7998f, {1350.3f, 2400.5f}}};
    for (const auto& [width, height, notch, factor, size] : cases) {
        engine.SetScreen({.width = width, .height = height, .safeHeight = height - notch});
        EXPECT_NEAR(canvas.GetScaleFactor(), factor, 0.0001f);
        EXPECT_NEAR(canvas.GetRect().GetSize().x, size.x, 0.5f);
        EXPECT_NEAR(canvas.GetRect().GetSize().y, size.y, 0.5f);
        // The canvas still covers the part of the screen above the safe height, and its world
        // units are pixels.
        EXPECT_NEAR(canvas.GetRect().GetWorldCorners()[2].y, static_cast<float>(height), 0.01f);
    }
}

TEST(CanvasTest, ComesBackWithThePictureOfItsCamera) {
    Engine engine;
    engine.SetScreen({.width = 1242, .height = 2208});
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    canvas.SetWorldCamera(&camera);
    canvas.SetMode(CanvasMode::Camera);
    const glm::vec3 corner = canvas.GetRect().GetWorldCorners()[0];
    // With no screen and no viewport there is nothing to divide by. The step lets the canvas meet
    // that state, and it must not keep any trace of it, hence the exact comparison at the end.
    engine.SetScreen({.width = 0, .height = 0});
    camera.viewport = {0, 0, 0, 0};
    engine.Step(0);
    camera.viewport = {0, 0, 1, 1};
    engine.SetScreen({.width = 1242, .height = 2208});
    EXPECT_EQ(canvas.GetRect().GetWorldCorners()[0], corner);
}

TEST(CanvasTest, DrawsLaterSiblingsOnTopAndFadesGroups) {
    Drawn drawn;
    const Canvas& canvas = drawn.AddCanvas();
    drawn.AddImage(canvas.GetSceneObject(), {0, 0}, {200, 200}, red);
    // Covers pixels 100 to 150 across, so it shares its place with the right part of the red one,
    // which covers 50 to 150.
    Image& top = drawn.AddImage(canvas.GetSceneObject(), {50, 0}, {100, 100}, green);
    Picture picture = drawn.Draw();
    EXPECT_EQ(picture.At(10, 10), black8);
    EXPECT_EQ(picture.At(60, 100), red8);
    EXPECT_EQ(picture.At(125, 100), green8);
    top.GetSceneObject().AddComponent<CanvasGroup>().SetAlpha(0.5f);
    picture = drawn.Draw();
    // Half of the green over full red leaves about 128 of each.
    EXPECT_NEAR(picture.At(125, 100).r, 128, 1);
    EXPECT_NEAR(picture.At(125, 100).g, 128, 1);
    top.GetSceneObject().SetActive(false);
    EXPECT_EQ(drawn.Draw().At(125, 100), red8);
    top.GetSceneObject().SetActive(true);
    top.GetSceneObject().FindComponent<CanvasGroup>()->SetAlpha(1);
    // The anchored position now places the lower left corner, so the image moves to pixels 125 to
    // 175 across and 100 to 150 up.
    top.GetRect().SetPivot({0, 0});
    picture = drawn.Draw();
    EXPECT_EQ(picture.At(120, 95), red8);
    EXPECT_EQ(picture.At(170, 145), green8);
    top.GetSceneObject().SetActive(true);
    // A nested canvas that is disabled hides the graphics of its own object, although the image is
    // still enabled.
    top.GetSceneObject().AddComponent<Canvas>().SetEnabled(false);
    EXPECT_EQ(drawn.Draw().At(125, 100), red8);
}

TEST(CanvasTest, PutsGraphicsOnWholePixelsWhenWanted) {
    Drawn drawn;
    Canvas& canvas = drawn.AddCanvas();
    // The left edge lies at 10.5 - 20.85 = -10.35 units, which is pixel 94.825. None of the four
    // edges is whole by itself, so the first pass shows that the adjustment is really off.
    Image& image = drawn.AddImage(canvas.GetSceneObject(), {10.5f, 0.3f}, {41.7f, 40}, red);
    for (const bool isWanted : {false, true}) {
        canvas.pixelPerfect = isWanted;
        const Rect rect = image.GetPixelAdjustedRect();
        const glm::vec2 low = image.GetRect().ToWorld({rect.GetPosition(), 0});
        const glm::vec2 high = image.GetRect().ToWorld({rect.GetRight(), rect.GetTop(), 0});
        for (const float edge : {low.x, low.y, high.x, high.y})
            EXPECT_EQ(std::abs(edge - std::round(edge)) < 0.001f, isWanted) << edge;
    }
}

TEST(CanvasTest, MasksCutWhatLiesBelow) {
    for (const bool byShape : {false, true}) {
        Drawn drawn;
        const Canvas& canvas = drawn.AddCanvas();
        Image& frame = drawn.AddImage(canvas.GetSceneObject(), {0, 0}, {100, 100}, red);
        if (byShape)
            frame.GetSceneObject().AddComponent<ShapeMask>();
        else
            frame.GetSceneObject().AddComponent<RectMask>();
        // Alone it would cover pixels 100 to 150 across and 25 to 175 up, while the frame ends at
        // 125 both ways. So 130 tests the cut to the side and 160 the cut above.
        drawn.AddImage(frame.GetSceneObject(), {50, 0}, {100, 300}, green);
        const Picture picture = drawn.Draw();
        EXPECT_EQ(picture.At(80, 100), red8) << byShape;
        EXPECT_EQ(picture.At(120, 100), green8) << byShape;
        EXPECT_EQ(picture.At(130, 100), black8) << byShape;
        EXPECT_EQ(picture.At(120, 160), black8) << byShape;
    }
}

TEST(CanvasTest, OneThatOverridesItsSortingLiesOnTopAndKeepsTheMasksAbove) {
    Drawn drawn;
    const Canvas& canvas = drawn.AddCanvas();
    Image& frame = drawn.AddImage(canvas.GetSceneObject(), {0, 0}, {100, 100}, red);
    auto& mask = frame.GetSceneObject().AddComponent<RectMask>();
    Image& raised = drawn.AddImage(frame.GetSceneObject(), {50, 0}, {100, 300}, green);
    // A later sibling of the frame, which hides the green image until that sorts for itself.
    drawn.AddImage(canvas.GetSceneObject(), {0, 0}, {100, 100}, red);
    EXPECT_EQ(drawn.Draw().At(120, 100), red8);
    raised.GetSceneObject().AddComponent<Canvas>().overrideSorting = true;
    Picture picture = drawn.Draw();
    EXPECT_EQ(picture.At(120, 100), green8);
    // The image is drawn last now but still belongs under the frame, whose mask goes on cutting it
    // at pixel 125.
    EXPECT_EQ(picture.At(120, 160), black8);
    mask.SetEnabled(false);
    EXPECT_EQ(drawn.Draw().At(120, 160), green8);
}

TEST(CanvasTest, IsDrawnByItsCameraAtTheSamePixels) {
    Drawn drawn;
    auto& low = SceneObject::Create("Low").AddComponent<Camera>();
    auto& high = SceneObject::Create("High").AddComponent<Camera>();
    // The higher depth is drawn later. It clears only the depth, or else the red picture of the
    // other camera would be lost.
    high.depth = 1;
    high.clearMode = ClearMode::DepthOnly;
    high.GetTransform().SetPosition({10, 20, 30});
    high.GetTransform().SetRotation(RotationFromAngles({20, 30, 0}));
    // Added before the red canvas, so that the depth of the cameras and not the order of the
    // canvases has to put it on top.
    drawn.AddImage(drawn.AddCanvas(&high).GetSceneObject(), {0, 0}, {100, 100}, green);
    drawn.AddImage(drawn.AddCanvas(&low).GetSceneObject(), {0, 0}, {200, 200}, red);
    const Picture picture = drawn.Draw();
    EXPECT_EQ(picture.At(100, 100), green8);
    EXPECT_EQ(picture.At(77, 100), green8);
    // Green covers pixels 75 to 125 and red 50 to 150, just as without a camera, whatever the
    // place and rotation of "high".
    EXPECT_EQ(picture.At(73, 100), red8);
    EXPECT_EQ(picture.At(48, 100), black8);

    high.GetTransform().SetPosition({0, 0, -50});
    high.fieldOfView = 20;
    EXPECT_EQ(drawn.Draw(), picture) << "the canvas follows its camera";
    // Only bit 1 is set, which leaves out the layer of the canvas.
    high.cullingMask = 2;
    EXPECT_EQ(drawn.Draw().At(100, 100), red8) << "the camera doesn't see the canvas's layer";
}

TEST(CanvasTest, GoesOnAfterAShaderWithAMistake) {
    Drawn drawn;
    const ErrorLog log;
    const Canvas& canvas = drawn.AddCanvas();
    // "nothing" isn't declared, so the shader can't be compiled.
    Shader wrong("Wrong", "vec4 Shade() { return nothing; }");
    Material material(wrong);
    drawn.AddImage(canvas.GetSceneObject(), {0, 0}, {400, 400}, red).SetMaterial(&material);
    drawn.AddImage(canvas.GetSceneObject(), {0, 0}, {200, 200}, green);
    drawn.Draw();
    // The image with the wrong material covers the whole window, yet the one after it is drawn.
    // The second frame mustn't log the mistake again.
    EXPECT_EQ(drawn.Draw().At(100, 100), green8);
    EXPECT_EQ(log.errors.size(), 1u);
}

}  // namespace
}  // namespace engine
