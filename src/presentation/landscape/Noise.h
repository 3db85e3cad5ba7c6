#pragma once

#include <glm/vec2.hpp>

namespace presentation {

// Hills and valleys, about from 0 to 1 and one unit wide: the same everywhere and at any time.
float Noise(const glm::vec2& place);

}  // namespace presentation
