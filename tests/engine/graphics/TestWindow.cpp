/*
 * Gives graphics tests one shared window, an engine that draws into it, and a tolerant comparison
 * of colors. DrawnEngine connects its renderer to the window's device, and Draw clears, steps the
 * engine and reads the picture back, which Keep may save for a person to look at.
 */
#include "engine/graphics/TestWindow.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"

namespace engine {

Window& GetTestWindow() {
    // Never closed: the sanitizer can't ignore the driver's leaks by name once the driver is unloaded.
    static Window& window = *new Window("Test", 200, 200, true);
    return window;
}

// Must run inside a test, since it asks for the current one. The file's name lacks the test suite,
// and a later picture of the same test replaces the earlier one.
void Keep(const Picture& picture) {
    const char* const folder = std::getenv("ZELVAN_PICTURES");
    if (!folder) return;
    const std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
    picture.SavePng(folder + ('/' + name) + ".png");
}

DrawnEngine::DrawnEngine(const glm::vec2& referenceSize) {
    engine.SetScreen({.width = 200, .height = 200});
    engine.referenceSize = referenceSize;
    engine.renderer.SetDevice(&GetTestWindow().GetDevice());
}

Picture DrawnEngine::Draw() {
    GraphicsDevice& device = GetTestWindow().GetDevice();
    device.SetScreenSize(200, 200);
    device.Clear(Color(0, 0, 0, 1));
    engine.Step(0.02f);
    Picture picture = device.ReadPicture();
    Keep(picture);
    return picture;
}

void ExpectNear(Color8 actual, Color8 expected, int tolerance) {
    // The channels are widened to int so that they print as numbers, not characters.
    const auto text = [](Color8 c) { return testing::PrintToString(std::array<int, 4>{c.r, c.g, c.b, c.a}); };
    const int differences[] = {actual.r - expected.r, actual.g - expected.g, actual.b - expected.b,
                               actual.a - expected.a};
    for (const int difference : differences)
        if (std::abs(difference) > tolerance) {
            ADD_FAILURE() << text(actual) << " should be " << text(expected);
            return;
        }
}

}  // namespace engine
