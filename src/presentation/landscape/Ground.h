#pragma once

#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/scene/WorldRenderer.h"

namespace presentation {

// Where something else lies over the ground, with soft edges: a share of the band between two distances from
// the middle.
struct Patches {
    engine::Ref<engine::Sprite> tile;
    float share = 0.3f;
    float from = 0;
    float to = 5;
};
BOOST_DESCRIBE_STRUCT(Patches, (), (tile, share, from, to))

// A stretch of ground with a path up the middle. All its pictures must lie on one texture: it is drawn at
// once. The same seed gives the same stretch, and any two go over into each other.
class Ground : public engine::WorldRenderer {
public:
    engine::Texture* GetTexture() const override { return ground ? ground->texture.Get() : nullptr; }
    // While the battle is made ready, not when the squad comes near.
    void OnStart() override { BuildOnce(); }
    void AddTo(const engine::WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

    // Of a place so far from the middle: it is darker under the trees.
    static float FindLight(float aside);

protected:
    engine::Material& GetKindMaterial() const override;

private:
    void OnFieldsLoaded() override { isMeshOld = true; }
    void BuildOnce();
    void Build();
    // The tile over and over, in so many cells on a side, as visible at their corners as a function says.
    template <class OpacityAt>
    void AddLayer(const engine::Sprite& tile, float wide, float height, int cells,
                  const OpacityAt& opacityAt);
    // From -1 to 1, without jumps along the way.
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

    engine::Mesh mesh;
    bool isMeshOld = true;

    ENGINE_CLASS(Ground, (engine::WorldRenderer), (ground, path, patches, pathWidth, width, length, seed))
};

}  // namespace presentation
