#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>

namespace engine {
class Camera;
}

namespace ui {

// The matrices of a camera whose view is shifted, so that its middle is elsewhere in the picture.
struct ShiftedView {
    // "middle" is a fraction of the picture. On screens narrower than baseAspect everything gets smaller.
    ShiftedView(const engine::Camera& camera, const glm::vec2& middle, float baseAspect);

    glm::mat4 projection;
    glm::mat4 worldToCamera;
};

}  // namespace ui
