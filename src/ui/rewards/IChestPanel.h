#pragma once

#include <functional>
#include <glm/vec2.hpp>

namespace engine {
class Camera;
class RectTransform;
}  // namespace engine

namespace ui {

// The panel with the chest that the player's stars fill. The chest is drawn above its panel, so there is a
// separate layer for objects that fly into it.
class IChestPanel {
public:
    virtual ~IChestPanel() = default;

    // These two return the layer above the chest and the camera that draws it.
    virtual engine::RectTransform& GetOver3D() = 0;
    virtual engine::Camera& GetCameraOver3D() = 0;
    // Returns the point where stars arrive, in pixels on the screen.
    virtual glm::vec2 GetStarScreenPoint() = 0;
    virtual void PlayStarAppearAnimation() = 0;

    // Converts a point on the screen to the space of the layer above the chest.
    glm::vec2 FindPlaceOver3D(const glm::vec2& screenPoint);
    // Returns a function that finds the point in GetOver3D() where stars arrive. While there is no panel, it
    // returns the last such point.
    static std::function<glm::vec2()> FollowStarPoint();
};

}  // namespace ui
