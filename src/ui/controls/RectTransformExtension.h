#pragma once

#include <functional>

#include "engine/canvas/RectTransform.h"

namespace engine {
class Camera;
}

namespace ui {

// Returns the current rectangle of an object on the screen.
using ScreenRectProvider = std::function<engine::Rect()>;

}  // namespace ui

// Positions of UI elements in the world and on the screen, in pixels from the lower left.
namespace ui::RectTransformExtension {

enum class Edge { Left, Right, Top, Bottom };

// How far the edges of a rectangle are moved inwards.
struct RectOffset {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;
};

// Returns the camera that draws an object: null for an overlay, the main camera outside of canvases.
engine::Camera* FindCamera(const engine::SceneObject& object);

engine::Rect GetWorldRect(const engine::RectTransform& uiElement);
// If camera is null, units of the world are taken as pixels.
engine::Rect GetScreenRect(const engine::RectTransform& uiElement, const engine::Camera* camera);
engine::Rect GetScreenRectWithPadding(const engine::RectTransform& thisItem, const RectOffset& padding = {});
glm::vec2 GetPositionCenterEdgeOnScreen(const engine::RectTransform& thisItem, Edge edge,
                                        const RectOffset& padding = {});
glm::vec2 GetScreenPosition(const engine::Transform& hintTarget);

}  // namespace ui::RectTransformExtension
