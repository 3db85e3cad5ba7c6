/*
 * Fits the outermost canvas to the screen or to its camera's picture, and answers which canvas,
 * camera and pixels apply to a nested one. Changes of the screen, the parent or a field lead to
 * Fit(), which returns at once for nested canvases. The view used for the last fit is kept, so
 * that FollowCamera() can skip the work while the camera stands still.
 */
#include "engine/canvas/Canvas.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/input/ScreenPoints.h"
#include "engine/scene/Camera.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Canvas);

void Canvas::OnCreated() {
    Engine::Get().screenChanged.Add<&Canvas::Fit>(this);
    Fit();
}

void Canvas::FieldsSet() {
    Component::FieldsSet();
    // Before creation nothing is fitted, as OnCreated() does it with the fields set by then.
    if (IsCreated()) Fit();
}

void Canvas::SetMode(CanvasMode value) {
    mode = value;
    Fit();
}
void Canvas::SetWorldCamera(Camera* camera) {
    worldCamera = camera;
    Fit();
}
void Canvas::SetPlaneDistance(float value) {
    planeDistance = value;
    Fit();
}

Canvas& Canvas::GetRootCanvas() const {
    const Canvas* root = this;
    // The walk doesn't stop at the first canvas found but goes on to the top, so the last one
    // found is the outermost.
    for (const SceneObject* above = GetSceneObject().GetParent(); above; above = above->GetParent())
        if (const auto* canvas = above->FindComponent<Canvas>()) root = canvas;
    return const_cast<Canvas&>(*root);
}

Camera* Canvas::GetWorldCamera() const { return GetRootCanvas().worldCamera.Get(); }

bool Canvas::IsOverlay() const {
    const Canvas& root = GetRootCanvas();
    return root.mode == CanvasMode::Overlay || (root.mode == CanvasMode::Camera && !root.worldCamera);
}

Rect Canvas::GetPixels() const {
    // This uses the canvas's own camera without a test, so it may only be called on a root whose
    // mode isn't World. Fit() returns before this call in the other cases.
    if (!IsOverlay()) {
        const PixelRect seen = worldCamera->GetView().GetPixelRect();
        return {static_cast<float>(seen.x), static_cast<float>(seen.y), static_cast<float>(seen.width),
                static_cast<float>(seen.height)};
    }
    const Screen& screen = Engine::Get().GetScreen();
    return {0, 0, static_cast<float>(screen.width), static_cast<float>(screen.height)};
}

std::optional<CameraView> Canvas::GetCameraView() const {
    return worldCamera ? std::optional(worldCamera->GetView()) : std::nullopt;
}

void Canvas::FollowCamera() {
    if (mode == CanvasMode::Camera && IsRoot() && GetCameraView() != fittedTo) Fit();
}

void Canvas::Fit() {
    if (!IsRoot()) return;
    // Stored before the early returns below, so that a view that can't be fitted isn't tried again
    // until it changes.
    fittedTo = GetCameraView();
    if (mode == CanvasMode::World) {
        scaleFactor = 1;
        return;
    }
    // A canvas in a render texture also has the screen's scale, so that objects moved to it keep their size.
    scaleFactor = GetPixelsPerUnit();
    const Rect pixels = GetPixels();

    RectTransform& rect = GetRect();
    rect.SetPivot({0.5f, 0.5f});
    // The size is in units, and the scale set below turns these back into pixels: 1920 x 1080
    // pixels at a factor of 2 give 960 x 540 units.
    rect.SetSizeDelta(pixels.GetSize() / scaleFactor);
    if (IsOverlay()) {
        rect.SetPosition({pixels.GetCenter(), 0});
        rect.SetRotation({1, 0, 0, 0});
        rect.SetScale(glm::vec3(scaleFactor));
        return;
    }
    const CameraView& view = worldCamera->GetView();
    const glm::vec3 middle = view.ScreenToWorld({pixels.GetCenter(), planeDistance});
    // One pixel higher at the same distance from the camera, so the gap between both points is the
    // length of a pixel in the world.
    const glm::vec3 above = view.ScreenToWorld({pixels.GetCenter() + glm::vec2(0, 1), planeDistance});
    // The size of a pixel at this distance. It isn't finite while the camera's picture has a size of 0.
    const float pixel = glm::distance(middle, above);
    if (!std::isfinite(pixel)) return;
    rect.SetPosition(middle);
    rect.SetRotation(worldCamera->GetTransform().GetRotation());
    // With a pixel length of 0.01 and a factor of 2, a unit is 0.02 long, so 960 units span 19.2,
    // which is 1920 pixels.
    rect.SetScale(glm::vec3(pixel * scaleFactor));
}

}  // namespace engine
