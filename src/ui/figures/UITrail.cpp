#include "ui/figures/UITrail.h"

#include "engine/scene/Camera.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UITrail);

void UITrail::OnLateUpdate() {
    // The points of the trail and of its mesh are world positions, so this object must not transform them.
    engine::Transform& transform = GetTransform();
    transform.SetPosition(glm::vec3(0));
    transform.SetRotation(glm::identity<glm::quat>());
    transform.SetScale(glm::vec3(1));
    MarkVertices();
}

void UITrail::FillMesh(engine::Mesh& mesh) {
    mesh.Clear();
    const engine::Canvas* canvas = GetCanvas();
    const engine::Camera* camera = canvas ? canvas->GetWorldCamera() : nullptr;
    if (trailRenderer && camera) trailRenderer->BuildMesh(mesh, camera->GetView());
}

void UITrail::OnDisabled() {
    MaskableGraphic::OnDisabled();
    GetRenderer().mesh.Clear();
    if (trailRenderer) trailRenderer->Clear();
}

}  // namespace ui
