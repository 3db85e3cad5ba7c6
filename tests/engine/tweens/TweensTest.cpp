/*
 * Tests the tween engine without a scene: single tweens first, then sequences of them. The fixture
 * owns a Tweens, a Box whose alpha is the usual value to change, and a log that callbacks and
 * logged errors both write to, so a single string shows what happened and in which order. Nothing
 * moves until Step is called, and step lengths are mostly fractions that floats hold exactly,
 * which allows comparing values with ==. Much of this is about callbacks that kill, restart or
 * destroy what is just being run.
 */
#include "engine/tweens/Tweens.h"

#include <gtest/gtest.h>

#include <cmath>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "Allocations.h"
#include "engine/core/Log.h"

namespace engine {
namespace {

// Shows that a type with a sum, a difference and a product with a number can be tweened.
struct Vector {
    float x = 0, y = 0;

    Vector operator+(Vector b) const { return {x + b.x, y + b.y}; }
    Vector operator-(Vector b) const { return {x - b.x, y - b.y}; }
    Vector operator*(float b) const { return {x * b, y * b}; }
    bool operator==(const Vector&) const = default;
};

// Derives from Object, which lets tweens and callbacks notice when it is destroyed.
struct Box : Object {
    float GetAlpha() const { return alpha; }
    void SetAlpha(float value) { alpha = value; }

    float alpha = 0;
    Vector scale{1, 1};
};

struct TweensTest : testing::Test {
    TweensTest() {
        // The former sink is kept and put back by the destructor, so that later tests don't log
        // into a fixture that is gone.
        before = SetLogSink(
            [this](LogLevel, std::string_view text) { log += "error(" + std::string(text) + ") "; });
    }
    ~TweensTest() override { SetLogSink(std::move(before)); }

    // Linear instead of the default ease, so expected values can be worked out in the head.
    ValueTween<float> Fade(Box& box, float end, float duration) {
        const auto tween = tweens.To(&box, &Box::GetAlpha, &Box::SetAlpha, end, duration);
        tween.SetEase(Ease::Linear);
        return tween;
    }
    ValueTween<float> Fade(float end, float duration) { return Fade(box, end, duration); }
    Tween::Callback Log(const std::string& text) {
        return [this, text] { log += text + ' '; };
    }
    // Passes the same time as scaled and as unscaled.
    void Step(float seconds) { tweens.Step(seconds, seconds); }
    // Collects the alpha of the box after each step.
    std::vector<float> Run(int steps, float seconds) {
        std::vector<float> values;
        for (int i = 0; i < steps; ++i) {
            Step(seconds);
            values.push_back(box.alpha);
        }
        return values;
    }

