/*
 * Keeps a list of the enabled cameras and picks the main one from it on each request, so a new
 * depth or target texture counts at once. A view is a snapshot of the transform and fields, built
 * anew on each call. Rendering on demand first updates letters and canvases, then passes the
 * camera to the renderer.
 */
#include "engine/scene/Camera.h"

#include "engine/Engine.h"
#include "engine/canvas/CanvasUpdates.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/text/Letters.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Camera);

namespace {

// Cached, because every billboard asks for the main camera in each frame.
std::vector<Camera*> running;

}  // namespace

void Camera::OnEnabled() { running.push_back(this); }
// The list holds plain pointers, so a camera that stayed in it would dangle once destroyed.
void Camera::OnDisabled() { std::erase(running, this); }

CameraView Camera::GetView() const {
    const Transform& place = GetTransform();
    const Screen& screen = Engine::Get().GetScreen();
    CameraView view;
    view.position = place.GetPosition();
    view.rotation = place.GetRotation();
    view.nearPlane = nearPlane;
    view.farPlane = farPlane;
    view.fieldOfView = fieldOfView;
    view.isOrthographic = isOrthographic;
    view.orthographicSize = orthographicSize;
    view.viewport = viewport;
    view.pictureSize = targetTexture ? glm::vec2(targetTexture->GetWidth(), targetTexture->GetHeight())
                                     : glm::vec2(screen.width, screen.height);
    view.aspect = aspect;
    view.projection = projection;
    view.worldToCamera = worldToCamera;
    return view;
}

void Camera::Render() {
    Engine& engine = Engine::Get();
    engine.letters.FollowSprites();
    engine.canvasUpdates.Run();
    engine.letters.Draw(true);
    engine.renderer.Draw(*this);
}

Camera* Camera::GetMain() {
    // If several cameras have the lowest depth, the oldest of them is the main one.
    const auto rank = [](const Camera& camera) { return std::pair(camera.depth, camera.GetInstanceId()); };
    Camera* main = nullptr;
    // Pairs compare by depth first: (0, 7) beats (1, 3), but loses to (0, 3). The result is null
    // if every enabled camera has a target texture.
    for (Camera* const camera : running)
        if (!camera->targetTexture && (!main || rank(*camera) < rank(*main))) main = camera;
    return main;
}

}  // namespace engine
