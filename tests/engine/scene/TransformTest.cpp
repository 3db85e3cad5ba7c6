/*
 * Checks the arithmetic of a transform below another one: points through both levels, a scale of
 * 0, turns, copies and the changed flag. The fixture builds a parent and a child; the tests set
 * local values and compare world or local results with points worked out by hand.
 */
#include "engine/scene/Transform.h"

#include <gtest/gtest.h>

#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

void ExpectNear(const glm::vec3& actual, const glm::vec3& expected) {
    EXPECT_LT(glm::distance(actual, expected), 1e-4f) << actual.x << ' ' << actual.y << ' ' << actual.z;
}

struct TransformTest : testing::Test {
    // Members are built in this order: the engine before any object, and the parent before the
    // child that needs it.
    Engine engine;
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
    Transform& above = parent.GetTransform();
    Transform& below = child.GetTransform();
};

TEST_F(TransformTest, ConvertsPointsThroughEveryLevel) {
    above.SetLocalPosition({10, 0, 0});
    above.SetLocalRotation(RotationFromAngles({0, 0, 90}));
    above.SetLocalScale({2, 3, 1});
    below.SetLocalPosition({1, 1, 0});
    // The scale comes first, then the turn, then the shift: (1, 1) becomes (2, 3), then (-3, 2),
    // then (7, 2).
    ExpectNear(below.GetPosition(), {7, 2, 0});
    ExpectNear(below.ToWorld({1, 0, 0}), {7, 4, 0});
    ExpectNear(below.ToLocal({7, 4, 0}), {1, 0, 0});
}

TEST_F(TransformTest, ScaleOfZeroOnOneAxisKeepsTheOthersRight) {
    above.SetLocalScale({2, 4, 0});
    ExpectNear(below.ToLocal({2, 4, 5}), {1, 1, 0});
    // Local x and y become 6 / 2 and 8 / 4. No local z can reach 1 through a scale of 0, so the
    // world z stays 0.
    below.SetPosition({6, 8, 1});
    ExpectNear(below.GetPosition(), {6, 8, 0});
}

TEST_F(TransformTest, TurnsInTheWorld) {
    above.SetLocalRotation(RotationFromAngles({0, 90, 0}));
    ExpectNear(below.GetForward(), {1, 0, 0});
    below.RotateAbout({0, 1, 0}, 90);
    ExpectNear(below.GetForward(), {0, 0, -1});
    below.LookAt({0, 5, 0});
    ExpectNear(below.GetForward(), {0, 1, 0});
    for (const glm::vec3 angles : {glm::vec3(10, 20, 30), glm::vec3(-80, 170, -100), glm::vec3(90, 40, 0)})
        ExpectNear(GetAngles(RotationFromAngles(angles)), angles);
}

TEST_F(TransformTest, CopiesKeepTheirPlaceInTheWorldOrBelowTheParent) {
    above.SetLocalPosition({10, 0, 0});
    below.SetLocalPosition({1, 0, 0});
    auto& other = SceneObject::Create("other");
    other.GetTransform().SetLocalScale({2, 2, 2});
    // Keeping its place in the world, the copy stays at 10 + 1 = 11 despite the parent's scale of
    // 2. Without the flag, the local 1 is kept and doubled to 2.
    ExpectNear(Instantiate(&child, &other, true).GetTransform().GetPosition(), {11, 0, 0});
    const Ref<Transform> link = &below;
    ExpectNear(Instantiate(link, &other).GetPosition(), {2, 0, 0});
}

TEST_F(TransformTest, NoticesEveryChangeAbove) {
    EXPECT_TRUE(below.HasChanged());
    // The second round sets the same position again, and that counts as a change too.
    for (int i = 0; i < 2; ++i) {
        below.ClearChanged();
        EXPECT_FALSE(below.HasChanged());
        above.SetLocalPosition({1, 0, 0});
        EXPECT_TRUE(below.HasChanged());
    }
}

}  // namespace
}  // namespace engine
