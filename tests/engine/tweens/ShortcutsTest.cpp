/*
 * Tests the functions that start a tween on a scene object's alpha, position, size, scale or
 * rotation. Tests mostly start tweens of one second and advance the engine by half of that, so the
 * expected values are those halfway between start and end.
 */
#include "engine/tweens/Shortcuts.h"

#include <gtest/gtest.h>

#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

struct ShortcutsTest : testing::Test {
    Engine engine;
    // The engine is declared first, so it exists before the object is created and until the
    // object's references are gone.
    SceneObject& object = SceneObject::Create("object");
    Image& image = object.AddComponent<Image>();
    RectTransform& rect = image.GetRect();

    // The linear ease makes half a second exactly half of a one-second tween. Tweens that aren't
    // in the list keep their ease and just advance.
    void StepHalf() {
        for (const Tween& tween : tweens) tween.SetEase(Ease::Linear);
        engine.Step(0.5f);
    }
    std::vector<Tween> tweens;
};

TEST_F(ShortcutsTest, ChangeWhatTheyName) {
    auto& group = object.AddComponent<CanvasGroup>();
    rect.SetAnchoredPosition({10, 10});
    tweens = {TweenAlpha(&group, 0, 1), TweenAlpha(Ref<Image>(&image), 0.5f, 1),
              TweenAnchoredPosition(&rect, 0, 21, 1, true), TweenSizeDelta(&rect, {200, 300}, 1),
              TweenScale(&rect, 3, 1)};
    StepHalf();
    EXPECT_FLOAT_EQ(group.GetAlpha(), 0.5f);
    EXPECT_EQ(image.GetColor(), Color(1, 1, 1, 0.75f));
    // Only axis 0 moves, from 10 to 21. Halfway is 15.5, which the last argument of the tween has
    // rounded to 16.
    EXPECT_EQ(rect.GetAnchoredPosition(), glm::vec2(16, 10)) << "half of the way, on a whole unit";
    EXPECT_EQ(rect.GetSize(), glm::vec2(150, 200));
    EXPECT_EQ(rect.GetLocalScale(), glm::vec3(2));
}

TEST_F(ShortcutsTest, TurnTheShortWayThroughAllAnglesOrAboutLocalAxes) {
    struct Case {
        const char* name;
        std::function<Tween(Transform*)> start;
        glm::vec3 x;  // the object's own axes, halfway through the tween
        glm::vec3 y;
    };
    const Case cases[] = {
        {"the short way from 90 to -80",
         [](Transform* place) {
             // From 90 down to -80 are 170 degrees, the other way round 190, so halfway the object
             // stands at 5.
             return TweenRotation(place, RotationFromAngles({0, 0, -80}), 1);
         },
         glm::vec3(std::cos(glm::radians(5.0f)), std::sin(glm::radians(5.0f)), 0),
         glm::vec3(-std::sin(glm::radians(5.0f)), std::cos(glm::radians(5.0f)), 0)},
        {"a turn and a half",
         [](Transform* place) {
             // Angles are followed as numbers: 90 to 630 is one and a half turns, with 360 in the
             // middle. The shortest way would never pass there with a full turn behind it.
             return TweenAngles(place, {0, 0, 630}, 1);
         },
         {1, 0, 0},
         {0, 1, 0}},
        {"about its own x",
         [](Transform* place) {
             // The object's x axis points up after the first 90 degrees and stays there, while its
             // y axis turns toward z.
             return TweenTurn(place, {180, 0, 0}, 1);
         },
         {0, 1, 0},
         {0, 0, 1}},
    };
    for (const auto& [name, start, x, y] : cases) {
        auto& place = SceneObject::Create(name).GetTransform();
        place.SetLocalRotation(RotationFromAngles({0, 0, 90}));
        tweens = {start(&place)};
        StepHalf();
        EXPECT_LT(glm::distance(place.GetRotation() * glm::vec3(1, 0, 0), x), 1e-4f) << name;
        EXPECT_LT(glm::distance(place.GetRotation() * glm::vec3(0, 1, 0), y), 1e-4f) << name;
    }
}

TEST_F(ShortcutsTest, TurnsGoOnInAnIncrementalSequence) {
    auto& hand = SceneObject::Create("hand").GetTransform();
    Sequence clock = MakeSequence();
    clock.Append(TweenTurn(&hand, {0, 0, -90}, 1).SetEase(Ease::Linear)).SetLoops(-1, LoopType::Incremental);
    // Nine halves are four and a half loops. Each loop goes on from the angle where the last one
    // ended, so the turn reaches -405 degrees.
    for (int half = 1; half <= 9; ++half) {
        StepHalf();
        const glm::quat expected = RotationFromAngles({0, 0, -45.0f * static_cast<float>(half)});
        // A quaternion and its negative are the same rotation, so the sign of the product doesn't
        // matter.
        EXPECT_GT(std::abs(glm::dot(hand.GetLocalRotation(), expected)), 0.9999f) << half;
    }
    clock.Restart();
    EXPECT_GT(std::abs(hand.GetLocalRotation().w), 0.9999f) << "back at the first start";
}

}  // namespace
}  // namespace engine
