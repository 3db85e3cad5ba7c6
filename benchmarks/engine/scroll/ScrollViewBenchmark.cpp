/*
 * Measures a frame of a long list in a scroll view while it rests, scrolls or has one row changed.
 * The scene is built from layout groups, a size fitter and a mask, then stepped twice before the
 * measurement. A subclass of Image counts how often meshes are filled, which shows how much of the
 * list a frame really rebuilds. The time and the two counters belong together: a slower frame with
 * the same counts has its cause elsewhere.
 */
#include "engine/scroll/ScrollView.h"

#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Masks.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/layout/ContentSizeFitter.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/LinearLayoutGroup.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

// Counts the meshes that are filled.
class Picture : public Image {
public:
    // Shared by all pictures, so it has to be set back to zero after the scene is built.
    static inline int filled = 0;

protected:
    void FillMesh(Mesh& mesh) override {
        ++filled;
        Image::FillMesh(mesh);
    }

private:
    ENGINE_CLASS(Picture, (Image))
};
ENGINE_TYPE(Picture);

// The values are passed as benchmark arguments and compared with state.range(0).
enum Work { Still, Scrolled, RowChanged };

// A list of 1,000 rows, each a panel with two pictures in a row, without the graphics driver.
void ScrollRows(benchmark::State& state) {
    GraphicsDevice device(1080, 1920);
    Engine engine;
    engine.SetScreen({.width = 1080, .height = 1920});
    engine.renderer.SetDevice(&device);
    auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    auto& view = SceneObject::Create("View", &canvas.GetSceneObject()).AddComponent<ScrollView>();
    view.GetViewport().SetSizeDelta({1000, 1800});
    view.GetSceneObject().AddComponent<RectMask>();
    auto& list = SceneObject::Create("List", &view.GetSceneObject()).AddComponent<VerticalLayoutGroup>();
    list.GetSceneObject().AddComponent<ContentSizeFitter>().SetVerticalFit(FitMode::PreferredSize);
    list.SetExpand(0, true);
    list.GetRect().SetSize(0, 1000);
    view.SetContent(&list.GetRect());
    // After the loops this is the layout element of the second picture in the last row, the one
    // that RowChanged resizes.
    LayoutElement* icon = nullptr;
    for (int i = 0; i < 1000; ++i) {
        auto& row = SceneObject::Create("Row", &list.GetSceneObject()).AddComponent<Picture>();
        row.GetSceneObject().AddComponent<HorizontalLayoutGroup>();
        for (int j = 0; j < 2; ++j) {
            auto& picture = SceneObject::Create("Picture", &row.GetSceneObject()).AddComponent<Picture>();
            icon = &picture.GetSceneObject().AddComponent<LayoutElement>();
            icon->SetPreferredSize(0, 100);
            icon->SetPreferredSize(1, 100);
        }
    }
    // The first layout and the first filling of the meshes happen before the count starts.
    engine.Step(0.016f);
    engine.Step(0.016f);

    Picture::filled = 0;
    float size = 100;
    for (auto _ : state) {
        // Set again before each step, so that a slowdown in one frame doesn't carry over to the
        // next.
        if (state.range(0) == Scrolled) view.SetVelocity({0, 100});
        // The width alternates, 300 - 100 = 200 and then 300 - 200 = 100, so each frame brings a
        // real change.
        if (state.range(0) == RowChanged) icon->SetPreferredSize(0, size = 300 - size);
        device.BeginFrame();
        engine.Step(0.016f);
        device.EndFrame();
    }
    state.counters["meshes"] = benchmark::Counter(Picture::filled, benchmark::Counter::kAvgIterations);
    state.counters["calls"] = device.GetStatistics().drawCalls;
    // The renderer was given the address of a local device, so it is detached before that goes
    // away.
    engine.renderer.SetDevice(nullptr);
}
BENCHMARK(ScrollRows)->Arg(Still)->Arg(Scrolled)->Arg(RowChanged)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
