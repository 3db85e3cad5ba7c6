/*
 * Collects changes of a graphic and applies them later in one go. The Mark functions set a flag
 * for old geometry or an old material and register with CanvasUpdates, which then calls Rebuild();
 * the flags decide there what is updated in the renderer. An inactive graphic only keeps its
 * flags, and OnEnabled() registers it again.
 */
#include "engine/canvas/Graphic.h"

#include <glm/common.hpp>

#include "engine/Engine.h"
#include "engine/canvas/CanvasUpdates.h"
#include "engine/graphics/ImageMesh.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Graphic);
ENGINE_TYPE(MaskableGraphic);

Material& GetDefaultMaterial() {
    // Created on first use and never deleted, so the reference stays valid until the program ends.
    static auto* material = new Material(Shader::GetBuiltIn("UI"));
    return *material;
}

void Graphic::SetAlpha(float value) { SetColor({glm::vec3(color), value}); }

void Graphic::SetColor(const Color& value) {
    if (std::exchange(color, value) != value) MarkVertices();
}
void Graphic::SetMaterial(Material* value) {
    material = value;
    MarkMaterial();
}
Material& Graphic::GetUsedMaterial() const { return material ? *material : GetDefaultMaterial(); }

Canvas* Graphic::GetCanvas() const { return GetSceneObject().FindComponentAbove<Canvas>(Look::InactiveToo); }

Rect Graphic::GetPixelAdjustedRect() const {
    const Rect rect = GetRect().GetRect();
    const Canvas* canvas = GetCanvas();
    if (!canvas || !canvas->GetRootCanvas().pixelPerfect) return rect;
    const float factor = canvas->GetScaleFactor();
    const RectTransform& root = canvas->GetRootCanvas().GetRect();
    // The way from the root's lower left corner to this rectangle's pivot, in units of the root.
    const glm::vec2 place = glm::vec2(root.ToLocal(GetRect().GetPosition())) - root.GetRect().GetPosition();
    const auto snap = [&](const glm::vec2& corner) {
        // With a factor of 2 and a place of 10.3, a corner at 5 lies at 15.3, which is pixel 30.6.
        // That rounds to 31, or 15.5 units, so the result is 5.2.
        return glm::round((place + corner) * factor) / factor - place;
    };
    const glm::vec2 low = snap(rect.GetPosition());
    const glm::vec2 size = snap({rect.GetRight(), rect.GetTop()}) - low;
    return {low.x, low.y, size.x, size.y};
}

void Graphic::Mark(bool& flag) {
    flag = true;
    if (IsActive()) Engine::Get().canvasUpdates.RegisterForGraphic(*this);
}
void Graphic::MarkVertices() { Mark(isGeometryOld); }
void Graphic::MarkMaterial() { Mark(isMaterialOld); }
void Graphic::MarkLayout() {
    if (IsActive()) MarkForLayout(GetRect());
}
void Graphic::MarkAll() {
    MarkLayout();
    MarkMaterial();
    MarkVertices();
}

void Graphic::Rebuild(CanvasStage stage) {
    if (stage != CanvasStage::PreRender) return;
    // The flags are cleared before the updates, so that a mark made during one isn't lost.
    if (std::exchange(isGeometryOld, false)) UpdateGeometry();
    if (std::exchange(isMaterialOld, false)) UpdateMaterial();
}

void Graphic::OnDisabled() {
    Engine::Get().canvasUpdates.Unregister(*this);
    // Goes past MarkLayout(), whose IsActive() check could drop the request while the graphic is
    // being disabled.
    MarkForLayout(GetRect());
}

void Graphic::FieldsSet() {
    Component::FieldsSet();
    if (IsCreated()) MarkAll();
}

void Graphic::FillMesh(Mesh& mesh) {
    mesh.Clear();
    // A transparent graphic only takes touches, so it needs no mesh.
    if (color.a <= 0) return;
    const Rect rect = GetPixelAdjustedRect();
    AddQuad(mesh, rect.GetPosition(), {rect.GetRight(), rect.GetTop()}, ToColor8(color), {0, 0}, {1, 1});
}

void Graphic::UpdateMaterial() { renderer.slots = {{ModifyMaterial(&GetUsedMaterial()), GetMainTexture()}}; }

Material* Graphic::ModifyMaterial(Material* used) const {
    // Modifiers run in the order of the components, each on the result of the one before.
    for (const auto& component : GetSceneObject().GetComponents())
        if (auto* modifier = As<IMaterialModifier>(component.get())) used = modifier->ModifyMaterial(used);
    return used;
}

}  // namespace engine
