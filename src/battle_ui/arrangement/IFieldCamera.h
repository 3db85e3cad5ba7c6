#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace battle_ui {

// How the field lies on the screen.
class IFieldCamera {
public:
    virtual ~IFieldCamera() = default;

    // Where a touch meets the ground; the middle of the world when it misses it.
    virtual glm::vec3 GetGroundPoint(const glm::vec2& screenPoint) const = 0;
    virtual glm::vec2 GetScreenPoint(const glm::vec3& worldPoint) const = 0;
};

}  // namespace battle_ui
