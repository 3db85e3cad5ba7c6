#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace battle_ui {

// Converts points of the screen to points of the field, and back.
class IFieldCamera {
public:
    virtual ~IFieldCamera() = default;

    // Returns the origin if there is no ground at this point of the screen.
    virtual glm::vec3 GetGroundPoint(const glm::vec2& screenPoint) const = 0;
    virtual glm::vec2 GetScreenPoint(const glm::vec3& worldPoint) const = 0;
};

}  // namespace battle_ui
