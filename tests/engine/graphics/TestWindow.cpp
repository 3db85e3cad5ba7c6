#include "engine/graphics/TestWindow.h"

// The driver keeps some memory of its own for good.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libEGL\nleak:swrast_dri\nleak:libglapi\nleak:libLLVM\nleak:libSDL2\n";
}

namespace engine {

Window& GetTestWindow() {
    // Never closed: the sanitizer could not tell the driver's memory from ours once the driver is unloaded.
    static Window& window = *new Window("Test", 200, 200, true);
    return window;
}

}  // namespace engine
