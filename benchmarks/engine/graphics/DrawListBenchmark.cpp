/*
 * Measures how long it takes to collect and draw a thousand items through a DrawList. The meshes,
 * materials and camera are made once, and the list is cleared and filled again in each frame. The
 * list gets the addresses of the meshes and materials, so these have to live until it has been
 * drawn.
 */
#include <benchmark/benchmark.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/ImageMesh.h"

namespace engine {
namespace {

// A full screen of 500 rows, each a panel with a text on it, without the graphics driver. With the argument 1
// everything moves in each frame.
void DrawRows(benchmark::State& state) {
    GraphicsDevice device(1000, 1000);
    CameraView view;
    view.isOrthographic = true;
    view.orthographicSize = 500;
    view.position = {500, 500, -10};
    view.pictureSize = {1000, 1000};
    Material panel(Shader::GetBuiltIn("UI"));
    Material text(Shader::GetBuiltIn("Text"));
    Mesh quad;
    Mesh letters;
    BuildSimpleImage(quad, {.rect = {0, 0, 90, 18}});
    // Ten letters, at x = 0, 8, ... 72, each 7 wide and 14 high.
    for (float x = 0; x < 80; x += 8) AddQuad(letters, {x, 2}, {x + 7, 16}, {}, {0, 0}, {1, 1});

    DrawList list;
    float shift = 0;
    for (auto _ : state) {
        // With the argument 1 the shift alternates between 1 and 0, so no matrix equals that of
        // the frame before.
        shift = state.range(0) ? 1 - shift : 0;
        device.BeginFrame();
        list.Clear();
        for (int i = 0; i < 500; ++i) {
            // Row 37 lands at x = 7 * 100 = 700 and y = 3 * 20 = 60.
            const glm::vec3 place(static_cast<float>(i % 10) * 100 + shift, static_cast<float>(i / 10) * 20,
                                  0);
            const glm::mat4 matrix = glm::translate(glm::mat4(1), place);
            list.Add({.mesh = &quad, .material = &panel, .matrix = matrix});
            list.Add({.mesh = &letters, .material = &text, .matrix = matrix});
        }
        list.Draw(device, view);
        device.EndFrame();
    }
    state.counters["calls"] = device.GetStatistics().drawCalls;
}
BENCHMARK(DrawRows)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
