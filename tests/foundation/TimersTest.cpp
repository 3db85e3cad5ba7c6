/*
 * Checks timers, random passes, restored routines and the frame counter by stepping an engine by
 * hand. Two of the tests set the time scale to 0 to show that real time is what counts.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Randomer.h"
#include "foundation/components/FPSCounter.h"
#include "foundation/time/RoutineRestore.h"
#include "foundation/time/SimpleTimer.h"

namespace foundation {
namespace {

TEST(TimersTest, ATimerGoesOnWhileTheGameStandsStill) {
    engine::Engine engine;
    SimpleTimer timer(3);
    timer.Start();  // a timer that is started at time 0 counts as stopped
    engine.time.scale = 0;
    // Five seconds go by, more than the timer's three, yet a stopped timer never times out.
    for (int i = 0; i < 10; ++i) engine.Step(0.5f);
    EXPECT_FALSE(timer.IsTimeout());
    timer.Start();
    // Six steps make exactly 3 s, which isn't past the limit yet; the next 0.1 s is.
    for (int i = 0; i < 6; ++i) engine.Step(0.5f);
    EXPECT_FALSE(timer.IsTimeout());
    engine.Step(0.1f);
    EXPECT_TRUE(timer.IsTimeout());
    timer.Stop();
    EXPECT_FALSE(timer.IsTimeout());
}

TEST(TimersTest, NoNumberComesTwiceInAPass) {
    Randomer five(5);
    for (int pass = 0; pass < 20; ++pass) {
        std::set<int> numbers;
        for (int i = 0; i < 5; ++i) numbers.insert(five.GetRandomValue());
        EXPECT_EQ(numbers.size(), 5u);
        EXPECT_TRUE(five.IsEmpty());
    }
    Randomer two(2);
    std::string order;
    for (int i = 0; i < 8; ++i) order += std::to_string(two.GetRandomValue());
    // The passes are 10, 01, 10 and 01. A number may repeat across the border of two passes, but
    // not within one.
    EXPECT_EQ(order, "10011001");
    EXPECT_THROW(Randomer(0).GetRandomValue(), std::logic_error);
}

TEST(TimersTest, ARoutineGoesOnWhenItsObjectComesBack) {
    engine::Engine engine;
    auto& restore = engine::SceneObject::Create("Object").AddComponent<RoutineRestore>();
    int steps = 0;
    restore.StartRoutineEx([&]() -> engine::Routine {
        // The count lives outside the routine, so going on from 2 still ends at 5, and the spare
        // steps add nothing.
        for (; steps < 5; ++steps) co_await engine::NextFrame();
    });
    engine.Step(0.1f);
    engine.Step(0.1f);
    EXPECT_EQ(steps, 2);
    restore.GetSceneObject().SetActive(false);
    engine.Step(0.1f);
    EXPECT_EQ(steps, 2);
    restore.GetSceneObject().SetActive(true);
    for (int i = 0; i < 9; ++i) engine.Step(0.1f);
    EXPECT_EQ(steps, 5);
}

TEST(TimersTest, TheFrameRateIsCountedInRealTime) {
    engine::Engine engine;
    engine.time.scale = 0;
    auto& counter = engine::SceneObject::Create("Counter").AddComponent<FPSCounter>();
    // The 26 frames take 0.52 s, which makes 50 a second. Frames of 0.03 s and 0.01 s give the
    // extremes, 33.3 and 100.
    for (int i = 0; i < 13; ++i) {
        engine.Step(0.01f);
        engine.Step(0.03f);
    }
    EXPECT_NEAR(counter.MinFrameRate, 33.3f, 0.1f);
    EXPECT_NEAR(counter.MaxFrameRate, 100, 0.1f);
    EXPECT_NEAR(counter.FrameRate, 50, 1);
    EXPECT_NEAR(counter.FrameRateFlutuation, 33.3f, 0.1f);
}

}  // namespace
}  // namespace foundation
