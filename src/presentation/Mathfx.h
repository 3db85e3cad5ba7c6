#pragma once

#include <algorithm>
#include <glm/vec3.hpp>

namespace presentation::Mathfx {

// Eases in and out. The eased share is what is kept between 0 and 1, not the value.
template <class T>
T Hermite(const T& start, const T& end, float value) {
    const float share = std::clamp(value * value * (3 - 2 * value), 0.0f, 1.0f);
    return start + (end - start) * share;
}

}  // namespace presentation::Mathfx
