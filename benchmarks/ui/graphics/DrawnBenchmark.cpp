/*
 * Times how long a scene's canvases take to rebuild their meshes: it loads the scene once, then in
 * each iteration marks the graphics below each canvas and runs the canvas updates, so finding and
 * marking them counts as well.
 */
#include <Paths.h>
#include <benchmark/benchmark.h>

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/canvas/CanvasUpdates.h"
#include "engine/canvas/Graphic.h"
#include "engine/resources/Resources.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Scene.h"

namespace ui {
namespace {

// Rebuilds the meshes of all frames, bars and overlays in the gallery's scene "drawn".
void RebuildDrawnMeshes(benchmark::State& state) {
    engine::Engine engine;
    engine.SetScreen({.width = 1080, .height = 1920});
    engine.resources.AddFolder(paths::Art());
    engine.resources.AddFolder(paths::Templates());
    engine.resources.Add("Scenes/Drawn", [] { return base::ReadFile(paths::Scenes("/drawn.json")); });
    if (!engine.scenes.Load("Drawn")) return state.SkipWithError("There is no scene");
    engine.Step(0.016f);
    size_t count = 0;
    for (auto _ : state) {
        // Starts again in each iteration, so that the counter gives the meshes of one pass: 40
        // graphics report 40, however many iterations run.
        count = 0;
        for (auto* canvas : engine.components.Find<engine::Canvas>())
            for (auto* graphic : canvas->GetSceneObject().FindComponentsBelow<engine::Graphic>()) {
                graphic->MarkVertices();
                ++count;
            }
        engine.canvasUpdates.Run();
    }
    state.counters["meshes"] = static_cast<double>(count);
}
BENCHMARK(RebuildDrawnMeshes)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ui
