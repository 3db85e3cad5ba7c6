/*
 * Forwards both conversions to the camera manager it was given.
 */
#pragma once

#include "battle_ui/arrangement/IFieldCamera.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace battle_ui {

// Implements IFieldCamera with the camera of the battle.
class FieldCamera : public IFieldCamera {
public:
    explicit FieldCamera(presentation::VirtualCameraManager& manager) : manager(&manager) {}

    glm::vec3 GetGroundPoint(const glm::vec2& screenPoint) const override {
        // A miss becomes (0, 0, 0), which callers can't tell from a real hit at the origin.
        return manager->TryGetWorldClickPosition(screenPoint).value_or(glm::vec3(0));
    }
    glm::vec2 GetScreenPoint(const glm::vec3& worldPoint) const override {
        return manager->GetScreenPoint(worldPoint);
    }

private:
    engine::Ref<presentation::VirtualCameraManager> manager;
};

}  // namespace battle_ui
