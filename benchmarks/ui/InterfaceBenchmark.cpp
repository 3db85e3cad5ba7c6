/*
 * Measures what the interface costs: opening dialogs, refreshing a pooled list of 100 views, and
 * running frames with waiting timers. Each benchmark builds its own engine and templates before
 * the timed loop, so that this setup isn't measured. Two of them also report how many objects the
 * loop left behind, which shows whether repeated work reuses them.
 */
#include <Paths.h>
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/Engine.h"
#include "engine/canvas/CanvasUpdates.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/ComponentLists.h"
#include "engine/sound/SoundIndex.h"
#include "ui/controls/UITimer.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/figures/BossThumbnail.h"
#include "ui/lists/ObjectPool.h"

namespace ui {
namespace {

size_t CountObjects(const engine::Engine& engine) {
    return engine.components.Find<engine::Transform>().size();
}

// Opens an empty dialog, so that only the stack is measured.
void OpenAndCloseADialog(benchmark::State& state) {
    engine::Engine engine;
    engine.resources.AddFolder(paths::Templates());
    auto& stack = engine::Instantiate(engine.resources.Load<UIControlStack>("Dialogs/Stack"));
    UIControlStack::ChangeActive(&stack, false);
    const auto run = [&] {
        stack.Create<BackscreenDialog>(DialogMode::Popup).Hide(false);
        engine.Step(0.016f);
    };
    // The first runs may create objects that later ones reuse. Ten runs before the count keep
    // those out of both the time and "objects more".
    for (int i = 0; i < 10; ++i) run();
    const size_t before = CountObjects(engine);
    for (auto _ : state) run();
    // Both counts become doubles before the subtraction, because size_t would wrap if there were
    // fewer objects: 12 - 15 has to give -3.
    state.counters["objects more"] = static_cast<double>(CountObjects(engine)) - static_cast<double>(before);
}
// The fixed number of iterations makes the counter comparable between runs: one object left per
// dialog shows up as 1000.
BENCHMARK(OpenAndCloseADialog)->Unit(benchmark::kMicrosecond)->Iterations(1000);

// Opens a complete dialog with its texts and its frame, until it can be drawn.
void OpenAQuestion(benchmark::State& state) {
    engine::Engine engine;
    engine.SetScreen({.width = 1080, .height = 1920});
    engine.resources.AddFolder(paths::Art());
    engine::AddSounds(engine.resources, paths::Art("/../sounds/index.json"));
    engine.resources.AddFolder(paths::Templates());
    auto& stack = engine::Instantiate(engine.resources.Load<UIControlStack>("Dialogs/Stack"));
    UIControlStack::ChangeActive(&stack, false);
    for (auto _ : state) {
        auto& question = stack.Create<UIConfirmationDialog>(DialogMode::Popup);
        question.Init("Shall this player leave the clan?", {}, {});
        engine.canvasUpdates.Run();
        // Closing the dialog and the frame after it aren't timed, but each iteration needs them,
        // or the open dialogs would pile up on the stack.
        state.PauseTiming();
        question.Hide(false);
        engine.Step(0.016f);
        state.ResumeTiming();
    }
}
BENCHMARK(OpenAQuestion)->Unit(benchmark::kMicrosecond)->Iterations(1000);

void RefreshAListOf100(benchmark::State& state) {
    engine::Engine engine;
    engine.resources.Add("View", [] {
        return R"({ "BossThumbnail": { "staticImage": "Picture", "skeletonContainer": "Body", "sprites": "Sprites" },
                    "children": { "Picture": { "Image": {} }, "Body": {} } })";
    });
    engine.resources.Add("Sprites",
                         [] { return R"({ "NamedSprites": { "sprites": [{ "id": "Boss" }] } })"; });
    auto& pool = engine::SceneObject::Create("List").AddComponent<ObjectPool>();
    const auto& view = *engine.resources.Load<BossThumbnail>("View");
    const std::vector<BossThumbnailModel> models(100, {"Boss", engine::white, true});
    // Fills the pool before the count, so that the loop measures a refresh with unchanged models.
    pool.Sync(view, models);
    const size_t before = CountObjects(engine);
    for (auto _ : state) pool.Sync(view, models);
    state.counters["objects more"] = static_cast<double>(CountObjects(engine)) - static_cast<double>(before);
}
BENCHMARK(RefreshAListOf100)->Unit(benchmark::kMicrosecond)->Iterations(1000);

// A frame in which no timer changes its text. The argument is the number of timers.
void FrameWithTimers(benchmark::State& state) {
    engine::Engine engine;
    engine.resources.Add("Timer", [] { return R"({ "UITimer": { "timerLabel": "." }, "Text": "" })"; });
    const auto* original = engine.resources.Load<UITimer>("Timer");
    for (int64_t i = 0; i < state.range(0); ++i)
        engine::Instantiate(original).SetTargetTime(foundation::Now() + std::chrono::hours(10));
    // The first frame after the timers are created isn't timed.
    engine.Step(0.016f);
    for (auto _ : state) engine.Step(0);
}
// The run without timers is the baseline. If it takes 5 µs and the one with 200 takes 25 µs, a
// timer costs 20 / 200 = 0.1 µs per frame.
BENCHMARK(FrameWithTimers)->Arg(0)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ui
