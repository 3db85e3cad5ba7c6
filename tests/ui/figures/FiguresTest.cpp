/*
 * Tests the components that bring models, meshes, trails and rendered text into the interface.
 * Most tests build a small scene from JSON, let frames pass and then compare screen positions or
 * the generated mesh with numbers worked out from the layout. The last one draws to a real window
 * and compares pixels. Several tests hold references to live meshes or camera lists, so later
 * checks see the changes made in between.
 */
#include "engine/graphics/SceneRenderer.h"
#include "engine/graphics/Window.h"
#include "engine/scene/Layers.h"
#include "engine/text/Letters.h"
#include "foundation/components/TextRender.h"
#include "ui/UiTest.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/figures/CanvasToTexture.h"
#include "ui/figures/ModelFitting.h"
#include "ui/figures/SkeletalLogoHelpers.h"
#include "ui/figures/UIRender3DObject.h"
#include "ui/figures/UIRenderMesh.h"
#include "ui/figures/UIRenderSkinnedMesh.h"
#include "ui/figures/UITrail.h"

#include <Paths.h>

namespace ui {
namespace {

struct FiguresTest : UiTest {
    FiguresTest() { engine.resources.AddFolder(paths::Templates()); }

    // Returns the frame of a model on the screen, in pixels.
    static engine::Rect FindFrame(const engine::Camera& camera, const ModelBounds& model) {
        // The box is projected by two opposite corners, at minus and plus half its size from the
        // center. Only the model's position is added, so a turned or scaled model would give a
        // wrong frame.
        const auto box = model.GetBounds();
        const glm::vec3 place = model.GetTransform().GetPosition();
        const auto corner = [&](float side) {
            return glm::vec2(
                camera.GetView().WorldToScreen(place + glm::vec3(box.center + side * box.size, 0)));
        };
        const glm::vec2 low = corner(-0.5f), size = corner(0.5f) - low;
        return {low.x, low.y, size.x, size.y};
    }
};

TEST_F(FiguresTest, AModelStandsInItsRectangle) {
    Add("Model", R"({ "position": [0, 0, 2], "ModelBounds": { "offset": [0, 1], "size": [1, 2] } })");
    auto& model = engine::Instantiate(engine.resources.Load<ModelBounds>("Model"));
    auto& fitter = Make<AutoPosition3DO>(
        R"({ "rect": "center 100 300 0 120", "AutoPosition3DO": { "cam": "Eye" }, "children": { "Eye": { "Camera": {} } } })");
    auto& camera = *fitter.GetSceneObject().FindComponentBelow<engine::Camera>();
    for (const glm::ivec2 size : {glm::ivec2(1080, 1920), {1080, 2400}, {1536, 2048}}) {
        engine.SetScreen({.width = size.x, .height = size.y});
        // Puts the camera back to the same place, so that the fit for one screen size doesn't
        // build on the one before.
        camera.GetTransform().SetPosition({0, 3, -10});
        fitter.SetTarget(&model.GetSceneObject());
        const engine::Rect frame = FindFrame(camera, model);
        const engine::Rect wanted = RectTransformExtension::GetScreenRectWithPadding(fitter.GetRect());
        EXPECT_NEAR(frame.width, wanted.width, 0.5f);
        // The model is 1 wide and 2 high. In a rectangle of 100 by 300 the width is the limit,
        // since a full width needs a height of only 200, so the height on the screen must be twice
        // the wanted width.
        EXPECT_NEAR(frame.height, wanted.width * 2, 0.5f);
        EXPECT_NEAR(frame.GetCenter().y, wanted.GetCenter().y, 0.5f);
    }
    engine::DestroyNow(&model);
    // An unsuitable target is refused with an exception instead of being ignored.
    EXPECT_THROW(fitter.SetTarget(&canvas), std::logic_error);
}

// A canvas that one camera draws, and another camera that looks into the world.
constexpr auto stage = R"({ "children": {
    "Interface": { "Camera": {} }, "Eye": { "Camera": { "depth": 1 } },
    "Canvas": { "Canvas": { "mode": "Camera", "worldCamera": "Interface" }, "children": {
        "Center": { "rect": "center 50 50 100 -150", "AdjustCameraCenter": { "targetCamera": "Eye" } },
        "Left": { "active": false, "rect": { "anchorMin": [0, 0], "anchorMax": [0.5, 1], "sizeDelta": [0, 0] },
                  "RectToViewport": { "targetCamera": "Eye" } } } } } })";

