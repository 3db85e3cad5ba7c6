#pragma once

#include <functional>

#include "engine/canvas/RectTransform.h"

namespace engine {
class Camera;
}

namespace ui {

// Tells each time where on the screen something is.
using ScreenRectProvider = std::function<engine::Rect()>;

}  // namespace ui

// Where things of the interface are in the world and on the screen, in pixels from the lower left.
namespace ui::RectTransformExtension {

enum class Edge { Left, Right, Top, Bottom };

// How far inside the rectangle the edges are.
struct RectOffset {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;
};

// Through which an object is seen: none for an overlay, the main one outside of canvases.
engine::Camera* FindCamera(const engine::SceneObject& object);

engine::Rect GetWorldRect(const engine::RectTransform& uiElement);
// Without a camera the world's units are pixels.
engine::Rect GetScreenRect(const engine::RectTransform& uiElement, const engine::Camera* camera);
engine::Rect GetScreenRectWithPadding(const engine::RectTransform& thisItem, const RectOffset& padding = {});
glm::vec2 GetPositionCenterEdgeOnScreen(const engine::RectTransform& thisItem, Edge edge,
                                        const RectOffset& padding = {});
glm::vec2 GetScreenPosition(const engine::Transform& hintTarget);

}  // namespace ui::RectTransformExtension
