/*
 * Computes matrices that move the middle of a camera's view to another place on the screen, and
 * that push the scene away if the view is narrower than baseAspect.
 */
#include "ui/figures/ShiftedView.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/Camera.h"

namespace ui {

ShiftedView::ShiftedView(const engine::Camera& camera, const glm::vec2& middle, float baseAspect) {
    const engine::CameraView view = camera.GetView();
    const float aspect = view.GetAspect();
    const float height = 2 * view.nearPlane * std::tan(glm::radians(view.fieldOfView) / 2);
    const glm::vec2 size(height * aspect, height);
    // With middle.y at 0.75, low.y is -0.75 and high.y is 0.25 of the height, so the camera's axis
    // lies three quarters of the way up.
    const glm::vec2 low = -size / 2.0f - (middle - 0.5f) * size, high = low + size;
    projection = engine::PerspectiveOffCenter(low.x, high.x, low.y, high.y, view.nearPlane, view.farPlane);

    // With an aspect of 0.45 and a base of 0.5625, depth is 0.8, and the inverse below stretches
    // distances by 1 / 0.8 = 1.25.
    const float depth = std::clamp(aspect / baseAspect, 0.0f, 1.0f);
    const glm::mat4 place = glm::translate(glm::mat4(1), view.position) * glm::mat4_cast(view.rotation);
    worldToCamera = glm::inverse(glm::scale(place, {1, 1, depth > 1e-6f ? depth : 1}));
    // In the space of a view, the camera looks along -z.
    for (int column = 0; column < 4; ++column) worldToCamera[column][2] *= -1;
}

}  // namespace ui
