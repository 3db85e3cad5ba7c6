#pragma once

#include "engine/graphics/Color.h"

namespace engine {

// Blends what is drawn in the world into a color by its distance from the camera: linearly between start and
// end, or exponentially by density.
struct Fog {
    bool isOn = false;
    bool isLinear = true;
    Color color{0.5f, 0.5f, 0.5f, 1};
    float start = 0;
    float end = 300;
    float density = 0.01f;
};

}  // namespace engine
