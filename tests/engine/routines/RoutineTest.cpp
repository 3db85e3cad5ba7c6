/*
 * Checks how routines, which are coroutines started for an owner, wait, stop, fail and end. The
 * tests start them with StartRoutine, move time on with Step and compare the string log, to which
 * the routines add marks on their way. A missing, repeated or misplaced mark shows a routine that
 * ran too far, twice or out of turn. Count is the usual subject: it adds a number before each wait
 * and a dot at its end.
 */
#include "engine/routines/Routine.h"

#include <gtest/gtest.h>

#include "engine/Probe.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"

namespace engine {
namespace {

struct RoutineTest : testing::Test {
    // Declared first, since the object and the component below are created in it.
    Engine engine;
    SceneObject& object = SceneObject::Create("object");
    Probe& owner = object.AddComponent<Probe>();
    std::string log;

    Routine Count(int frames) {
        for (int i = 0; i < frames; ++i) {
            log += std::to_string(i);
            co_await NextFrame();
        }
        log += '.';
    }
    void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) engine.Step(0.1f);
    }
};

TEST_F(RoutineTest, RunsAtOnceToItsFirstWait) {
    const Routine routine = StartRoutine(owner, Count(2));
    EXPECT_EQ(log, "0");
    EXPECT_TRUE(routine.IsRunning());
    Step();
    EXPECT_EQ(log, "01");
    // The first of these frames adds the dot. The other two show that a finished routine isn't
    // resumed.
    Step(3);
    EXPECT_EQ(log, "01.");
    EXPECT_TRUE(routine.IsFinished());
}

TEST_F(RoutineTest, WaitsForTimeFramesAndConditions) {
    struct Case {
        const char* name;
        Wait wait;
        int frames;
    };
    bool isReady = false;
    // A frame of 0.1 real seconds counts as 0.2 scaled ones. Seconds(0.35) is thus over after two
    // frames and RealSeconds(0.35) after four, while Seconds(0) still costs one.
    const Case cases[] = {
        {"next frame", NextFrame(), 1},       {"no seconds", Seconds(0), 1},
        {"scaled seconds", Seconds(0.35), 2}, {"real seconds", RealSeconds(0.35), 4},
        {"end of frame", EndOfFrame(), 1},    {"condition", Until([&] { return isReady; }), 3},
    };
    engine.time.scale = 2;
    for (const auto& [name, wait, frames] : cases) {
        isReady = false;
        // A coroutine lambda reads its captures from the closure, not from its own frame, so the
        // closure has to live as long as the routine.
        const Routine routine = StartRoutine(owner, [wait = wait]() -> Routine { co_await wait; });
        for (int i = 1; i <= frames; ++i) {
            EXPECT_FALSE(routine.IsFinished()) << name;
            isReady = i == 3;
            Step();
        }
        EXPECT_TRUE(routine.IsFinished()) << name;
    }
}

TEST_F(RoutineTest, EndsWithTheObjectsActivityButNotWithTheComponents) {
    StartRoutine(owner, Count(5));
    owner.SetEnabled(false);
    Step();
    EXPECT_EQ(log, "01");
    // Switching the object off ends the routine for good. The activation that follows doesn't
    // resume it, so no 2 is added.
    object.SetActive(false);
    object.SetActive(true);
    Step(2);
    EXPECT_EQ(log, "01");
}

TEST_F(RoutineTest, StopsWhatItWaitsForAndGoesOnWhereItWas) {
    const auto outer = [this]() -> Routine {
        co_await Count(2);
        log += "outer";
    };
    Routine routine = StartRoutine(owner, outer);
    // This also halts the Count that is waited for. The later start resumes both in place: one
    // frame adds 1, the next adds the dot and "outer".
    routine.Stop();
    Step(2);
    EXPECT_EQ(log, "0");
    StartRoutine(owner, routine);
    Step(2);
    EXPECT_EQ(log, "01.outer");

    log.clear();
    const Routine inner = StartRoutine(owner, Count(9));
    Routine waiting = StartRoutine(owner, [inner]() -> Routine { co_await inner; });
    // Stop reaches the awaited routine even though that one was started on its own.
    waiting.Stop();
    EXPECT_FALSE(inner.IsRunning());
    StartRoutine(owner, Count(9));
    engine.routines.StopAll(owner);
    Step();
    EXPECT_EQ(log, "00");
}

TEST_F(RoutineTest, SeveralMayWaitForOneThatWasStoppedAtTimes) {
    const auto wait = [this](Routine inner) -> Routine {
        co_await inner;
        log += "end";
    };
    // Both waiting routines share one run of Count, so its marks appear once, followed by two
    // ends.
    const Routine shared = Count(2);
    StartRoutine(owner, wait(shared));
    StartRoutine(owner, wait(shared));
    Step(4);
    EXPECT_EQ(log, "01.endend");

    log.clear();
    const auto outer = [this]() -> Routine { co_await Count(2); };
    Routine inner = StartRoutine(owner, outer);
    inner.Stop();
    Step();
    Routine waiting = StartRoutine(owner, wait(inner));
    waiting.Stop();
    Step();
    EXPECT_EQ(log, "0");
    StartRoutine(owner, waiting);
    Step(4);
    EXPECT_EQ(log, "01.end");
}

TEST_F(RoutineTest, PassesErrorsToTheWaitingOneAndLogsTheRest) {
    const ErrorLog errors;
    const auto failing = []() -> Routine {
        co_await NextFrame();
        throw std::runtime_error("failed");
    };
    StartRoutine(owner, [&]() -> Routine {
        try {
            co_await failing();
        } catch (const std::runtime_error& error) {
            log += error.what();
        }
    });
    // Nothing waits for this one, so its error goes to the log behind the names of its owner. The
    // Count started after it still runs.
    StartRoutine(owner, failing);
    StartRoutine(owner, Count(2));
    Step(2);
    EXPECT_EQ(log, "0failed1.");
    EXPECT_EQ(errors.errors, std::vector<std::string>{"object, Probe: failed"});
}

TEST_F(RoutineTest, MayDestroyItsOwnObject) {
    const auto ending = [this]() -> Routine {
        co_await NextFrame();
        DestroyNow(&object);
        // The routine runs on to its next wait after its object is destroyed, so the owner must
        // stay readable until then.
        log += owner.label + "after ";
        co_await NextFrame();
        log += "never";
    };
    const Routine kept = StartRoutine(owner, ending);
    Step(3);
    EXPECT_EQ(log, "after ");
    EXPECT_FALSE(kept.IsRunning());
}

TEST_F(RoutineTest, EndsWithAConditionThatFailsOrDestroysItsObject) {
    const ErrorLog errors;
    const Routine failing = StartRoutine(
        owner, []() -> Routine { co_await Until([]() -> bool { throw std::runtime_error("failed"); }); });
    const Routine ending = StartRoutine(owner, [this]() -> Routine {
        // The true returned here counts for nothing, as the owner is gone by then. The one logged
        // error comes from the other condition.
        co_await Until([this] {
            DestroyNow(&object);
            return true;
        });
        log += "never";
    });
    Step(2);
    EXPECT_FALSE(failing.IsRunning() || ending.IsRunning());
    EXPECT_EQ(errors.errors.size(), 1u);
    EXPECT_EQ(log, "");
}

TEST_F(RoutineTest, TheHostOutlivesScenes) {
    StartRoutine(engine.routines.GetHost(), Count(2));
    engine.scenes.Unload(engine.scenes.GetLast());
    Step(2);
    EXPECT_EQ(log, "01.");
}

}  // namespace
}  // namespace engine
