#pragma once

#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/scene/WorldRenderer.h"

namespace presentation {

// Patches of another ground with soft edges. They cover "share" of the ground whose distance from the middle
// of the path is between "from" and "to".
struct Patches {
    engine::Ref<engine::Sprite> tile;
    float share = 0.3f;
    float from = 0;
    float to = 5;
};
BOOST_DESCRIBE_STRUCT(Patches, (), (tile, share, from, to))

// A stretch of ground with a path along its middle. The same seed gives the same stretch, and all stretches
// fit together.
class Ground : public engine::WorldRenderer {
public:
    std::vector<engine::Texture*> GetTextures() const override;
    // Builds the mesh while the battle is loading, not when the ground comes into view.
    void OnStart() override { BuildOnce(); }
    void AddTo(const engine::WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

    // The brightness at this distance from the middle. It is darker under the trees at the sides.
    static float FindLight(float aside);

protected:
    engine::Material& GetKindMaterial() const override;

private:
    void OnFieldsLoaded() override { isMeshOld = true; }
    void BuildOnce();
    void Build();
    // Adds copies of a tile with this many cells per side. opacityAt returns the opacity at their corners.
    template <class OpacityAt>
    void AddLayer(const engine::Sprite& tile, float wide, float height, int cells,
                  const OpacityAt& opacityAt);
    // A curve along the stretch, from -1 to 1 and without jumps.
    float Sway(float z, float salt) const;
    float FindOpacity(const Patches& kind, const glm::vec2& place) const;
    engine::Color8 FindColor(const glm::vec2& place, float opacity) const;

    engine::Ref<engine::Sprite> ground;
    engine::Ref<engine::Sprite> path;
    std::vector<Patches> patches;
    float pathWidth = 10.8f;
    float width = 44;
    float length = 25;
    int seed = 0;

    // From the lowest to the highest.
    struct Layer {
        engine::Ref<engine::Texture> texture;
        engine::Mesh mesh;
    };
    std::vector<Layer> layers;
    bool isMeshOld = true;

    ENGINE_CLASS(Ground, (engine::WorldRenderer), (ground, path, patches, pathWidth, width, length, seed))
};

}  // namespace presentation
