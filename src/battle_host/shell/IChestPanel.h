#pragma once

#include <glm/vec2.hpp>

namespace engine {
class Camera;
class RectTransform;
}  // namespace engine

namespace battle_host {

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
};

}  // namespace battle_host
