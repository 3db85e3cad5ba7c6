/*
 * Renders through cameras on the test window's device and checks single pixels or whole pictures
 * read back from it. The fixture makes the screen 200 by 200 pixels, so its center lies at (100,
 * 100), with y rising upwards. Pictures come about in engine.Step or, for a texture, in a direct
 * call of Render. The tests cover a command list hung on a camera, text changed just before a
 * render, and a part of an interface captured into a texture.
 */
#include "engine/scene/Camera.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RawImage.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/graphics/TestWindow.h"
#include "engine/scene/CommandList.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/SpriteRenderer.h"
#include "engine/text/Text.h"

namespace engine {
namespace {

struct CameraTest : testing::Test {
    CameraTest() {
        engine.SetScreen({.width = 200, .height = 200});
        engine.renderer.SetDevice(&device);
        device.SetScreenSize(200, 200);
    }
    // This body runs before the engine member is destroyed, so the engine lets go of the device
    // while both still exist.
    ~CameraTest() override { engine.renderer.SetDevice(nullptr); }

    GraphicsDevice& device = GetTestWindow().GetDevice();
    Engine engine;
    Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
};

TEST_F(CameraTest, DrawsWhatAnotherOneSeesAroundAnyPlace) {
    Sprite sprite(GetWhiteTexture());
    sprite.pixelsPerUnit = 1;
    auto& renderer = SceneObject::Create("Model").AddComponent<SpriteRenderer>();
    renderer.SetSprite(&sprite);
    renderer.GetTransform().SetPosition({0, 0, 5});
    renderer.GetSceneObject().layer = 1;
    // Bit 0 alone leaves out the sprite's layer 1, so what appears at first comes from the command
    // list. The mask 3 further down adds bit 1.
    camera.cullingMask = 1;

    // The optical center lies at the right edge of the picture.
    const float half = camera.nearPlane * std::tan(glm::radians(camera.fieldOfView) / 2);
    CommandList list;
    // The view reaches from -2 * half to 0, which moves the sprite's center from x = 100 to x =
    // 200. The pixels at 105 and 195 each lie five from one of these centers and so tell the two
    // views apart.
    list.projection = PerspectiveOffCenter(-2 * half, 0, -half, half, camera.nearPlane, camera.farPlane);
    list.scissor = PixelRect{0, 100, 200, 100};
    Material material(Shader::GetBuiltIn("Sprite"));
    list.commands = {{&renderer, 0, &material, 0}, {&renderer, 1, &material, 0}};
    // The camera gets a pointer, so the list and the material it names have to live through the
    // last Step.
    camera.afterTransparent = {&list};
    engine.Step(0.02f);
    const Picture picture = device.ReadPicture();
    EXPECT_EQ(picture.At(195, 105).r, 255);
    EXPECT_EQ(picture.At(195, 95).r, 0) << "the scissor cuts the lower half";
    EXPECT_EQ(picture.At(105, 105).r, 0);

    camera.cullingMask = 3;
    for (const bool isEnabled : {true, false}) {
        // The list still names the renderer after it is disabled, yet neither the list nor the
        // camera may draw it.
        renderer.SetEnabled(isEnabled);
        engine.Step(0.02f);
        EXPECT_EQ(device.ReadPicture().At(195, 105).r, isEnabled ? 255 : 0);
        EXPECT_EQ(device.ReadPicture().At(100, 100).r, isEnabled ? 255 : 0) << "as the camera itself sees it";
    }
}

TEST_F(CameraTest, RendersAChangedTextInsideTheCall) {
    RenderTexture texture(64, 64);
    camera.targetTexture = &texture;
    camera.SetEnabled(false);
    engine.referenceSize = {400, 400};
    auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    canvas.SetWorldCamera(&camera);
    canvas.SetMode(CanvasMode::Camera);
    auto& text = SceneObject::Create("Text", &canvas.GetSceneObject()).AddComponent<Text>();
    canvas.SetEnabled(false);
    // The scale comes from the screen, 200 / 400 = 0.5, so 64 pixels of texture make 64 / 0.5 =
    // 128 units. A scale taken from the texture would give 400.
    EXPECT_EQ(canvas.GetRect().GetSize(), glm::vec2(128)) << "as large on the texture as on the screen";
    const auto read = [&] {
        // ReadPicture reads the current target, so the texture is set for this call and the target
        // reset afterwards.
        device.SetTarget(&texture);
        const Picture picture = device.ReadPicture();
        device.SetTarget(nullptr);
        return picture;
    };
    const auto render = [&](const std::string& shown) {
        canvas.SetEnabled(true);
        text.SetText(shown);
        // No frame passes after SetText, so Render itself has to bring the text up to date. Going
        // back to "123" must give the first picture again, with nothing left of "45".
        camera.Render();
        canvas.SetEnabled(false);
        return read();
    };
    const Picture empty = render("");
    const Picture first = render("123");
    EXPECT_NE(first, empty);
    EXPECT_NE(render("45"), first);
    EXPECT_EQ(render("123"), first);

    // Textures are rendered even while frames aren't drawn.
    engine.renderer.drawsFrames = false;
    camera.SetEnabled(true);
    engine.Step(0.02f);
    EXPECT_EQ(read(), first);
    EXPECT_NE(render("45"), first);
}

// A part of an interface is drawn once into a texture, which then stands in its place.
TEST_F(CameraTest, ShowsACapturedInterfaceAsItWas) {
    engine.referenceSize = {400, 400};
    const auto addCanvas = [](Camera& seen) -> Canvas& {
        auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
        canvas.SetWorldCamera(&seen);
        canvas.SetMode(CanvasMode::Camera);
        return canvas;
    };
    const auto addImage = [](SceneObject& parent, const glm::vec2& size, const Color& color) -> Image& {
        auto& image = SceneObject::Create("Image", &parent).AddComponent<Image>();
        image.GetRect().SetSizeDelta(size);
        image.SetColor(color);
        return image;
    };
    Canvas& canvas = addCanvas(camera);
    Image& panel = addImage(canvas.GetSceneObject(), {200, 100}, {1, 0, 0, 0.5f});
    panel.GetRect().SetAnchoredPosition({60, 20});
    Image& inside = addImage(panel.GetSceneObject(), {100, 50}, {0, 1, 0, 0.5f});
    inside.GetRect().SetAnchoredPosition({20, 10});
    engine.Step(0.02f);
    const Picture before = device.ReadPicture();

    // At the scale 200 / 400 = 0.5 the panel's 200 by 100 units take 100 by 50 pixels, so at
    // position zero it fills the texture exactly.
    RenderTexture& texture = device.TakeTemporary(100, 50);
    auto& capture = SceneObject::Create("Capture").AddComponent<Camera>();
    capture.targetTexture = &texture;
    capture.SetEnabled(false);
    capture.background = Color(0);
    Canvas& stage = addCanvas(capture);
    // The panel is below the other canvas just for the Render call. With false it keeps its local
    // values instead of its place in the world.
    panel.GetSceneObject().SetParent(&stage.GetSceneObject(), false);
    panel.GetRect().SetAnchoredPosition({0, 0});
    capture.Render();
    panel.GetSceneObject().SetParent(&canvas.GetSceneObject(), false);
    panel.GetRect().SetAnchoredPosition({60, 20});
    for (Graphic* graphic : {&panel, &inside}) graphic->GetRenderer().alpha = 0;
    engine.Step(0.02f);
    // The panel's center lies at 100 + 60 * 0.5 = 130 and 100 + 20 * 0.5 = 110.
    EXPECT_EQ(device.ReadPicture().At(130, 110).r, 0);

    auto& shown = SceneObject::Create("Raw", &canvas.GetSceneObject()).AddComponent<RawImage>();
    shown.SetTexture(&texture);
    shown.GetRect().SetSizeDelta({200, 100});
    shown.GetRect().SetAnchoredPosition({60, 20});
    engine.Step(0.02f);
    const Picture after = device.ReadPicture();
    // The way through the texture rounds the colors once more, so a channel may differ by up to 2.
    int wrong = 0;
    for (int y = 0; y < 200; ++y)
        for (int x = 0; x < 200; ++x)
            wrong += std::abs(before.At(x, y).r - after.At(x, y).r) > 2 ||
                     std::abs(before.At(x, y).g - after.At(x, y).g) > 2;
    EXPECT_EQ(wrong, 0);
    // Guards against two empty pictures that agree. The inner image covers this pixel, as it
    // reaches from x = 115 to 165.
    EXPECT_NE(before.At(135, 115).g, 0);
    device.ReleaseTemporary(texture);
}

}  // namespace
}  // namespace engine
