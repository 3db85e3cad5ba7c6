#pragma once

#include <glm/vec2.hpp>

namespace presentation {

// Gradient noise from about 0 to 1, with hills about one unit wide. The same place always has the same value.
float Noise(const glm::vec2& place);

}  // namespace presentation
