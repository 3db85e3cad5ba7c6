#pragma once

#include <deque>

#include "engine/graphics/Sprite.h"
#include "engine/scene/WorldRenderer.h"

namespace meta {

// A part of the map's land between two heights, in the map's own units. Its meshes are built when it first
// comes into view.
class MapStretch : public engine::WorldRenderer {
public:
    void AddTo(const engine::WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

protected:
    // Adds all pictures from the lowest to the highest, each to the mesh that GetMesh() returns for it.
    virtual void Build() = 0;
    engine::Mesh& GetMesh(const engine::Sprite& picture);
    engine::Material& GetKindMaterial() const override;

    float bottom = 0;
    float top = 1;

private:
    void OnFieldsLoaded() override { isMeshOld = true; }

    // Consecutive pictures with the same texture share a part.
    struct Part {
        engine::Ref<engine::Texture> texture;
        engine::Mesh mesh;
    };
    std::deque<Part> parts;
    bool isMeshOld = true;

    ENGINE_CLASS(MapStretch, (engine::WorldRenderer), (bottom, top))
};

}  // namespace meta
