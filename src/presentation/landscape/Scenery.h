#pragma once

#include <string>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/scene/WorldRenderer.h"

namespace presentation {

// Things that stand about beside the path.
struct Plants {
    std::vector<engine::Ref<engine::Sprite>> pictures;
    int count = 0;
    // How far from the middle of the path, on either side.
    float from = 7;
    float to = 18;
    float size = 1;
};
BOOST_DESCRIBE_STRUCT(Plants, (), (pictures, count, from, to, size))

// A stretch of a landscape: ground, a path up the middle, and what grows beside it. All its pictures must lie
// on one texture: it is drawn at once. The same seed gives the same stretch, and any two go on in each other.
class Scenery : public engine::WorldRenderer {
public:
    void AddTo(const engine::WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

protected:
    engine::Material& GetKindMaterial() const override;

private:
    struct Plant {
        const engine::Sprite* picture;
        glm::vec3 place;
        float size;
    };

    void OnFieldsLoaded() override { isMeshOld = true; }
    void Build();
    // The tile over and over, in so many cells on a side, whose corners have the color that a function gives.
    template <class ColorAt>
    void AddGround(const engine::Sprite& tile, float wide, float height, int cells, const ColorAt& colorAt);
    void AddPlant(const Plant& plant);
    // From -1 to 1, without jumps along the way.
    float Sway(float z, float salt) const;
    engine::Color8 FindLight(const glm::vec2& place, float opacity) const;

    engine::Ref<engine::Sprite> ground;
    engine::Ref<engine::Sprite> path;
    std::vector<Plants> plants;
    float pathWidth = 10.8f;
    float width = 44;
    float length = 25;
    int seed = 0;

    engine::Mesh mesh;
    bool isMeshOld = true;

    ENGINE_CLASS(Scenery, (engine::WorldRenderer), (ground, path, plants, pathWidth, width, length, seed))
};

}  // namespace presentation
