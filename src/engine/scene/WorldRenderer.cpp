/*
 * Keeps a renderer's materials in numbered slots and passes meshes to the draw list once for each
 * slot that has a material to use. Slot 0 is "material", and slot n above it is added[n - 1]. Only
 * slot 0 falls back to the kind's material; an empty later slot draws nothing.
 */
#include "engine/scene/WorldRenderer.h"

#include <algorithm>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(WorldRenderer);

void WorldDrawing::Add(DrawItem item) const {
    item.clip = clip;
    // Multiplied, so an item with alpha 0.5 on a canvas with alpha 0.5 is drawn with 0.25.
    item.alpha *= alpha;
    item.maskDepth = maskDepth;
    item.takesFog = !isOnCanvas;
    list.Add(item);
}

Material* WorldRenderer::GetMaterial(int slot) const {
    if (slot == 0) return material.Get();
    return slot > 0 && slot < GetMaterialCount() ? added[static_cast<size_t>(slot) - 1].Get() : nullptr;
}

Material* WorldRenderer::GetUsedMaterial(int slot) const {
    Material* const own = GetMaterial(slot);
    return own || slot > 0 ? own : &GetKindMaterial();
}

void WorldRenderer::SetMaterial(Material* value, int slot) {
    if (slot == 0)
        material = value;
    else if (slot > 0 && slot < GetMaterialCount())
        added[static_cast<size_t>(slot) - 1] = value;
}

void WorldRenderer::RemoveMaterial(const Material* value) {
    if (material == value) material = nullptr;
    std::erase_if(added, [value](const auto& one) { return one == value; });
}

Material& WorldRenderer::GetOwnMaterial(int slot) {
    Material* const present = GetMaterial(slot);
    // An earlier copy counts only while it is still in the slot. If another material was set
    // since, that one is copied anew and the earlier copy is dropped.
    for (const Own& one : own)
        if (one.slot == slot && one.material.get() == present) return *one.material;
    std::erase_if(own, [slot](const Own& one) { return one.slot == slot; });
    const Own& made =
        own.emplace_back(Own{slot, std::make_unique<Material>(present ? *present : GetKindMaterial())});
    SetMaterial(made.material.get(), slot);
    return *made.material;
}

void WorldRenderer::AddMesh(const WorldDrawing& drawing, const Mesh& mesh, Texture* texture,
                            const glm::mat4& matrix) const {
    for (int slot = 0; slot < GetMaterialCount(); ++slot)
        if (Material* const used = GetUsedMaterial(slot))
            drawing.Add({.mesh = &mesh, .material = used, .texture = texture, .matrix = matrix});
}

}  // namespace engine
