#pragma once

#include "engine/Engine.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/graphics/Window.h"

namespace engine {

// Returns the window that all tests share: 200 x 200 pixels in memory, drawn by the software driver.
Window& GetTestWindow();

// Saves a picture under the name of its test if the variable ZELVAN_PICTURES is set to a folder.
void Keep(const Picture& picture);

void ExpectNear(Color8 actual, Color8 expected, int tolerance = 2);

// An engine that draws into the test window. Its canvases are fitted to a reference size in units.
struct DrawnEngine {
    explicit DrawnEngine(const glm::vec2& referenceSize);
    ~DrawnEngine() { engine.renderer.SetDevice(nullptr); }

    // Runs a frame and returns its picture, drawn over black.
    Picture Draw();

    Engine engine;
};

}  // namespace engine