TEST_F(FiguresTest, ACamerasMiddleFollowsARectangle) {
    Add("Stage", stage);
    const auto& root = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Stage"));
    const auto& eye = *root.FindChild("Eye")->FindComponent<engine::Camera>();
    engine::SceneObject& center = *root.FindChild("Canvas/Center");
    // Projects a point 5 units in on the world's z axis. With x = 0 it shows where the camera's
    // middle lies on the screen, and the distance between x = 0 and x = 1 shows the scale.
    const auto see = [&](float x) { return eye.GetView().WorldToScreen({x, 0, 5}); };
    // The rectangle is shifted by 100 and -150 from the middle. Horizontally that is 200 + 100 =
    // 300, and switching the rectangle off below brings the point back to 200.
    EXPECT_NEAR(see(0).x, 300, 0.5f);
    EXPECT_NEAR(see(0).y, 150, 0.5f);
    center.SetActive(false);
    EXPECT_NEAR(see(0).x, 200, 0.5f);
    // On narrow screens the picture is scaled down.
    engine.SetScreen({.width = 450, .height = 1000});
    // Measured while the rectangle is inactive, as the size of one unit without any adjustment.
    // The check below compares against it, so it doesn't depend on the camera's lens.
    const float plain = see(1).x - see(0).x;
    center.SetActive(true);
    EXPECT_NEAR((see(1).x - see(0).x) / plain, 0.8f, 0.01f);

    // The rectangle's anchors span the left half at full height, so the viewport becomes 0.5 wide
    // and 1 high.
    root.FindChild("Canvas/Left")->SetActive(true);
    EXPECT_NEAR(eye.viewport.width, 0.5f, 1e-3f);
    EXPECT_NEAR(eye.viewport.height, 1, 1e-3f);
}

TEST_F(FiguresTest, ABodyIsDrawnOverACanvas) {
    engine::Texture texture(8, 8, engine::TextureFormat::Color);
    engine::Sprite sprite(texture);
    // Starts inactive, so that the fighter has its sprite before the component is first switched
    // on.
    auto& drawn = Make<UIRender3DObject>(R"({ "active": false, "rect": "center 100 100",
        "UIRender3DObject": { "targetCamera": "Eye", "canvasCamera": "Eye", "targetObjects": "Body", "passNames": ["Normal"] },
        "children": { "Eye": { "Camera": {} }, "Body": { "children": {
            "Fighter": { "SpriteRenderer": {} }, "Fire": { "ParticleSystem": {} }, "Off": { "active": false, "SpriteRenderer": {} } } } } })");
    engine::SceneObject& object = drawn.GetSceneObject();
    const auto& lists = object.FindChild("Eye")->FindComponent<engine::Camera>()->afterTransparent;
    object.FindChild("Body/Fighter")->FindComponent<engine::SpriteRenderer>()->SetSprite(&sprite);
    // Runs twice to show that switching on adds one command list and switching off removes it,
    // without lists piling up. The two commands are for the fighter and the fire; the inactive
    // child gives none.
    for (int i = 0; i < 2; ++i) {
        object.SetActive(true);
        // Stops the test here on failure, because the next line reads the first list.
        ASSERT_EQ(lists.size(), 1);
        EXPECT_EQ(lists[0]->commands.size(), 2);
        object.SetActive(false);
        EXPECT_TRUE(lists.empty());
    }
}

