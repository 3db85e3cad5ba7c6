#pragma once

#include <string>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/scene/WorldRenderer.h"

namespace presentation {

// Objects of one kind that stand or lie on the ground. "from" and "to" are distances from the middle of the
// path, on both sides.
struct Plants {
    std::vector<engine::Ref<engine::Sprite>> pictures;
    int count = 0;
    float from = 7;
    float to = 18;
    float size = 1;
    bool isFlat = false;
};
BOOST_DESCRIBE_STRUCT(Plants, (), (pictures, count, from, to, size, isFlat))

// The objects on a stretch of ground. All their pictures must be on one texture, because they are drawn in
// one call. The same seed gives the same stretch.
class Scenery : public engine::WorldRenderer {
public:
    engine::Texture* GetTexture() const override;
    // Builds the mesh while the battle is loading, not when the scenery comes into view.
    void OnStart() override { BuildOnce(); }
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
    void BuildOnce();
    void Build();
    std::vector<Plant> Sow() const;
    void AddShade(const Plant& plant);
    void AddPlant(const Plant& plant);
    // "foot" is the position of the picture's pivot. "right" and "up" are the vectors for one unit.
    void AddPicture(const engine::Sprite& picture, const glm::vec3& foot, const glm::vec3& right,
                    const glm::vec3& up, engine::Color8 color);

    std::vector<Plants> plants;
    // Landmarks are placed first, and nothing else is placed close to them.
    std::vector<Plants> landmarks;
    // The dark spot below standing objects. Null leaves it out.
    engine::Ref<engine::Sprite> shade;
    float length = 25;
    int seed = 0;

    engine::Mesh mesh;
    bool isMeshOld = true;

    ENGINE_CLASS(Scenery, (engine::WorldRenderer), (plants, landmarks, shade, length, seed))
};

}  // namespace presentation
