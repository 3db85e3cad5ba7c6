#pragma once

#include <functional>
#include <glm/vec2.hpp>

namespace engine {
class Camera;
class RectTransform;
}  // namespace engine

namespace ui {

// The chest that the player's stars fill. It stands out of its panel, so what flies to it has a layer of its
// own.
class IChestPanel {
public:
    virtual ~IChestPanel() = default;

    // Over the chest, and seen by its own camera.
    virtual engine::RectTransform& GetOver3D() = 0;
    virtual engine::Camera& GetCameraOver3D() = 0;
    // Where stars arrive, in pixels of the screen.
    virtual glm::vec2 GetStarScreenPoint() = 0;
    virtual void PlayStarAppearAnimation() = 0;

    // A pixel of the screen, in the space over the chest.
    glm::vec2 FindPlaceOver3D(const glm::vec2& screenPoint);
    // Where stars arrive now, in that space. Once the panel has gone, where they would have arrived last.
    static std::function<glm::vec2()> FollowStarPoint();
};

}  // namespace ui
