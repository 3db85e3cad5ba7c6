/*
 * Checks at what distance rays meet hit boxes, how layer names become the bit masks that filter
 * them, and where rays and screen points meet the ground or a rectangle. Tests that make scene
 * objects create an Engine first.
 */
#include "engine/input/WorldRays.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Raycasters.h"
#include "engine/input/ScreenPoints.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"

namespace engine {
namespace {

// Puts a box of default size on the z axis. It reaches 0.5 to each side, so a ray from the origin
// meets a box at 10 after 9.5.
HitBox& AddBox(float z, uint8_t layer = 0) {
    SceneObject& object = SceneObject::Create(std::to_string(static_cast<int>(z)));
    object.layer = layer;
    object.GetTransform().SetPosition({0, 0, z});
    return object.AddComponent<HitBox>();
}

std::vector<float> GetDistances(const std::vector<RayHit>& hits) {
    std::vector<float> distances;
    for (const RayHit& hit : hits) distances.push_back(hit.distance);
    return distances;
}

TEST(WorldRaysTest, MeetTheNearestBoxesOfTheirLayers) {
    Engine engine;
    engine.layers.names = {"Default", "Hero"};
    const Ray ray;
    // Made from far to near, so that the order of the hits can't come from the order of creation.
    // Of twelve boxes the nearest eight are returned.
    for (int i = 12; i > 0; --i) AddBox(static_cast<float>(i * 10), 1);
    AddBox(5);
    EXPECT_EQ(GetDistances(CastRay(ray, engine.layers.GetMask("Hero"))),
              (std::vector<float>{9.5f, 19.5f, 29.5f, 39.5f, 49.5f, 59.5f, 69.5f, 79.5f}));
    EXPECT_EQ(GetDistances(CastRay(ray, engine.layers.GetMask("Default"))), std::vector<float>{4.5f});
    EXPECT_EQ(CastRay(ray, engine.layers.GetMask("Hero"), 15).size(), 1u);
    EXPECT_THROW(engine.layers.GetMask("Hreo"), std::invalid_argument);
}

TEST(LayersTest, AreNamedByTemplates) {
    Engine engine;
    engine.layers.names = {"Default", "Hero", "Mob"};
    engine.resources.Add("Eye", [] {
        return R"({ "layer": "Mob", "Camera": { "cullingMask": ["Default", "Mob"] },
                    "WorldRaycaster": { "layers": "Hero" } })";
    });
    const Camera& camera = Instantiate(engine.resources.Load<Camera>("Eye"));
    EXPECT_EQ(camera.GetSceneObject().layer, 2);
    // A name's place in the list is its bit: Default is 1 and Mob is 4, together 5. Hero alone is
    // 2.
    EXPECT_EQ(camera.cullingMask.bits, 5u);
    EXPECT_EQ(camera.GetSceneObject().FindComponent<WorldRaycaster>()->layers.bits, 2u);
}

TEST(WorldRaysTest, MeetBoxesAsTheyStand) {
    Engine engine;
    HitBox& box = AddBox(10);
    Transform& place = box.GetTransform();
    const Ray aside{{1.2f, 0, 0}, {0, 0, 1}};
    EXPECT_FALSE(box.FindDistance(aside));
    // Twice the width reaches 1.0, still short of the ray at 1.2. The quarter turn then lays the
    // depth of 4 along x, reaching 2, and puts the front at 10 - 1 = 9.
    place.SetScale({2, 2, 4});
    EXPECT_FALSE(box.FindDistance(aside));
    place.RotateAbout({0, 1, 0}, 90);
    EXPECT_NEAR(box.FindDistance(aside).value_or(0), 9, 1e-4f);
    EXPECT_FALSE(box.FindDistance({{0, 0, 20}, {0, 0, 1}}));  // behind
    // The centre is scaled too: 5 times 2 lifts the box by 10, which the lower position below
    // makes up for.
    box.center = {0, 5, 0};
    EXPECT_FALSE(box.FindDistance(aside));
    place.SetPosition({0, -10, 10});
    EXPECT_TRUE(box.FindDistance(aside));
    place.SetLocalScale({0, 0, 0});
    EXPECT_FALSE(box.FindDistance(aside));
}

TEST(WorldRaysTest, MeetTheGroundInFrontOfThem) {
    EXPECT_EQ(FindGroundPoint({{1, 10, 0}, {0, -0.6f, 0.8f}}).value_or(glm::vec3(0)).x, 1);
    // Falling 0.6 per unit from a height of 6 takes 10 units, which lead 8 forward.
    EXPECT_NEAR(FindGroundPoint({{1, 6, 0}, {0, -0.6f, 0.8f}}).value_or(glm::vec3(0)).z, 8, 1e-4f);
    EXPECT_FALSE(FindGroundPoint({{0, 10, 0}, {0, 0, 1}}));
    EXPECT_FALSE(FindGroundPoint({{0, 10, 0}, {0, 1, 0}}));
}

TEST(ScreenPointsTest, LieInTheRectanglesOwnSpace) {
    Engine engine;
    engine.SetScreen({.width = 1242, .height = 2208});
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.GetTransform().SetPosition({5, 6, 7});
    auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    canvas.SetWorldCamera(&camera);
    canvas.SetMode(CanvasMode::Camera);
    SceneObject& object = SceneObject::Create("Rect", &canvas.GetSceneObject());
    auto& rect = static_cast<RectTransform&>(object.GetTransform());
    rect.SetPivot({0, 0});
    rect.SetAnchoredPosition({100, 200});

    // The screen's centre, the rectangle's offset, then 30 and 40 inside it, counted from the
    // pivot in its corner. Another 80 makes 110, past the width of 100.
    const glm::vec2 point(621 + 100 + 30, 1104 + 200 + 40);
    const auto local = ScreenPointToLocal(rect, point, &camera);
    ASSERT_TRUE(local);
    EXPECT_NEAR(local->x, 30, 0.05f);
    EXPECT_NEAR(local->y, 40, 0.05f);
    EXPECT_TRUE(ContainsScreenPoint(rect, point, &camera));
    EXPECT_FALSE(ContainsScreenPoint(rect, point + glm::vec2(80, 0), &camera));
    // Seen edge on, the plane is parallel to the ray through the screen's centre.
    rect.SetRotation(RotationFromAngles({0, 90, 0}));
    EXPECT_FALSE(ScreenPointToLocal(rect, {621, 1104}, &camera));
    rect.SetRotation({1, 0, 0, 0});
    // The rectangle is now behind the camera, which stands at z 7.
    rect.SetPosition({5, 6, -50});
    EXPECT_FALSE(ScreenPointToLocal(rect, point, &camera));
}

}  // namespace
}  // namespace engine
