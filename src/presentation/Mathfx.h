#pragma once

#include <algorithm>
#include <glm/vec3.hpp>

namespace presentation::Mathfx {

// Interpolates with ease-in and ease-out while "value" goes from 0 to 1. Larger values lead back to "start".
template <class T>
T Hermite(const T& start, const T& end, float value) {
    const float share = std::clamp(value * value * (3 - 2 * value), 0.0f, 1.0f);
    return start + (end - start) * share;
}

}  // namespace presentation::Mathfx
