#pragma once

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>
#include <glm/vec3.hpp>

namespace presentation {

// The path of a thrown object, which leaves at an angle and lands on its target.
struct BallisticCurve {
    glm::vec3 start{0};
    glm::vec3 end{0};
    float angle = 0;  // degrees

    glm::vec3 GetPosition(float share) const {
        const float t = std::clamp(share, 0.0f, 1.0f);
        const glm::vec3 way = end - start;
        const float rise = std::hypot(way.x, way.z) * std::tan(glm::radians(angle));
        return start + glm::vec3(way.x * t, t * rise - t * t * (rise - way.y), way.z * t);
    }
};

}  // namespace presentation
