#pragma once

#include <string>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/scene/WorldRenderer.h"

namespace presentation {

// Things that stand about, or lie on the ground. They may be so far from the middle of the path, on either
// side.
struct Plants {
    std::vector<engine::Ref<engine::Sprite>> pictures;
    int count = 0;
    float from = 7;
    float to = 18;
    float size = 1;
    bool isFlat = false;
};
BOOST_DESCRIBE_STRUCT(Plants, (), (pictures, count, from, to, size, isFlat))

// Where something else lies over the ground, with soft edges: a share of the band between two distances from
// the middle.
struct Patches {
    engine::Ref<engine::Sprite> tile;
    float share = 0.3f;
    float from = 0;
    float to = 5;
};
BOOST_DESCRIBE_STRUCT(Patches, (), (tile, share, from, to))

// A stretch of a landscape: ground, a path up the middle, and what grows beside it. All its pictures must lie
// on one texture: it is drawn at once. The same seed gives the same stretch, and any two go on in each other.
class Scenery : public engine::WorldRenderer {
public:
    engine::Texture* GetTexture() const override { return ground ? ground->texture.Get() : nullptr; }
    void AddTo(const engine::WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

protected:
    engine::Material& GetKindMaterial() const override;

private:
    struct Plant {
        const engine::Sprite* picture;
        glm::vec3 place;
        float size;
        bool isFlat;
    };

    void OnFieldsLoaded() override { isMeshOld = true; }
    void Build();
    // The tile over and over, in so many cells on a side, whose corners have the color that a function gives.
    template <class ColorAt>
    void AddGround(const engine::Sprite& tile, float wide, float height, int cells, const ColorAt& colorAt);
    std::vector<Plant> Sow() const;
    void AddShade(const Plant& plant);
    void AddPlant(const Plant& plant);
    // From the picture's foot: right and up.
    void AddPicture(const engine::Sprite& picture, const glm::vec3& foot, const glm::vec3& right,
                    const glm::vec3& up, engine::Color8 color);
    // From -1 to 1, without jumps along the way.
    float Sway(float z, float salt) const;
    float FindOpacity(const Patches& kind, const glm::vec2& place) const;
    engine::Color8 FindLight(const glm::vec2& place, float opacity) const;

    engine::Ref<engine::Sprite> ground;
    engine::Ref<engine::Sprite> path;
    std::vector<Patches> patches;
    std::vector<Plants> plants;
    // Around these nothing else stands.
    std::vector<Plants> landmarks;
    // Lies darkly under what stands. None leaves it out.
    engine::Ref<engine::Sprite> shade;
    float pathWidth = 10.8f;
    float width = 44;
    float length = 25;
    int seed = 0;

    engine::Mesh mesh;
    bool isMeshOld = true;

    ENGINE_CLASS(Scenery, (engine::WorldRenderer),
                 (ground, path, patches, plants, landmarks, shade, pathWidth, width, length, seed))
};

}  // namespace presentation
