#include "engine/graphics/SceneRenderer.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/canvas/CanvasDrawing.h"
#include "engine/scene/Camera.h"
#include "engine/scene/CommandList.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/WorldRenderer.h"

namespace engine {

namespace {

// Pixels of the screen are the world's units.
CameraView GetOverlayView() {
    const Screen& screen = Engine::Get().GetScreen();
    constexpr float depth = 10000;
    CameraView view;
    view.pictureSize = {screen.width, screen.height};
    view.position = {view.pictureSize * 0.5f, -depth};
    view.nearPlane = 0;
    view.farPlane = 2 * depth;
    view.isOrthographic = true;
    view.orthographicSize = view.pictureSize.y * 0.5f;
    return view;
}

void AddWorld(const Camera& camera, const CameraView& view, DrawList& list) {
    struct Seen {
        WorldRenderer* renderer;
        float distance;
    };
    std::vector<Seen> seen;
    for (WorldRenderer* renderer : Engine::Get().components.Find<WorldRenderer>())
        if (renderer->IsEnabled() && camera.cullingMask.Has(renderer->GetSceneObject().layer))
            seen.push_back({renderer, view.WorldToScreen(renderer->GetTransform().GetPosition()).z});
    std::ranges::stable_sort(seen, [](const Seen& a, const Seen& b) {
        if (a.renderer->sortingLayer != b.renderer->sortingLayer)
            return a.renderer->sortingLayer < b.renderer->sortingLayer;
        if (a.renderer->sortingOrder != b.renderer->sortingOrder)
            return a.renderer->sortingOrder < b.renderer->sortingOrder;
        return a.distance > b.distance;
    });
    for (const Seen& one : seen) one.renderer->AddTo(list);
}

}  // namespace

void SceneRenderer::DrawFrame() {
    if (!device || !drawsFrames) return;
    auto cameras = Engine::Get().components.Find<Camera>();
    std::erase_if(cameras, [](const Camera* camera) { return !camera->IsEnabled(); });
    std::ranges::stable_sort(cameras, {}, &Camera::depth);
    std::erase_if(lists, [&](const auto& entry) {
        return entry.first && std::ranges::find(cameras, entry.first) == cameras.end();
    });
    device->BeginFrame();
    device->SetTime(Engine::Get().time.seconds);
    for (const Camera* camera : cameras) Draw(*camera);
    DrawOverlays();
    device->EndFrame();
}

void SceneRenderer::Draw(const Camera& camera) {
    if (!device) return;
    const CameraView view = camera.GetView();
    device->SetTarget(camera.targetTexture.Get());
    device->SetViewport(view.GetPixelRect());
    if (camera.clearMode != ClearMode::Nothing)
        device->Clear(camera.clearMode == ClearMode::Color ? std::optional(camera.background) : std::nullopt);
    DrawList& list = lists[&camera];
    list.Clear();
    AddWorld(camera, view, list);
    for (const Canvas* canvas : FindCanvases(&camera)) AddCanvas(*canvas, view, list);
    list.Draw(*device, view);
    for (const auto& commands : camera.afterTransparent)
        if (commands) commands->Play(*device, view);
    device->SetTarget(nullptr);
}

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