TEST_F(FiguresTest, ACardShowsAFiguresPose) {
    engine::Texture texture(72, 36, engine::TextureFormat::Color);
    engine::Sprite sprite(texture);
    auto& card = Make<UIRenderSkinnedMesh>(
        R"({ "rect": "center 100 100", "UIRenderSkinnedMesh": { "skinnedMesh": "Hero" },
        "children": { "Hero": { "SpriteRenderer": {} } } })");
    Wait(0.02f);
    // Without a sprite on the hero there is nothing to copy, and the mesh must be empty rather
    // than broken.
    EXPECT_EQ(card.GetRenderer().mesh.GetVertexCount(), 0);
    card.GetSceneObject().FindChild("Hero")->FindComponent<engine::SpriteRenderer>()->SetSprite(&sprite);
    Wait(0.02f);
    // The sprite is 72 by 36 and centered, so the highest corner lies at half of that, 36 and 18.
    EXPECT_EQ(card.GetRenderer().mesh.GetHigh(), glm::vec3(36, 18, 0));
}

TEST_F(FiguresTest, AMeshIsShownAsItIs) {
    // A corner can be a bare position or an object that also has a color.
    Add("Arrow",
        R"({ "MeshAsset": { "corners": [[-10, 0, 0], [10, 0, 0], { "position": [0, 30, 0], "color": "#ff0000" }],
                                     "triangles": [[0, 2, 1]] } })");
    auto& arrow = Make<UIRenderMesh>(R"({ "rect": "center 5 5", "UIRenderMesh": { "mesh": "Arrow" } })");
    Wait(0.02f);
    const engine::Mesh& mesh = arrow.GetRenderer().mesh;
    ASSERT_EQ(mesh.GetVertexCount(), 3);
    EXPECT_EQ(mesh.GetIndices().size(), 3);
    // The mesh keeps its own size: it reaches to 10 and 30 although the rectangle is only 5 by 5.
    EXPECT_EQ(mesh.GetHigh(), glm::vec3(10, 30, 0));
    EXPECT_EQ(mesh.GetVertices()[2].color, (engine::Color8{255, 0, 0, 255}));
    // The triangle names corner 1, but corner 0 is the only one. Loading must give nothing instead
    // of a mesh that reads past its vertices.
    Add("Bent", R"({ "MeshAsset": { "corners": [[0, 0, 0]], "triangles": [[0, 0, 1]] } })");
    EXPECT_FALSE(engine.resources.Load<engine::MeshAsset>("Bent"));
}

TEST_F(FiguresTest, ATrailLiesWhereItsObjectFlew) {
    // The layer needs its name before the scene that refers to it is loaded.
    engine.layers.names = {"Default", "Hidden"};
    Add("Trails", R"({ "children": {
        "Eye": { "position": [50, 0, -100], "Camera": {} },
        "Canvas": { "Canvas": { "mode": "Camera", "worldCamera": "Eye" }, "children": {
            "Turned": { "rect": "center 100 100 30 40", "rotation": 30, "scale": 2, "children": {
                "Trail": { "rect": "center 10 10", "UITrail": { "trailRenderer": "Star" } } } },
            "Star": { "layer": "Hidden", "TrailRenderer": { "seconds": 10 } } } } } })");
    const auto& root = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Trails"));
    auto& trail = *root.FindComponentBelow<UITrail>();
    engine::Transform& star = root.FindChild("Canvas/Star")->GetTransform();
    // One frame passes at each place, so the trail gets three points with two vertices each, 6 in
    // all.
    for (const float x : {3.0f, 5.0f, 9.0f}) {
        star.SetPosition({x, 7, 0});
        Wait(0.02f);
    }
    const engine::Mesh& mesh = trail.GetRenderer().mesh;
    ASSERT_EQ(mesh.GetVertexCount(), 6);
    // The trail's parent is shifted, turned and scaled by 2, so the mesh's own coordinates differ
    // from the world's. Mapping them back shows whether the component made up for its parents.
    const auto toWorld = [&](const glm::vec3& place) {
        return glm::vec3(trail.GetTransform().GetMatrix() * glm::vec4(place, 1));
    };
    EXPECT_NEAR(toWorld(mesh.GetLow()).x, 3, 0.01f);
    EXPECT_NEAR(toWorld(mesh.GetHigh()).x, 9, 0.01f);
    EXPECT_NEAR(toWorld(mesh.GetHigh()).y, 7, 0.1f);
    trail.SetEnabled(false);
    EXPECT_EQ(mesh.GetVertexCount(), 0);
    trail.SetEnabled(true);
    Wait(0.02f);
    // Switching on again starts with an empty trail. The old points are far younger than their 10
    // seconds, so they aren't missing because of their age.
    EXPECT_EQ(mesh.GetVertexCount(), 0);
}

