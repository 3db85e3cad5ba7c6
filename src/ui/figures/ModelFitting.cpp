/*
 * Fits 3D models and camera views to rectangles of the interface. AutoPosition3DO measures a model
 * through its ModelBounds, scales it and then sets its height with Lift. AdjustCameraCenter and
 * RectToViewport change a camera instead, and do so again in OnLateUpdate when their transform has
 * changed. They clear that flag on the transform, so of two such components on one object, the
 * first would hide the change from the second.
 */
#include "ui/figures/ModelFitting.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/figures/ShiftedView.h"

namespace ui {

ENGINE_TYPE(ModelBounds);
ENGINE_TYPE(AutoPosition3DO);
ENGINE_TYPE(AdjustCameraCenter);
ENGINE_TYPE(RectToViewport);

namespace {

glm::vec2 GetScreenSize() {
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    return {screen.width, screen.height};
}

}  // namespace

ModelBounds::Box ModelBounds::GetBounds() const {
    const glm::vec2 scale = GetTransform().GetScale();
    return {offset * scale, size * scale};
}

void AutoPosition3DO::SetTarget(engine::SceneObject* value) {
    targetObject = value;
    UpdateScale();
}

// The target has to be set first, because UpdateScale uses it without a check.
void AutoPosition3DO::SetCanvas(engine::Canvas* value) {
    canvas = value;
    UpdateScale();
}

void AutoPosition3DO::OnStart() {
    if (targetObject) UpdateScale();
}

void AutoPosition3DO::OnRectSizeChanged() {
    if (targetObject) UpdateScale();
}

void AutoPosition3DO::UpdateScale() {
    const auto* bounds = targetObject->FindComponent<ModelBounds>();
    if (!bounds) throw std::logic_error("There is no BoxCollider on a target object");
    if (!canvas) canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    engine::Transform& model = targetObject->GetTransform();
    // The model is measured at scale 1. Otherwise the result would depend on the scale from the
    // last call.
    model.SetLocalScale(glm::vec3(1));
    const ModelBounds::Box box = bounds->GetBounds();
    const engine::CameraView view = cam->GetView();
    const auto toScreen = [&](const glm::vec2& corner) {
        return glm::vec2(view.WorldToScreen({box.center + corner * box.size, model.GetPosition().z}));
    };
    const glm::vec2 seen = toScreen({0.5f, 0.5f}) - toScreen({-0.5f, -0.5f});
    // A box without visible extent, for example of size 0, can't be fitted. The model then keeps
    // scale 1 and its position.
    if (seen.x <= 0 || seen.y <= 0) return;
    const glm::vec2 room = GetRect().GetSize() * (canvas ? canvas->GetScaleFactor() : 1);
    // The smaller ratio keeps the whole model inside. With room for 300 by 400 and a model of 200
    // by 200, the scale is min(1.5, 2) = 1.5. Lift must come after this, because it reads the
    // bounds at the new scale.
    model.SetLocalScale(glm::vec3(std::min(room.x / seen.x, room.y / seen.y)));
    if (canvas) Lift(*bounds);
}

void AutoPosition3DO::Lift(const ModelBounds& bounds) const {
    engine::Transform& model = targetObject->GetTransform();
    const glm::vec3 place = model.GetPosition(), eye = cam->GetTransform().GetPosition();
    // Converts the rectangle's height above the canvas's middle to world units at the model's distance.
    const engine::RectTransform& whole = canvas->GetRect();
    const float height = engine::GetBounds(GetRect(), whole).GetCenter().y - whole.GetRect().GetCenter().y;
    // This is the height of the view at the model's distance along z. With 60 degrees and a
    // distance of 10 it is about 11.55, so a tenth of the canvas height is about 1.155 units.
    const float seen = 2 * std::tan(glm::radians(cam->fieldOfView) / 2) * (place.z - eye.z);
    // The model's old y isn't used, so repeated calls don't add up.
    model.SetPosition(
        {place.x, eye.y - bounds.GetBounds().center.y + height / whole.GetSize().y * seen, place.z});
}

void AdjustCameraCenter::UpdateRect() {
    if (!targetCamera) return;
    const glm::vec2 middle = RectTransformExtension::GetScreenPosition(GetRect()) / GetScreenSize();
    const ShiftedView shifted(*targetCamera, middle, baseAspect);
    targetCamera->projection = shifted.projection;
    targetCamera->worldToCamera = shifted.worldToCamera;
}

void AdjustCameraCenter::OnLateUpdate() {
    if (!GetTransform().HasChanged()) return;
    GetTransform().ClearChanged();
    UpdateRect();
}

void AdjustCameraCenter::OnDisabled() {
    if (!targetCamera) return;
    // Without this, the camera would keep the shifted view.
    targetCamera->projection.reset();
    targetCamera->worldToCamera.reset();
}

void RectToViewport::UpdateRect() {
    const auto* camera = RectTransformExtension::FindCamera(GetSceneObject());
    const glm::vec2 size = GetScreenSize();
    const engine::Rect place = RectTransformExtension::GetScreenRect(GetRect(), camera);
    const glm::vec2 low = place.GetPosition() / size, extent = place.GetSize() / size;
    // The viewport is in fractions of the screen. On a screen of 1080 by 1920, a rectangle of 540
    // by 960 at (270, 480) gives 0.25, 0.25, 0.5, 0.5.
    if (targetCamera) targetCamera->viewport = {low.x, low.y, extent.x, extent.y};
}

void RectToViewport::OnLateUpdate() {
    if (!GetTransform().HasChanged()) return;
    GetTransform().ClearChanged();
    UpdateRect();
}

}  // namespace ui
