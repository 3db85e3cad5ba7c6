/*
 * Builds the meshes of a stretch of land on demand and draws them. The first AddTo after loading
 * clears the parts and calls Build, which fills meshes from GetMesh; later calls reuse them.
 */
#include "meta/map/land/MapStretch.h"

#include <cmath>

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(MapStretch);

engine::Material& MapStretch::GetKindMaterial() const {
    static auto* material = new engine::Material(engine::Shader::GetBuiltIn("Sprite"));
    return *material;
}

void MapStretch::AddTo(const engine::WorldDrawing& drawing) {
    if (std::exchange(isMeshOld, false)) {
        parts.clear();
        Build();
    }
    for (const Part& part : parts)
        AddMesh(drawing, part.mesh, part.texture.Get(), GetTransform().GetMatrix());
}

engine::Mesh& MapStretch::GetMesh(const engine::Sprite& picture) {
    // Only the last part is compared, because reusing an earlier one would change the order in
    // which pictures cover each other.
    if (parts.empty() || parts.back().texture != picture.texture) parts.push_back({picture.texture, {}});
    return parts.back().mesh;
}

std::optional<engine::WorldRenderer::Reach> MapStretch::GetReach() const {
    // Trees may extend beyond the edges by "over".
    constexpr float width = 1.1f, over = 0.25f;
    // Half the diagonal plus the overhang: for heights 0 to 1, about 0.74 + 0.25 = 0.99.
    const float radius = std::hypot(width, top - bottom) / 2 + over;
    return Reach{GetTransform().ToWorld({0, (bottom + top) / 2, 0}), radius * GetTransform().GetScale().y};
}

}  // namespace meta
