#pragma once

#include "engine/graphics/Color.h"

namespace engine {

// Pictures in the world take its color with their distance from the camera: between start and end, or by
// density.
struct Fog {
    bool isOn = false;
    bool isLinear = true;
    Color color{0.5f, 0.5f, 0.5f, 1};
    float start = 0;
    float end = 300;
    float density = 0.01f;
};

}  // namespace engine
