/*
 * Follows one star from its start to a chest and checks its places and the order of its events. A
 * flight logs launch, move and end, and the star destroys itself some time later, which turns the
 * reference star to false. The chest is passed as a function, so the star can ask for its place
 * during the flight. The last tests break a flight off in different ways and compare which events
 * still come.
 */
#include "engine/scene/Layers.h"
#include "engine/tweens/Tweens.h"
#include "ui/UiTest.h"
#include "ui/rewards/StarToChestAnimator.h"

using ui::StarToChestAnimator;
using ui::StarToChestEffect;
using ui::TypeDirection;
using ui::UIFlyingRewardBase;

namespace {

struct StarToChestTest : ui::UiTest {
    StarToChestTest() {
        engine.layers.names = {"Default", "Chest3DUI"};
        star->eventLaunch.Set(nullptr, [this] { log += "launch "; });
        star->eventMove.Set(nullptr, [this] { log += "move "; });
        star->eventEnd.Set(nullptr, [this] { log += "end "; });
        star->SequenceKilledEvent.Set(nullptr, [this] { log += "killed "; });
    }
    glm::vec2 GetPlace() const { return effect->GetTransform().GetLocalPosition(); }

    engine::Ref<StarToChestAnimator> star = &Make<StarToChestAnimator>(R"({
        "rect": "center 0 0", "StarToChestAnimator": { "starEffect": "Star", "starSize": 1, "starSize2": 2, "endSize": 3 },
        "children": { "Star": { "StarToChestEffect": { "star": "Body", "trail": "Trail" }, "children": {
            "Body": { "ParticleSystem": {} }, "Trail": { "TrailRenderer": {} } } } } })");
    // Must be declared after star, from which it is found. The search includes inactive objects,
    // because the effect may be hidden until launch.
    engine::Ref<StarToChestEffect> effect =
        star->GetSceneObject().FindComponentBelow<StarToChestEffect>(engine::Look::InactiveToo);
    glm::vec2 chest{0, 200};
};

TEST_F(StarToChestTest, ScattersInTurn) {
    // The kinds repeat with the remainder by 3, and the sign is dropped: -4 counts as 4 and gives
    // 1. Wrapped upwards it would give 2, which is left.
    EXPECT_EQ(UIFlyingRewardBase::GetTypeDirection(-4), TypeDirection::center);
    EXPECT_EQ(UIFlyingRewardBase::GetTypeDirection(2), TypeDirection::left);
    EXPECT_EQ(UIFlyingRewardBase::GetTypeDirection(0), TypeDirection::right);
    const glm::vec2 right = star->GetTarget(TypeDirection::right, {5, 0});
    // The star scatters 200 units at 60 degrees below the horizontal: 5 + 200 * 0.5 = 105 and -200
    // * 0.866 = -173.2.
    EXPECT_NEAR(right.x, 105, 0.1f);
    EXPECT_NEAR(right.y, -173.2f, 0.1f);
}

TEST_F(StarToChestTest, FliesStraightToWhereTheChestIsNow) {
    star->InitializeStraightMove(
        {0, 0}, [this] { return chest; }, 0.5f);
    EXPECT_FALSE(effect->GetSceneObject().IsActive());
    Wait(0.26f);
    EXPECT_TRUE(effect->trail->IsEnabled());
    EXPECT_EQ(TakeLog(), "launch move ");
    // The chest moves in mid-flight, and the star still has to arrive at the new place.
    chest = {90, 200};
    Wait(0.3f);
    EXPECT_EQ(GetPlace(), chest);
    EXPECT_EQ(effect->GetTransform().GetLocalScale().x, 3);
    EXPECT_FALSE(effect->star->GetSceneObject().IsActive());
    EXPECT_EQ(TakeLog(), "end ");
    Wait(0.6f);
    EXPECT_FALSE(star);
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(StarToChestTest, ScattersBeforeItFlies) {
    star->typeDirection = TypeDirection::center;
    star->InitMove(
        {10, 0}, [this] { return chest; }, 0.5f, 0.2f);
    Wait(0.1f);
    // A straight flight has launched by this time, but this one is still waiting.
    EXPECT_EQ(TakeLog(), "");
    Wait(0.94f);
    EXPECT_EQ(TakeLog(), "launch move ");
    EXPECT_NEAR(GetPlace().y, -200, 10);
    Wait(0.5f);
    EXPECT_EQ(GetPlace(), chest);
}

TEST_F(StarToChestTest, StarsOfAResultSpreadBelowTheStart) {
    star->unitSphereCoeff = 100;
    const auto sequence = star->CreateSequence(
        {0, 0}, [this] { return chest; }, 2);
    Wait(0.8f);
    // With a radius of 100 and an angle of 60 degrees below the horizontal, x is 100 * 0.5 and y
    // is -100 * 0.866.
    EXPECT_NEAR(GetPlace().x, 50, 1);
    EXPECT_NEAR(GetPlace().y, -86.6f, 1);
    // Killed with true, the sequence runs to its end, so the end is logged and no killed.
    sequence.Kill(true);
    EXPECT_EQ(TakeLog(), "launch move end ");
}

TEST_F(StarToChestTest, WhatIsSwitchedOffHasArrived) {
    star->InitializeStraightMove(
        {0, 0}, [this] { return chest; }, 0.5f);
    Wait(0.1f);
    star->GetSceneObject().SetActive(false);
    // The outstanding events come during SetActive itself, so nobody waits for a star that is out
    // of sight.
    EXPECT_EQ(TakeLog(), "launch move end ");
    Wait(0.1f);
    EXPECT_FALSE(star);
}

TEST_F(StarToChestTest, ScreensClearWhatFlies) {
    star->InitializeStraightMove(
        {0, 0}, [this] { return chest; }, 0.5f);
    Wait(0.1f);
    UIFlyingRewardBase::ClearAllFXs();
    // Clearing reports killed at once. The events for move and end follow within the next frames,
    // when the star is destroyed.
    EXPECT_EQ(TakeLog(), "launch killed ");
    Wait(0.1f);
    EXPECT_FALSE(star);
    EXPECT_EQ(TakeLog(), "move end ");
}

}  // namespace
