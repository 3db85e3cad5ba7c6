#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>

namespace engine {
class Camera;
}

namespace ui {

// What a camera sees, with its middle elsewhere on the picture.
struct ShiftedView {
    // The middle is a fraction of the picture. On narrower screens than the base aspect all gets smaller.
    ShiftedView(const engine::Camera& camera, const glm::vec2& middle, float baseAspect);

    glm::mat4 projection;
    glm::mat4 worldToCamera;
};

}  // namespace ui
