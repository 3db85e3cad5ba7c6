/*
 * Flies reward stars from a StarToChestSource and checks what the stars counter shows meanwhile.
 * Fly books the full count first and then starts the flight, so the counter begins at 0 and
 * reaches the count as the stars arrive or their screen goes away.
 */
#include "widgets/rewards/StarToChestSource.h"

#include "engine/canvas/Canvas.h"
#include "widgets/rewards/BarFixture.h"

namespace widgets {
namespace {

struct StarToChestSourceTest : BarFixture {
    StarToChestSourceTest() {
        engine.resources.Add("Source", [] {
            return std::string(R"({
                "Canvas": {}, "StarToChestSource": { "soundPlayer": "Sounds/UIPlayer", "getRewardClip": "Sounds/Reward",
                    "starTemplate": "StarToChestAnimator", "rewardStarFX": "Burst", "rewardStarPoint": "Point",
                    "rewardStarGroup": "Group", "rewardCountText": "Count" },
                "children": { "Point": { "rect": "center 10 10" }, "Burst": { "ParticleSystem": {} },
                    "Group": { "HorizontalLayoutGroup": {} }, "Count": { "Text": "" } } })");
        });
        source = &engine::Instantiate(engine.resources.Load<StarToChestSource>("Source"));
    }
    void Fly(int count) {
        Mine().starsController.Initialize(count);
        source->ShowRewardStars(count, {nullptr, [this] { finished++; }});
    }
    int64_t Shown() { return Mine().starsController.Visual(); }

    engine::Ref<StarToChestSource> source;
    int finished = 0;
};

TEST_F(StarToChestSourceTest, HandsThemOverInPortions) {
    Fly(25);
    EXPECT_EQ(Shown(), 0);
    Wait(2.05f);  // the stars wait, scatter and fly
    EXPECT_EQ(Shown(), 2);
    Wait(2.2f);
    EXPECT_EQ(Shown(), 24);
    EXPECT_EQ(finished, 0);
    Wait(0.2f);
    EXPECT_EQ(Shown(), 25);
    EXPECT_EQ(finished, 1);
    // With no stars to fly, the callback has to come at once, without a step of the engine.
    Fly(0);
    EXPECT_EQ(finished, 2);
}

// The screen may be closed at any moment, even before the first star has started.
TEST_F(StarToChestSourceTest, NoneIsLostWithItsScreen) {
    for (const float moment : {0.0f, 0.3f, 0.6f, 1.5f, 2.5f}) {
        Fly(30);
        Wait(moment);
        // Switching the object off interrupts the flight at this moment. The five seconds after it
        // would reveal stars that are lost or counted twice.
        source->GetSceneObject().SetActive(false);
        Wait(5);
        EXPECT_EQ(Shown(), 30) << moment;
        // The next round flies from the same object.
        source->GetSceneObject().SetActive(true);
    }
    Fly(30);
    engine::DestroyNow(&source->GetSceneObject());
    // A step of no length runs a frame but leaves no time for flying.
    engine.Step(0);
    EXPECT_EQ(Shown(), 30);
}

}  // namespace
}  // namespace widgets