TEST_F(FiguresTest, ABannerWearsALiveText) {
    // The slot "text" draws through the child "Cloth", which therefore has to receive the rendered
    // text. The slot "gem" names an attachment that the skin doesn't have, so its image must be
    // hidden.
    auto& banner = Make<SkeletalLogoHelper>(R"({
        "Skeleton": { "slots": [{ "name": "text", "image": "Cloth", "attachment": "Banner" }, { "name": "gem", "image": "Gem", "attachment": "None" }],
                      "skins": [{ "name": "base", "attachments": [{ "slot": "text", "name": "Banner" }] }] },
        "SkeletalLogoHelper": { "skeleton": ".", "txtSlot": "text", "isPlace": true },
        "children": { "Cloth": { "RawImage": {} }, "Gem": { "RawImage": {} } } })");
    auto& render = foundation::PlaceRender::Instance();
    render.SetText("1");
    EXPECT_EQ(banner.GetSceneObject().FindChild("Cloth")->FindComponent<engine::RawImage>()->GetTexture(),
              &render.GetSrcTexture());
    EXPECT_FALSE(banner.GetSceneObject().FindChild("Gem")->IsActive());
    // Place and distance need separate textures, or writing one text would overwrite the other.
    EXPECT_NE(&foundation::DistanceRender::Instance().GetSrcTexture(), &render.GetSrcTexture());
}

TEST_F(FiguresTest, AFlattenedPanelLooksLikeTheLiveOne) {
    // Never closed: the sanitizer can't ignore the driver's leaks by name once the driver is unloaded.
    static engine::Window& window = *new engine::Window("Test", 400, 600);
    engine.renderer.SetDevice(&window.GetDevice());
    engine.letters.areComplete = true;
    engine::SceneObject::Create("Eye").AddComponent<engine::Camera>().background = {0.2f, 0.3f, 0.4f, 1};
    // Starts disabled, so the first picture shows the live objects. The colors are half
    // transparent and overlap, which would reveal a capture that blends them differently.
    auto& panel = Make<CanvasToTexture>(
        R"({ "rect": "fill", "CanvasToTexture": { "enabled": false, "mainTransform": "Panel" },
        "children": { "Panel": { "rect": "center 200 100 20 30", "Image": { "color": "#ff800080" }, "children": {
            "Inner": { "rect": "center 100 50 40 10", "Image": { "color": "#2040ffc0" } },
            "Label": { "rect": "fill 4", "Text": { "text": "Flat", "size": 40 } } } } } })");
    // Two frames pass before the picture is read, which also leaves the component time to capture
    // the panel after it was enabled.
    const auto draw = [&] {
        engine.Step(0.02f);
        engine.Step(0.02f);
        return window.GetDevice().ReadPicture();
    };
    const engine::Picture live = draw();
    // If the component is disabled immediately, it captures no picture.
    panel.SetEnabled(true);
    panel.SetEnabled(false);
    panel.SetEnabled(true);
    const engine::Picture flat = draw();
    // While flattened, the component has a second child beside the panel. It must be gone again
    // after disabling, even though the component was switched on twice.
    EXPECT_EQ(panel.GetSceneObject().GetChildren().size(), 2);
    int different = 0;
    for (size_t i = 0; i < live.GetPixels().size(); ++i) {
        const engine::Color8 a = live.GetPixels()[i], b = flat.GetPixels()[i];
        // A pixel counts as different if red, green or blue is off by more than 2 of 255, which
        // leaves room for rounding.
        different += std::abs(a.r - b.r) > 2 || std::abs(a.g - b.g) > 2 || std::abs(a.b - b.b) > 2;
    }
    EXPECT_EQ(different, 0);
    panel.SetEnabled(false);
    EXPECT_EQ(panel.GetSceneObject().GetChildren().size(), 1);
    // The window outlives the test, so the renderer has to let go of its device here.
    engine.renderer.SetDevice(nullptr);
}

}  // namespace
}  // namespace ui
