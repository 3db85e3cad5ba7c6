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
// on one texture: it is drawn at once. The same seed gives the same stretch.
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
        engine::Color8 color;
        bool liesDown;
    };

    void OnFieldsLoaded() override { isMeshOld = true; }
    void Build();
    void AddGround(const engine::Sprite& tile, float width, float height);
    void AddPlant(const Plant& plant);
    void AddEdge(std::vector<Plant>& plants, class Dice& dice) const;

    engine::Ref<engine::Sprite> ground;
    engine::Ref<engine::Sprite> path;
    // A soft spot that hides where the two meet, in the colour of the ground.
    engine::Ref<engine::Sprite> edge;
    engine::Color edgeColor{1};
    std::vector<Plants> plants;
    float pathWidth = 10.8f;
    float width = 44;
    float length = 25;
    int seed = 0;

    engine::Mesh mesh;
    bool isMeshOld = true;

    ENGINE_CLASS(Scenery, (engine::WorldRenderer),
                 (ground, path, edge, edgeColor, plants, pathWidth, width, length, seed))
};

}  // namespace presentation
