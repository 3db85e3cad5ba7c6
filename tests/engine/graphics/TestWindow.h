#pragma once

#include "engine/graphics/Window.h"

namespace engine {

// One picture in memory of 200 x 200 for all tests, drawn by the software driver.
Window& GetTestWindow();

}  // namespace engine
