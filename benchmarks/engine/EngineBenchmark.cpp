/*
 * Times whole engine steps over large scenes and the copying of a loaded template. Two small
 * component types are the load: one only carries data, the other has an update of its own. Each
 * benchmark first constructs its own Engine and fills it before the loop, so that building the
 * scene isn't measured.
 */
#include <benchmark/benchmark.h>

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

struct Portrait : Component {
    glm::vec4 tint{1};
    Ref<SceneObject> frame;
    std::string text;

    ENGINE_CLASS(Portrait, (Component), (tint, frame, text))
};
ENGINE_TYPE(Portrait);

struct Blinker final : Component {
    // DoNotOptimize keeps the increment in the program although nobody reads the count.
    void OnUpdate() override { benchmark::DoNotOptimize(++frames); }
    int frames = 0;

    ENGINE_CLASS(Blinker, (Component))
};
ENGINE_TYPE(Blinker);

// 10,000 objects in groups of ten, with a transform and a picture each.
void IdleFrame(benchmark::State& state) {
    Engine engine;
    // The group itself is the tenth object, so 1,000 * (1 + 9) = 10,000.
    for (int i = 0; i < 1000; ++i) {
        auto& group = SceneObject::Create("group");
        for (int j = 0; j < 9; ++j) SceneObject::Create("object", &group).AddComponent<Portrait>();
        group.AddComponent<Portrait>();
    }
    for (auto _ : state) engine.Step(0.016f);
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

// 10,000 objects with two components each that have an update of their own.
void FrameOfUpdates(benchmark::State& state) {
    Engine engine;
    for (int i = 0; i < 10000; ++i) {
        auto& object = SceneObject::Create("object");
        object.AddComponent<Blinker>();
        object.AddComponent<Blinker>();
    }
    for (auto _ : state) engine.Step(0.016f);
}
BENCHMARK(FrameOfUpdates)->Unit(benchmark::kMicrosecond);

void CreateTemplateOf100(benchmark::State& state) {
    Engine engine;
    engine.resources.Add("Screen", [] {
        std::string children;
        // 99 children and the root make 100 objects. Each frame names the next item, and the last
        // one, (98 + 1) % 99 = 0, names the first, so the references form a ring among the
        // children.
        for (int i = 0; i < 99; ++i)
            children += fmt::format(
                "\"Item{}\": {{ \"Portrait\": {{ \"frame\": \"Item{}\", \"text\": \"SCREEN/ITEM\" }} }},", i,
                (i + 1) % 99);
        return fmt::format("{{ \"Portrait\": {{}}, \"children\": {{ {} }} }}", children);
    });
    const auto* source = engine.resources.Load<SceneObject>("Screen");
    for (auto _ : state) {
        SceneObject& copy = Instantiate(source);
        state.PauseTiming();
        // The copy goes while the clock is paused, so that copies don't pile up from one iteration
        // to the next.
        DestroyNow(&copy);
        engine.Step(0);
        state.ResumeTiming();
    }
}
BENCHMARK(CreateTemplateOf100)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
