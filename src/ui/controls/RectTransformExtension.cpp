/*
 * Computes where transforms and UI rectangles are on the screen. FindCamera() picks the camera for
 * an object, ToScreen() projects points through it, and the other functions build on these two:
 * the padded rectangle shrinks the screen rectangle, and the edge positions are taken from the
 * padded one. Nothing is cached, so a result holds only until the element or the camera moves.
 */
#include "ui/controls/RectTransformExtension.h"

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"

namespace ui::RectTransformExtension {

namespace {

engine::Rect RectBetween(const glm::vec2& low, const glm::vec2& high) {
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Without a camera, x and y of the point are used as they are and z is dropped.
glm::vec2 ToScreen(const glm::vec3& point, const engine::Camera* camera) {
    return camera ? camera->GetView().WorldToScreen(point) : point;
}

}  // namespace

engine::Camera* FindCamera(const engine::SceneObject& object) {
    const auto* canvas = object.FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    if (!canvas) return engine::Camera::GetMain();
    return canvas->IsOverlay() ? nullptr : canvas->GetWorldCamera();
}

engine::Rect GetWorldRect(const engine::RectTransform& uiElement) {
    return GetScreenRect(uiElement, nullptr);
}

engine::Rect GetScreenRect(const engine::RectTransform& uiElement, const engine::Camera* camera) {
    // Corners 0 and 2 are opposite each other, lower left and upper right, which is enough for an
    // element that isn't rotated.
    const auto corners = uiElement.GetWorldCorners();
    return RectBetween(ToScreen(corners[0], camera), ToScreen(corners[2], camera));
}

engine::Rect GetScreenRectWithPadding(const engine::RectTransform& thisItem, const RectOffset& padding) {
    const engine::Rect rect = GetScreenRect(thisItem, FindCamera(thisItem.GetSceneObject()));
    // With x = 100, width = 200 and paddings of 10 left and 30 right, the result starts at 110 and
    // is 160 wide. Its center is then at 190 instead of 200, which also shifts the top and bottom
    // edge positions.
    return {rect.x + padding.left, rect.y + padding.bottom, rect.width - padding.left - padding.right,
            rect.height - padding.bottom - padding.top};
}

glm::vec2 GetPositionCenterEdgeOnScreen(const engine::RectTransform& thisItem, Edge edge,
                                        const RectOffset& padding) {
    const engine::Rect rect = GetScreenRectWithPadding(thisItem, padding);
    switch (edge) {
        case Edge::Left:
            return {rect.x, rect.GetCenter().y};
        case Edge::Right:
            return {rect.GetRight(), rect.GetCenter().y};
        case Edge::Top:
            return {rect.GetCenter().x, rect.GetTop()};
        case Edge::Bottom:
            return {rect.GetCenter().x, rect.y};
    }
    return {0, 0};
}

glm::vec2 GetScreenPosition(const engine::Transform& hintTarget) {
    return ToScreen(hintTarget.GetPosition(), FindCamera(hintTarget.GetSceneObject()));
}

}  // namespace ui::RectTransformExtension