    // Declared before the tweens and so destroyed after them, as their callbacks write to it.
    std::string log;
    Tweens tweens;
    Box box;
    LogSink before;
};

using Values = std::vector<float>;

TEST_F(TweensTest, RunsAfterItsDelayAndCompletesOnce) {
    const Tween tween = Fade(10, 1).SetDelay(0.5f).OnComplete(&box, Log("complete"));
    // The first two steps use up the delay of 0.5, then each adds a quarter of 10.
    EXPECT_EQ(Run(6, 0.25f), Values({0, 0, 2.5f, 5, 7.5f, 10}));
    EXPECT_FALSE(tween.IsActive());
    Step(1);
    EXPECT_EQ(log, "complete ");
}

TEST_F(TweensTest, ReadsItsStartWhenItFirstRuns) {
    Fade(10, 1).SetDelay(0.5f);
    Step(0.25f);
    box.alpha = 4;
    // The start is read when the delay is over, so the 4 set meanwhile counts: the tween covers 6
    // in a second, 1.5 in each quarter.
    EXPECT_EQ(Run(3, 0.25f), Values({4, 5.5f, 7}));
}

TEST_F(TweensTest, StartsAndEndsRelatively) {
    struct Case {
        const char* name;
        std::function<void(const ValueTween<float>&)> set;
        // The alpha before a step, after half of the time and at the end. From sets its start
        // immediately; when relative, it adds to the present 4, giving 6. Relative moves the end
        // instead, to 4 + 10 = 14.
        float atOnce, half, end;
    };
    const Case cases[] = {
        {"from", [](auto& tween) { tween.From(2); }, 2, 6, 10},
        {"from relative", [](auto& tween) { tween.From(2, true); }, 6, 8, 10},
        {"relative", [](auto& tween) { tween.Relative(); }, 4, 9, 14},
        {"neither", [](auto&) {}, 4, 7, 10},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        box.alpha = 4;
        // The handle is dropped at once; the tween lives on in the engine.
        c.set(Fade(10, 1));
        EXPECT_EQ(box.alpha, c.atOnce);
        EXPECT_EQ(Run(2, 0.5f), Values({c.half, c.end}));
    }
}

TEST_F(TweensTest, Loops) {
    struct Case {
        int count;
        LoopType type;
        // A step that lands on the border between two loops shows the start of the next one, so
        // Restart gives 0 after half a second and not 10. The last loop ends on its end value. A
        // count of 0 runs once.
        Values values;  // every 0.25 s
        std::string log;
    };
    const Case cases[] = {
        {0, LoopType::Restart, {5, 10, 10, 10}, "step complete "},
        {2, LoopType::Restart, {5, 0, 5, 10}, "step step complete "},
        {2, LoopType::BackAndForth, {5, 10, 5, 0}, "step step complete "},
        {2, LoopType::Incremental, {5, 10, 15, 20}, "step step complete "},
        {-1, LoopType::Incremental, {5, 10, 15, 20}, "step step "},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(static_cast<int>(&c - cases));
        log.clear();
        box.alpha = 0;
        const Tween tween = Fade(10, 0.5f)
                                .SetLoops(c.count, c.type)
                                .OnStepComplete(&box, Log("step"))
                                .OnComplete(&box, Log("complete"));
        EXPECT_EQ(Run(4, 0.25f), c.values);
        EXPECT_EQ(log, c.log);
        // The endless tween would otherwise go on.
        tween.Kill();
    }
}

TEST_F(TweensTest, AnEndlessTweenIsOnlyKilled) {
    const Tween tween = Fade(10, 1).SetLoops(-1).OnComplete(&box, Log("complete")).OnKill(&box, Log("kill"));
    Step(0.5f);
    // Without an end there is nothing to complete, so this has no effect, and neither has the
    // request to complete in Kill below: the alpha stays at 5.
    tween.Complete();
    EXPECT_TRUE(tween.IsPlaying());
    tween.Kill(true);
    EXPECT_FALSE(tween.IsActive());
    EXPECT_EQ(box.alpha, 5);
    EXPECT_EQ(log, "kill ");
    EXPECT_TRUE(std::isinf(Fade(1, 0).SetLoops(-1).GetDuration()));
    Step(1);  // does not hang though a loop has no length
}

TEST_F(TweensTest, CallsBackInOrder) {
    Tween tween = Fade(10, 1).SetDelay(1);
    tween.OnStart(&box, Log("start")).OnPlay(&box, Log("play")).OnPause(&box, Log("pause"));
    tween.OnUpdate(&box, Log("update")).OnStepComplete(&box, Log("step"));
    // When a tween completes it has its end value and is still active, so the callback may use its
    // handle.
    tween.OnComplete(&box, [&] { log += tween.IsActive() && box.alpha == 10 ? "complete " : "wrong "; });
    // By the time of this callback the handle is already inactive.
    tween.OnKill(&box, [&] { log += tween.IsActive() ? "wrong " : "kill "; });
    Step(0.5f);
    EXPECT_EQ(log, "");
    // Ends the delay and runs half of the tween, which gives start, play and update in one step.
    Step(1);
    tween.Pause();
    Step(1);
    EXPECT_FALSE(tween.IsPlaying());
    tween.Play();
    Step(0.5f);
    // The step taken during the pause leaves no trace, and start isn't repeated when the tween
    // plays again.
    EXPECT_EQ(log, "start play update pause play update step complete kill ");
}

TEST_F(TweensTest, CompletesDuringItsDelay) {
    Fade(10, 1).SetDelay(1).OnComplete(&box, Log("complete")).Complete();
    EXPECT_EQ(box.alpha, 10);
    EXPECT_EQ(log, "complete ");
}

TEST_F(TweensTest, GoesToATimeAndRestarts) {
    box.alpha = 2;
    const Tween tween = Fade(10, 1).SetDelay(0.5f).SetAutoKill(false).OnComplete(&box, Log("complete"));
    // The time counts from the end of the delay: half a second in is 2 + 8 / 2 = 6.
    tween.Goto(0.5f);
    EXPECT_EQ(box.alpha, 6);
    EXPECT_EQ(tween.GetElapsed(), 0.5f);
    tween.Goto(0.25f);
    EXPECT_EQ(box.alpha, 4);
    tween.Goto(3);
    EXPECT_EQ(log, "complete ") << "Goto() past the end completes the tween immediately";
    // Without the automatic kill a completed tween stays active, though not playing, and can be
    // restarted.
    EXPECT_TRUE(tween.IsActive());
    EXPECT_FALSE(tween.IsPlaying());

    tween.Restart();
    EXPECT_EQ(box.alpha, 2);
    // Restarting brings back the delay too, so the first half second changes nothing.
    EXPECT_EQ(Run(3, 0.5f), Values({2, 6, 10}));
    EXPECT_EQ(log, "complete complete ");
}

TEST_F(TweensTest, TakesScaledOrUnscaledTime) {
    Box other;
    Fade(10, 1);
    Fade(other, 10, 1).SetUnscaledTime();
    tweens.Call(0.5f, &box, Log("unscaled"), true);
    tweens.Call(0.5f, &box, Log("scaled"));
    // A quarter second of scaled time and half a second of unscaled time: only the unscaled call
    // is due.
    tweens.Step(0.25f, 0.5f);
    EXPECT_EQ(box.alpha, 2.5f);
    EXPECT_EQ(other.alpha, 5);
    EXPECT_EQ(log, "unscaled ");
}

TEST_F(TweensTest, OneMadeInAStepStartsInTheNext) {
    Fade(1, 0.5f).OnComplete(&box, [this] { Fade(2, 1); });
    // The second tween is made in the step that ends the first, and none of that step's time goes
    // to it. It starts from 1 and needs two more steps to reach 2.
    EXPECT_EQ(Run(3, 0.5f), Values({1, 1.5f, 2}));
}

TEST_F(TweensTest, EndsSilentlyWithItsObject) {
    auto doomed = std::make_unique<Box>();
    // The callback has no owner that could die, so it is the end of the tween's own object that
    // keeps it from being called.
    const Tween own = Fade(*doomed, 1, 1).OnComplete(nullptr, Log("complete"));
    // Changes the box, which lives on, but SetTarget ties it to the doomed object, with which it
    // ends.
    const Tween targeted = Fade(1, 1).SetTarget(doomed.get());
    // Only the owner of the callback dies here, so the callback is dropped while the tween runs on
    // and brings the alpha to 1.
    Fade(1, 1).OnUpdate(doomed.get(), Log("of a dead owner"));
    const Tween call = tweens.Call(1, doomed.get(), Log("call"));
    doomed.reset();
    own.Complete();
    Step(1);
    EXPECT_FALSE(own.IsActive() || targeted.IsActive() || call.IsActive());
    EXPECT_EQ(box.alpha, 1);
    EXPECT_EQ(log, "");
}

TEST_F(TweensTest, ItsObjectMayDieInACallback) {
    using Add = Tween (Tween::*)(const Object*, Tween::Callback) const;
    for (const Add moment : {&Tween::OnStart, &Tween::OnUpdate, &Tween::OnStepComplete}) {
        auto doomed = std::make_unique<Box>();
        const Tween tween = Fade(*doomed, 1, 1).OnComplete(nullptr, Log("complete"));
        (tween.*moment)(nullptr, [&] { doomed.reset(); });
        // One step covers the whole duration, so each of the three moments comes while the same
        // step still has work to do for the tween. It must not touch the destroyed object
        // afterwards, nor complete.
        Step(1);
        Step(1);
        EXPECT_FALSE(tween.IsActive());
    }
    EXPECT_EQ(log, "");
}

TEST_F(TweensTest, KillsAllOfATarget) {
    Box other, tag;
    const Tween kept = Fade(other, 1, 1);
    Fade(10, 1).OnComplete(&box, Log("own"));
    // SetTarget replaces the box that the tween changes as its target, so it is found by the tag
    // only.
    Fade(other, 5, 1).SetTarget(&tag);
    tweens.KillTarget(&box, true);
    tweens.KillTarget(&tag);
    EXPECT_EQ(box.alpha, 10);
    // Killed without completing, and no step was made, so the value never moved.
    EXPECT_EQ(other.alpha, 0);
    EXPECT_TRUE(kept.IsActive());
    EXPECT_EQ(log, "own ");
}

TEST_F(TweensTest, MayBeDrivenFromItsOwnCallbacks) {
    using Command = void (*)(TweensTest&, const Tween&);
    struct Case {
        Command command;
        // A command that starts something new must run once only, or the callbacks would cause it
        // again without end.
        bool isRepeated;  // whether callbacks that the command causes run it again
    };
    const Case cases[] = {
        {[](TweensTest&, const Tween& tween) { tween.Kill(); }, true},
        {[](TweensTest&, const Tween& tween) { tween.Kill(true); }, true},
        {[](TweensTest&, const Tween& tween) { tween.Complete(); }, true},
        {[](TweensTest&, const Tween& tween) { tween.Goto(5); }, true},
        {[](TweensTest&, const Tween& tween) { tween.Restart(); }, false},
        {[](TweensTest& test, const Tween& tween) {
             tween.Kill();
             test.Fade(3, 1);
         },
         false},
    };
    using Add = Tween (Tween::*)(const Object*, Tween::Callback) const;
    const Add moments[] = {&Tween::OnStart,        &Tween::OnPlay,     &Tween::OnUpdate,
                           &Tween::OnStepComplete, &Tween::OnComplete, &Tween::OnKill};
    for (const auto& [command, isRepeated] : cases) {
        // Tries each command at each moment, from the nested tween as well as from the sequence
        // around it.
        for (const Add moment : moments) {
            const Sequence sequence = tweens.MakeSequence();
            const Tween nested = Fade(1, 0.5f);
            Tween whole = sequence.Append(nested).Append(Fade(0, 0.5f)).SetLoops(2);
            int calls = 0, completions = 0;
            const auto callback = [&, command = command, isRepeated = isRepeated] {
                if (++calls == 1 || isRepeated) command(*this, whole);
            };
            whole.OnComplete(nullptr, [&] { ++completions; });
            (nested.*moment)(nullptr, callback);
            (whole.*moment)(nullptr, callback);
            // 4.8 seconds, enough for the sequence of two loops of one second to run and, after a
            // restart, to run again.
            for (int i = 0; i < 12; ++i) Step(0.4f);
            EXPECT_FALSE(whole.IsActive());
            EXPECT_GE(calls, 1);
            // Only a command that isn't repeated, such as Restart, may lead to a second
            // completion.
            EXPECT_LE(completions, isRepeated ? 1 : 2);
        }
    }
}

TEST_F(TweensTest, LogsWhatCallbacksThrowAndGoesOn) {
    Fade(1, 1).OnUpdate(&box, [] { throw std::runtime_error("no"); }).OnComplete(&box, Log("complete"));
    Step(0.5f);
    Step(0.5f);
    // Two steps leave one error in the log, and the tween goes on to complete.
    EXPECT_EQ(log, "error(no) complete ");
}

TEST_F(TweensTest, PunchesAndComesBack) {
    const auto punch = [&](int vibrato, float elasticity) {
        return tweens.Punch(
            &box, &Box::scale, [](Box& b, Vector v) { b.scale = v; }, {0.5f, 0}, 1, vibrato, elasticity);
    };
    punch(1, 0.5f);
    Step(0.5f);  // halfway, when the value has swung below its start
    // The expected value is 1 - 0.125 = 0.875.
    EXPECT_NEAR(box.scale.x, 1 - 0.5f * 0.5f * 0.5f, 1e-5);
    EXPECT_EQ(box.scale.y, 1);
    Step(0.5f);
    // Compared exactly: the value must return to its start without a remainder.
    EXPECT_EQ(box.scale, Vector(1, 1));
}

TEST_F(TweensTest, TellsPlainValuesByTheDefaultEase) {
    std::vector<float> told;
    tweens.Value(nullptr, 0.0f, 1, 1, [&](float value) { told.push_back(value); });
    Step(0.5f);
    Step(0.5f);
    // The default ease is quadratic and slows toward the end: halfway it gives 1 - 0.5 * 0.5 =
    // 0.75.
    EXPECT_EQ(told, Values({0.75f, 1}));
}

TEST_F(TweensTest, AStepThatOnlyAdvancesTakesNoMemory) {
    Fade(1, 100).OnUpdate(&box, [] {}).SetEase(Curve::MakeEaseInOut());
    tweens.Punch(
        &box, &Box::scale, [](Box& b, Vector v) { b.scale = v; }, {1, 1}, 100);
    tweens.MakeSequence().Append(Fade(1, 0.1f)).AppendCallback(&box, [] {}).SetLoops(-1);
    // Counted after the tweens are made, since making them may take memory.
    const auto before = Allocations::Now().count;
    // Three seconds in all: the long tweens only advance, while the sequence of 0.1 seconds begins
    // about thirty new loops and runs its callback in them.
    for (int i = 0; i < 100; ++i) Step(0.03f);
    EXPECT_EQ(Allocations::Now().count, before);
}

TEST_F(TweensTest, WhatATweenHoldsMayGiveCommandsAsItEnds) {
    struct Killer {
        Tweens& tweens;
        const Object& target;
        // Runs when the callback that holds it is destroyed, thus while the engine is dropping a
        // tween, and asks it to kill others in that moment.
        ~Killer() { tweens.KillTarget(&target); }
    };
    Tweens ending;
    for (int i = 0; i < 3; ++i) {
        // The shared pointer lets copies of the callback hold one Killer, whose destructor runs
        // once, with the last copy.
        const auto killer = std::shared_ptr<Killer>(new Killer{ending, box});
        ending.Call(static_cast<float>(i), &box, [killer] {});
    }
    // The call with no delay ends in this step, and its Killer goes for the remaining ones while
    // the step is under way.
    ending.Step(0.5f, 0.5f);
    // Still waiting when the test ends, so its Killer gives its command to an engine that is being
    // destroyed.
    ending.Call(1, &box, [killer = std::shared_ptr<Killer>(new Killer{ending, box})] {});
    ending.Call(1, &box, Log("call"));
}

TEST_F(TweensTest, AHandleOutlivesEverything) {
    Tween tween;
    // A handle without a tween accepts commands and does nothing.
    tween.SetDelay(1).Complete();
    {
        Tweens shortLived;
        tween = shortLived.Call(1, nullptr, Log("call"));
        EXPECT_TRUE(tween.IsActive());
    }
    // The engine is gone, and the handle must know that instead of reaching into it. The duration
    // of a tween that no longer exists is 0.
    tween.Kill(true);
    EXPECT_EQ(tween.GetDuration(), 0);
    EXPECT_EQ(log, "");
}

// ---- Sequences.

TEST_F(TweensTest, ASequenceCompletesWithEverythingInIt) {
    Box b, c;
    const Tween sequence = tweens.MakeSequence()
                               .Append(Fade(10, 1).OnComplete(&box, Log("a")))
                               .Join(Fade(b, 10, 0.5f).OnComplete(&box, Log("b")))
                               .Append(Fade(c, 10, 1).OnComplete(&box, Log("c")))
                               .InsertCallback(0.7f, &box, Log("inserted"))
                               .OnComplete(&box, Log("all"));
    // Join starts b together with a, so it adds no length: a takes the first second, c the second
    // one.
    EXPECT_EQ(sequence.GetDuration(), 2);
    Step(0.2f);
    EXPECT_FLOAT_EQ(box.alpha, 2);
    EXPECT_FLOAT_EQ(b.alpha, 4);
    sequence.Complete();
    EXPECT_EQ(Values({box.alpha, b.alpha, c.alpha}), Values({10, 10, 10}));
    // Completing runs through what is left in order of time: b ends at 0.5, the inserted call is
    // at 0.7, a ends at 1 and c at 2.
    EXPECT_EQ(log, "b inserted a c all ");
}

TEST_F(TweensTest, ASequenceCountsDelaysLoopsAndIntervals) {
    const Tween sequence = tweens.MakeSequence()
                               .AppendInterval(0.5f)
                               .Append(Fade(4, 0.5f).SetDelay(0.5f).SetLoops(2, LoopType::BackAndForth))
                               .Append(Fade(8, 0.5f))
                               .SetDelay(0.25f);
    // 0.5 of interval, 0.5 of delay, two loops of 0.5 and the last 0.5 make 2.5. The sequence's
    // own delay is not included.
    EXPECT_EQ(sequence.GetDuration(), 2.5f);
    Step(0.25f);
    // Starts after the sequence's delay: a second of interval and inner delay, then up to 4 and
    // back to 0, then to 8.
    EXPECT_EQ(Run(10, 0.25f), Values({0, 0, 0, 0, 2, 4, 2, 0, 4, 8}));
    EXPECT_FALSE(sequence.IsActive());
}

TEST_F(TweensTest, ASequenceLoops) {
    struct Case {
        LoopType type;
        Values values;
        std::string log;
    };
    const Case cases[] = {
        {LoopType::Restart, {2, 4, 6, 0, 2, 4, 6, 0, 2, 4, 6, 8}, "call call call "},
        {LoopType::BackAndForth, {2, 4, 6, 8, 6, 4, 2, 0, 2, 4, 6, 8}, "call call "},
    };
    for (const Case& c : cases) {
        log.clear();
        box.alpha = 0;
        tweens.MakeSequence()
            .AppendCallback(&box, Log("call"))
            .Append(Fade(4, 0.5f))
            .Append(Fade(8, 0.5f))
            .SetLoops(3, c.type);
        EXPECT_EQ(Run(12, 0.25f), c.values);
        EXPECT_EQ(log, c.log);
    }
}

TEST_F(TweensTest, AnIncrementalSequenceGoesOnFromItsEnd) {
    const Sequence inner = tweens.MakeSequence().Append(Fade(-90, 0.5f).Relative());
    const Tween hand =
        tweens.MakeSequence().Append(inner).AppendInterval(0.5f).SetLoops(-1, LoopType::Incremental);
    // Each loop turns by -90 in its first half and rests in the second. The next one goes on from
    // there, also for a tween inside an inner sequence.
    EXPECT_EQ(Run(6, 0.5f), Values({-90, -90, -180, -180, -270, -270}));
    hand.Restart();
    // Restarting takes back what all the loops have added.
    EXPECT_EQ(box.alpha, 0);
    Step(0.25f);
    EXPECT_EQ(box.alpha, -45);
    hand.Kill();

    box.alpha = 0;
    const Tween steps = tweens.MakeSequence()
                            .Append(Fade(4, 0.5f).Relative())
                            .Append(Fade(-1, 0.5f).Relative())
                            .SetLoops(3, LoopType::Incremental);
    // A loop adds 4 and takes 1 away, so each starts 3 higher than the one before.
    EXPECT_EQ(Run(5, 0.5f), Values({4, 3, 7, 6, 10}));
    steps.Goto(1.25f);
    // 1.25 seconds is a quarter second into the second loop: 3 from the first and half of 4.
    EXPECT_EQ(box.alpha, 5);
    steps.Complete();
    EXPECT_EQ(box.alpha, 9);
}

TEST_F(TweensTest, ASequenceIsEasedAsAWholeAndCallsOnceALoop) {
    // The sequence runs to its end, back to the middle and to its end again.
    const Curve wave{{{0, 0, 3, 3}, {1 / 3.0f, 1, 0, 0}, {2 / 3.0f, 0.5f, 0, 0}, {1, 1, 0, 0}}};
    tweens.MakeSequence().Append(Fade(8, 1)).InsertCallback(0.75f, &box, Log("call")).SetEase(wave);
    const Values values = Run(6, 1 / 6.0f);
    // A sixth of a second per step puts the second value at the first peak of the wave and the
    // fourth at its dip to one half.
    EXPECT_NEAR(values[1], 8, 1e-3);
    EXPECT_NEAR(values[3], 4, 1e-3);
    EXPECT_EQ(values[5], 8);
    // The eased time passes 0.75 three times, up, down and up again, but the call is made once.
    EXPECT_EQ(log, "call ");
}

TEST_F(TweensTest, ADeadObjectDropsOutOfASequence) {
    auto doomed = std::make_unique<Box>();
    const Tween sequence = tweens.MakeSequence()
                               .Append(Fade(*doomed, 1, 1).OnComplete(nullptr, Log("dead")))
                               .AppendCallback(&box, Log("call"))
                               .AppendCallback(doomed.get(), Log("dead"))
                               .Append(Fade(1, 1));
    Step(0.5f);
    doomed.reset();
    Step(1);
    // The dead object's second still counts: at 1.5 seconds the last tween, which starts at 1, is
    // halfway.
    EXPECT_EQ(box.alpha, 0.5f);
    Step(0.5f);
    EXPECT_FALSE(sequence.IsActive());
    EXPECT_EQ(log, "call ");
}

TEST_F(TweensTest, ANestedTweenTakesNoCommands) {
    const Tween nested = Fade(10, 1);
    const Sequence sequence = tweens.MakeSequence().Append(nested);
    nested.Complete();
    nested.Pause();
    nested.Kill();
    nested.SetDelay(5);
    Step(0.5f);
    // The sequence alone drives what was added to it, so the commands above changed nothing, and
    // they leave no error either.
    EXPECT_EQ(box.alpha, 5);
    EXPECT_EQ(log, "");
    // A tween that is already in a sequence, the sequence itself and an empty handle can't be
    // appended; each attempt is logged.
    for (const Tween& wrong : {nested, Tween(sequence), Tween()}) {
        log.clear();
        sequence.Append(wrong);
        EXPECT_NE(log, "");
    }
    sequence.Kill();
    // Tweens in a sequence end with it.
    EXPECT_FALSE(nested.IsActive());
}

}  // namespace
}  // namespace engine
