#pragma once

#include <deque>

#include "engine/graphics/Sprite.h"
#include "engine/scene/WorldRenderer.h"

namespace meta {

// A part of the map's land, between two heights. All its places are the map's own. It is made when it is
// first seen, and costs nothing while it isn't.
class MapStretch : public engine::WorldRenderer {
public:
    void AddTo(const engine::WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

protected:
    // What is to be seen, the lowest first, each in the mesh of its picture.
    virtual void Build() = 0;
    engine::Mesh& GetMesh(const engine::Sprite& picture);
    engine::Material& GetKindMaterial() const override;

    float bottom = 0;
    float top = 1;

private:
    void OnFieldsLoaded() override { isMeshOld = true; }

    // Neighbours with the same texture share one.
    struct Part {
        engine::Ref<engine::Texture> texture;
        engine::Mesh mesh;
    };
    std::deque<Part> parts;
    bool isMeshOld = true;

    ENGINE_CLASS(MapStretch, (engine::WorldRenderer), (bottom, top))
};

}  // namespace meta
