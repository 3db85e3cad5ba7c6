/*
 * Measures the stepping of many parallel tweens, the stepping of a long sequence and the making of
 * a single tween. All of them move the alpha of a plain object through a getter and a setter.
 */
#include "engine/tweens/Tweens.h"

#include <benchmark/benchmark.h>

#include <vector>

namespace engine {
namespace {

struct Box : Object {
    float alpha = 0;
};

void SetAlpha(Box& box, float value) { box.alpha = value; }

// A frame in which a thousand tweens run and none ends.
void StepThousandTweens(benchmark::State& state) {
    Tweens tweens;
    std::vector<Box> boxes(1000);
    // Endless loops keep the number of running tweens at a thousand, however many iterations are
    // run.
    for (Box& box : boxes) tweens.To(&box, &Box::alpha, SetAlpha, 1, 1).SetLoops(-1, LoopType::BackAndForth);
    for (auto _ : state) tweens.Step(0.016f, 0.016f);
}
BENCHMARK(StepThousandTweens)->Unit(benchmark::kMicrosecond);

void StepSequenceOfHundred(benchmark::State& state) {
    Tweens tweens;
    Box box;
    const Sequence sequence = tweens.MakeSequence();
    // From(0) gives each tween a way to go, as the one before it leaves alpha at 1. A pass takes
    // 100 * 0.1 = 10 seconds, or 625 steps.
    for (int i = 0; i < 100; ++i) sequence.Append(tweens.To(&box, &Box::alpha, SetAlpha, 1, 0.1f).From(0));
    sequence.SetLoops(-1);
    for (auto _ : state) tweens.Step(0.016f, 0.016f);
}
BENCHMARK(StepSequenceOfHundred)->Unit(benchmark::kMicrosecond);

void MakeAndFinish(benchmark::State& state) {
    Tweens tweens;
    Box box;
    for (auto _ : state) tweens.To(&box, &Box::alpha, SetAlpha, 1, 1).Complete();
}
BENCHMARK(MakeAndFinish);

}  // namespace
}  // namespace engine
