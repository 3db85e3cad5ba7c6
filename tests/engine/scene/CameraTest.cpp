#include "engine/scene/Camera.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/graphics/TestWindow.h"
#include "engine/scene/CommandList.h"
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
    camera.cullingMask = 1;

    // The optical center lies at the right edge of the picture.
    const float half = camera.nearPlane * std::tan(glm::radians(camera.fieldOfView) / 2);
    CommandList list;
    list.projection = PerspectiveOffCenter(-2 * half, 0, -half, half, camera.nearPlane, camera.farPlane);
    list.scissor = PixelRect{0, 100, 200, 100};
    Material material(Shader::GetBuiltIn("Sprite"));
    list.commands = {{&renderer, 0, &material, 0}, {&renderer, 1, &material, 0}};
    camera.afterTransparent = {&list};
    engine.Step(0.02f);
    const Picture picture = device.ReadPicture();
    EXPECT_EQ(picture.At(195, 105).r, 255);
    EXPECT_EQ(picture.At(195, 95).r, 0) << "the scissor cuts the lower half";
    EXPECT_EQ(picture.At(105, 105).r, 0);

    renderer.GetSceneObject().SetActive(false);
    engine.Step(0.02f);
    EXPECT_EQ(device.ReadPicture().At(195, 105).r, 0);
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
    EXPECT_EQ(canvas.GetRect().GetSize(), glm::vec2(128)) << "as large on the texture as on the screen";
    const auto render = [&](const std::string& shown) {
        canvas.SetEnabled(true);
        text.SetText(shown);
        camera.Render();
        canvas.SetEnabled(false);
        device.SetTarget(&texture);
        const Picture picture = device.ReadPicture();
        device.SetTarget(nullptr);
        return picture;
    };
    const Picture empty = render("");
    const Picture first = render("123");
    EXPECT_NE(first, empty);
    EXPECT_NE(render("45"), first);
    EXPECT_EQ(render("123"), first);
}

}  // namespace
}  // namespace engine
