#pragma once

#include <glm/vec3.hpp>

namespace presentation {

// A cubic Bezier curve from p0 to p3. Each handle is an offset from its end point.
struct BSpline {
    glm::vec3 p0{0}, handle1{0}, handle2{0}, p3{0};

    // t is 0 at p0 and 1 at p3. It isn't clamped.
    glm::vec3 GetPosition(float t) const {
        const glm::vec3 c = 3.0f * handle1;
        const glm::vec3 b = 3.0f * (p3 + handle2 - p0 - handle1) - c;
        const glm::vec3 a = p3 - p0 - c - b;
        return ((a * t + b) * t + c) * t + p0;
    }
};

}  // namespace presentation
