/*
 * Sends a group of stars to a chest and checks that they start in a fan, arrive one after the
 * other and report completion once. Fly connects the events to the log before it starts the
 * flight, so even an early event is heard. It adds listeners each time, so a test calls it once.
 */
#include <fmt/format.h>

#include "ui/UiTest.h"
#include "ui/rewards/StarsToChestAnimator.h"

namespace ui {
namespace {

struct StarsToChestTest : UiTest {
    void Fly(int count) {
        fan->eventMoveStar.Add(nullptr, [this](int star) {
            // Child 0 is the template, so star 0 is child 1.
            const glm::vec2 place =
                fan->GetSceneObject().GetChildren()[star + 1]->GetTransform().GetLocalPosition();
            log += fmt::format("{:.0f}:{:.0f} ", place.x, place.y);
        });
        fan->eventEndStar.Add(nullptr, [this](int star) { log += fmt::format("end{} ", star); });
        fan->eventComplete.Add(nullptr, [this] { log += "complete "; });
        fan->Initialize([](int) { return glm::vec2(0); }, count, [] { return glm::vec2(200, 600); }, {0, 0},
                        false);
    }

    engine::Ref<StarsToChestAnimator> fan = &Make<StarsToChestAnimator>(R"({
        "rect": "center 0 0", "StarsToChestAnimator": { "starTemplate": "Star", "unitSphereCoeff": 100 },
        "children": { "Star": { "active": false, "StarToChestEffect": { "star": "Body", "trail": "Trail" }, "children": {
            "Body": { "ParticleSystem": {} }, "Trail": { "TrailRenderer": {} } } } } })");
};

TEST_F(StarsToChestTest, SpreadOverAHalfCircleAndArriveInTurn) {
    Fly(3);
    Wait(1.2f);
    // Three stars divide the half circle of radius 100 into four parts of 45 degrees. The first
    // stands at 135 degrees: 100 * -0.707 rounds to -71, and y to 71.
    EXPECT_EQ(TakeLog(), "-71:71 0:100 end0 ");
    Wait(0.6f);
    EXPECT_EQ(TakeLog(), "71:71 end1 end2 complete ");
    Wait(1.5f);
    EXPECT_FALSE(fan);
}

TEST_F(StarsToChestTest, HaveArrivedWhenTheyAreCleared) {
    Fly(3);
    Wait(1.2f);
    TakeLog();
    UIFlyingRewardBase::ClearAllFXs();
    Wait(0.1f);
    // One star has already arrived and its end was discarded above. The two that are left report 0
    // and 1, not their numbers from the start.
    EXPECT_EQ(TakeLog(), "end0 end1 complete ");
    EXPECT_FALSE(fan);
}

// A page covers the chest. If the stars stayed, they would count as flying, and windows would wait for them.
TEST_F(StarsToChestTest, HaveArrivedWhenTheyAreSwitchedOff) {
    Fly(3);
    Wait(1.2f);
    TakeLog();
    fan->GetSceneObject().SetActive(false);
    Wait(0.1f);
    EXPECT_EQ(TakeLog(), "end0 end1 complete ");
    EXPECT_FALSE(fan);
}

TEST_F(StarsToChestTest, NoneAreCompleteAtOnce) {
    Fly(0);
    Wait(0.04f);
    // Without stars no end can trigger the completion, so it has to come by itself, or a listener
    // would wait forever.
    EXPECT_EQ(TakeLog(), "complete ");
}

}  // namespace
}  // namespace ui
