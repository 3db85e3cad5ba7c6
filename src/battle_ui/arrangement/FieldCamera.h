#pragma once

#include "battle_ui/arrangement/IFieldCamera.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace battle_ui {

// The field as the battle's camera shows it at the moment.
class FieldCamera : public IFieldCamera {
public:
    explicit FieldCamera(presentation::VirtualCameraManager& manager, engine::Camera& mainCamera)
        : manager(manager), mainCamera(mainCamera) {}

    glm::vec3 GetGroundPoint(const glm::vec2& screenPoint) const override {
        return manager->TryGetWorldClickPosition(screenPoint).value_or(glm::vec3(0));
    }
    glm::vec2 GetScreenPoint(const glm::vec3& worldPoint) const override {
        return mainCamera->GetView().WorldToScreen(worldPoint);
    }

private:
    engine::Ref<presentation::VirtualCameraManager> manager;
    engine::Ref<engine::Camera> mainCamera;
};

}  // namespace battle_ui
