/*
 * Keeps a command list that draws 3D objects after the transparent ones of the canvas camera.
 * UpdateRect() rebuilds the list and hands the camera a pointer to it, which OnDisabled() takes
 * back. OnUpdate() registers for the layout, and LayoutComplete() then rebuilds only if the
 * transform has changed.
 */
#include "ui/figures/UIRender3DObject.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/scene/WorldRenderer.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/figures/ShiftedView.h"

namespace ui {

ENGINE_TYPE(UIRender3DObject);

namespace {

engine::PixelRect ToPixels(const engine::Rect& rect) {
    // Rounds the edges instead of the size, so that adjoining rectangles still meet: 10.4 to 20.6
    // becomes 10 to 21, a width of 11, though 10.2 would round to 10.
    const int left = static_cast<int>(std::lrint(rect.x)), bottom = static_cast<int>(std::lrint(rect.y));
    return {left, bottom, static_cast<int>(std::lrint(rect.GetRight())) - left,
            static_cast<int>(std::lrint(rect.GetTop())) - bottom};
}

}  // namespace

void UIRender3DObject::UpdateRect() {
    if (!IsActive() || !targetCamera || !targetObjects || !canvasCamera) return;
    const glm::vec2 middle = canvasCamera->GetView().WorldToViewport(GetRect().GetPosition());
    const ShiftedView shifted(*targetCamera, middle, baseAspect);
    commandBuffer.projection = shifted.projection;
    commandBuffer.worldToCamera = shifted.worldToCamera;
    // Drops the old clipping, in case clipRect is no longer set.
    commandBuffer.scissor.reset();
    if (clipRect)
        commandBuffer.scissor =
            ToPixels(RectTransformExtension::GetScreenRect(*clipRect, canvasCamera.Get()));
    commandBuffer.commands.clear();
    for (auto* renderer : targetObjects->FindComponentsBelow<engine::WorldRenderer>()) Record(*renderer);

    auto& lists = canvasCamera->afterTransparent;
    // The camera keeps the pointer, so one entry is enough and later calls just change what it
    // draws.
    if (std::ranges::find(lists, &commandBuffer) == lists.end()) lists.emplace_back(&commandBuffer);
}

// Also records renderers that draw nothing yet, because the list isn't updated when they begin to draw.
void UIRender3DObject::Record(engine::WorldRenderer& renderer) {
    // Counts only slots with a material: if slot 1 of 3 has none, slots 0 and 2 become parts 0 and
    // 1.
    size_t part = 0;
    for (int slot = 0; slot < renderer.GetMaterialCount(); ++slot) {
        engine::Material* const material = renderer.GetUsedMaterial(slot);
        if (!material) continue;
        for (int pass = 0; pass < material->GetPassCount(); ++pass)
            if (std::ranges::count(passNames, material->GetPassName(pass)))
                commandBuffer.commands.push_back({&renderer, part, material, pass});
        ++part;
    }
}

void UIRender3DObject::OnUpdate() { engine::Engine::Get().canvasUpdates.RegisterForLayout(*this); }

void UIRender3DObject::LayoutComplete() {
    if (!GetTransform().HasChanged()) return;
    GetTransform().ClearChanged();
    UpdateRect();
}

void UIRender3DObject::OnParentChanged() { UpdateRect(); }

void UIRender3DObject::OnDisabled() {
    if (canvasCamera) std::erase(canvasCamera->afterTransparent, &commandBuffer);
}

}  // namespace ui
