#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>

namespace engine {
class Camera;
}

namespace ui {

// The matrices of a camera whose view is shifted, so that its middle is elsewhere in the picture.
struct ShiftedView {
    // "middle" is the point of the picture, from 0 to 1 on both axes, where the middle of the view appears.
    // On screens narrower than baseAspect everything gets smaller.
    ShiftedView(const engine::Camera& camera, const glm::vec2& middle, float baseAspect);

    glm::mat4 projection;
    glm::mat4 worldToCamera;
};

}  // namespace ui
