#pragma once

#include "engine/Engine.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/graphics/Window.h"

namespace engine {

// One picture in memory of 200 x 200 for all tests, drawn by the software driver.
Window& GetTestWindow();

// With ZELVAN_PICTURES set to a folder, a picture is kept there under the name of its test, to look at.
void Keep(const Picture& picture);

void ExpectNear(Color8 actual, Color8 expected, int tolerance = 2);

// An engine that draws into the test window. Canvases are fitted to so many units.
struct DrawnEngine {
    explicit DrawnEngine(const glm::vec2& referenceSize);
    ~DrawnEngine() { engine.renderer.SetDevice(nullptr); }

    // The next frame, over black.
    Picture Draw();

    Engine engine;
};

}  // namespace engine
