/*
 * Turns the enabled cameras and their canvases into device calls. DrawFrame() picks and sorts the
 * cameras and puts all drawing between BeginFrame() and EndFrame(). Draw() sets target, viewport
 * and background, lets AddWorld() and the canvases fill the camera's DrawList, and only then draws
 * that list. What enters it is decided by helpers: Frustum drops what is out of sight,
 * IsLeftToCanvas() what a canvas draws itself, and FindShadow() gives the matrix that flattens
 * casters onto the ground.
 */
#include "engine/graphics/SceneRenderer.h"

#include <algorithm>
#include <array>

#include "engine/Display.h"
#include "engine/canvas/CanvasDrawing.h"
#include "engine/scene/Camera.h"
#include "engine/scene/CommandList.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Light.h"
#include "engine/scene/Transform.h"
#include "engine/scene/WorldRenderer.h"

namespace engine {

namespace {

// The view of the overlays, in which a unit of the world is a pixel of the screen.
CameraView GetOverlayView() {
    const Screen& screen = Engine::Get().GetScreen();
    // The view starts at z = -10000 and is 20000 deep, so overlays may lie up to 10000 before or
    // behind z = 0.
    constexpr float depth = 10000;
    CameraView view;
    view.pictureSize = {screen.width, screen.height};
    view.position = {view.pictureSize * 0.5f, -depth};
    view.nearPlane = 0;
    view.farPlane = 2 * depth;
    view.isOrthographic = true;
    // Half the height, because it counts from the center: a screen of 1920 x 1080 puts the view at
    // (960, 540) and shows y from 0 to 1080.
    view.orthographicSize = view.pictureSize.y * 0.5f;
    return view;
}

// The planes around what a camera sees. They point inward.
class Frustum {
public:
    explicit Frustum(const CameraView& view) {
        // A point is visible when its clip x, y and z lie between -w and w. The last row yields w,
        // so adding and subtracting the other rows gives six planes that are positive inside. glm
        // stores columns, hence the transpose.
        const glm::mat4 rows = glm::transpose(view.GetWorldToClip());
        for (int axis = 0; axis < 3; ++axis) {
            planes[axis * 2] = rows[3] + rows[axis];
            planes[axis * 2 + 1] = rows[3] - rows[axis];
        }
        // With normals of length 1, the plane equation gives a distance in world units, which
        // Sees() can compare with a radius.
        for (glm::vec4& plane : planes) plane /= std::max(glm::length(glm::vec3(plane)), 1e-6f);
    }
    // A renderer without a reach always counts as seen, one with a negative radius never. A sphere
    // is dropped only when it lies wholly behind one plane, so near a corner some pass that are
    // out of sight.
    bool Sees(const WorldRenderer& renderer) const {
        const auto reach = renderer.GetReach();
        if (!reach) return true;
        return reach->radius >= 0 && std::ranges::all_of(planes, [&](const glm::vec4& plane) {
                   return glm::dot(glm::vec3(plane), reach->center) + plane.w >= -reach->radius;
               });
    }

private:
    std::array<glm::vec4, 6> planes;
};

// Whether the camera has to skip the renderer, because a canvas draws it among its graphics.
bool IsLeftToCanvas(const WorldRenderer& renderer, const Camera& camera, const CameraView& view) {
    const Canvas* const canvas = renderer.GetSceneObject().FindComponentAbove<Canvas>();
    if (!canvas) return false;
    const Canvas& root = canvas->GetRootCanvas();
    return root.IsOverlay() || root.GetMode() == CanvasMode::World || root.GetWorldCamera() == &camera ||
           IsOutOfSlice(root, view);
}

// Returns the matrix that projects objects to shadows just above the ground, or nullopt without a light.
std::optional<glm::mat4> FindShadow() {
    for (const Light* light : Engine::Get().components.Find<Light>()) {
        const glm::vec3 way = light->GetTransform().GetForward();
        // Dividing by way.y would fail for level light and stretch shadows endlessly for nearly
        // level light. The first light that passes is used.
        if (!light->IsEnabled() || way.y > -0.1f) continue;
        glm::mat4 flat(1);
        // Slides each point along the light to the ground: with the way (0.6, -0.8, 0), a point 2
        // units high moves by 1.5 in x.
        flat[1] = {-way.x / way.y, 0, -way.z / way.y, 0};
        flat[3] = {0, 0.01f, 0, 1};
        return flat;
    }
    return std::nullopt;
}

void AddWorld(const Camera& camera, const CameraView& view, float shadowDistance, DrawList& list) {
    struct Seen {
        WorldRenderer* renderer;
        float distance;
    };
    std::vector<Seen> seen;
    const Frustum frustum(view);
    for (WorldRenderer* renderer : Engine::Get().components.Find<WorldRenderer>())
        if (renderer->IsEnabled() && camera.cullingMask.Has(renderer->GetSceneObject().layer) &&
            frustum.Sees(*renderer) && !IsLeftToCanvas(*renderer, camera, view))
            seen.push_back({renderer, view.WorldToScreen(renderer->GetTransform().GetPosition()).z});
    // Within a layer and order the farthest comes first, so that nearer transparent pixels blend
    // over it. The sort is stable, so equal renderers don't swap places between frames.
    std::ranges::stable_sort(seen, [](const Seen& a, const Seen& b) {
        if (a.renderer->sortingLayer != b.renderer->sortingLayer)
            return a.renderer->sortingLayer < b.renderer->sortingLayer;
        if (a.renderer->sortingOrder != b.renderer->sortingOrder)
            return a.renderer->sortingOrder < b.renderer->sortingOrder;
        return a.distance > b.distance;
    });
    const WorldDrawing drawing{list, view};
    auto shadow = FindShadow();
    for (const Seen& one : seen) {
        // Shadows lie over the ground, which has a negative layer or order, and under everything else.
        if (shadow && (one.renderer->sortingLayer > 0 ||
                       (one.renderer->sortingLayer == 0 && one.renderer->sortingOrder >= 0))) {
            // Casters are taken from the seen renderers, so an object out of view casts no shadow
            // into it. The reset below makes sure that shadows are added once.
            for (const Seen& caster : seen)
                if (caster.renderer->castsShadow && caster.distance < shadowDistance)
                    caster.renderer->AddShadow(drawing, *shadow);
            shadow.reset();
        }
        one.renderer->AddTo(drawing);
    }
}

}  // namespace

void SceneRenderer::DrawFrame() {
    if (!device || !drawsFrames) return;
    auto cameras = Engine::Get().components.Find<Camera>();
    std::erase_if(cameras, [](const Camera* camera) { return !camera->IsEnabled(); });
    std::ranges::stable_sort(cameras, {}, &Camera::depth);
    // Drops the lists of cameras that are switched off or gone. Only addresses are compared, so a
    // destroyed camera isn't touched. The overlays' list has the key null and stays.
    std::erase_if(lists, [&](const auto& entry) {
        return entry.first && std::ranges::find(cameras, entry.first) == cameras.end();
    });
    const Screen& screen = Engine::Get().GetScreen();
    const Screen& own = Engine::Get().display.GetOwn();
    const bool isStretched = screen.width != own.width || screen.height != own.height;
    device->SetFrameSize(isStretched ? std::optional(glm::ivec2(screen.width, screen.height)) : std::nullopt);
    device->BeginFrame();
    device->SetTime(Engine::Get().time.seconds);
    for (const Camera* camera : cameras) Draw(*camera);
    DrawOverlays();
    device->EndFrame();
}

void SceneRenderer::Draw(const Camera& camera) {
    if (!device) return;
    const CameraView view = camera.GetView();
    // The target comes first, because the viewport and the clearing are meant for it.
    device->SetTarget(camera.targetTexture.Get());
    device->SetViewport(view.GetPixelRect());
    if (camera.clearMode != ClearMode::Nothing)
        device->Clear(camera.clearMode == ClearMode::Color ? std::optional(camera.background) : std::nullopt);
    DrawList& list = lists[&camera];
    list.Clear();
    device->SetFog(fog);
    AddWorld(camera, view, shadowDistance, list);
    for (const Canvas* canvas : FindCanvases(&camera)) AddCanvas(*canvas, view, list);
    list.Draw(*device, view);
    // These commands run after the list is drawn and before the target is given back, so they draw
    // over the camera's picture.
    for (const auto& commands : camera.afterTransparent)
        if (commands) commands->Play(*device, view);
    device->SetTarget(nullptr);
}

// Relies on DrawFrame() having checked the device. Nothing is cleared here, because the overlays
// lie over what the cameras have drawn.
void SceneRenderer::DrawOverlays() {
    const auto canvases = FindCanvases(nullptr);
    if (canvases.empty()) return;
    const CameraView view = GetOverlayView();
    device->SetTarget(nullptr);
    device->SetViewport(view.GetPixelRect());
    DrawList& list = lists[nullptr];
    list.Clear();
    for (const Canvas* canvas : canvases) AddCanvas(*canvas, view, list);
    list.Draw(*device, view);
}

}  // namespace engine
