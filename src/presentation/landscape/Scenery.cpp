/*
 * Scatters pictures of plants and landmarks over a stretch of ground and joins them into one mesh.
 * Sow rolls the positions from the seed, and Build turns them into quads, with shades below the
 * standing objects. Quads are drawn in the order in which they are added, so the sorting in Sow
 * and the two passes in Build decide what covers what. The mesh is built at the start or at the
 * next drawing after isMeshOld was set, and is reused until then.
 */
#include "presentation/landscape/Scenery.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/landscape/Ground.h"

namespace presentation {

ENGINE_TYPE(Scenery);

// A random generator that returns the same numbers on all platforms.
class Dice {
public:
    explicit Dice(int seed) : state(static_cast<uint32_t>(seed) * 2654435761u + 1) {}
    float Roll(float from, float to) {
        // The state wraps around at 32 bits, which is part of the generator.
        state = state * 1664525u + 1013904223u;
        // The low 8 bits are dropped, and the remaining 24 give a fraction below 1. Roll(0, 3)
        // cast to an integer is therefore 0, 1 or 2, a valid index for three pictures.
        return from + (to - from) * static_cast<float>(state >> 8) / 16777216.0f;
    }

private:
    uint32_t state;
};

namespace {

// Pictures are enlarged by this factor.
constexpr float sceneryScale = 4;
// Standing objects are tilted to face the camera of battles, which looks down at this angle.
const float lean = glm::radians(55.0f);
// The radius that is kept free around a landmark of size 1.
constexpr float clearing = 1.9f;

}  // namespace

engine::Material& Scenery::GetKindMaterial() const {
    // Created on the first call and shared by all Scenery objects.
    static auto* material = new engine::Material(engine::Shader::GetBuiltIn("Sprite"));
    return *material;
}

engine::Texture* Scenery::GetTexture() const {
    // The first picture that is set stands for all of them. The result is null if there is none.
    for (const auto& kinds : {&plants, &landmarks})
        for (const Plants& kind : *kinds)
            for (const auto& picture : kind.pictures)
                if (picture) return picture->texture.Get();
    return nullptr;
}

void Scenery::BuildOnce() {
    if (std::exchange(isMeshOld, false)) Build();
}

void Scenery::AddTo(const engine::WorldDrawing& drawing) {
    BuildOnce();
    AddMesh(drawing, mesh, GetTexture(), GetTransform().GetMatrix());
}

// The radius is larger than the stretch, because trees extend beyond its edges.
std::optional<engine::WorldRenderer::Reach> Scenery::GetReach() const {
    return Reach{GetTransform().GetPosition(), length};
}

void Scenery::Build() {
    mesh.Clear();
    const std::vector<Plant> standing = Sow();
    // All shades come before all plants, otherwise the shade of a near tree would darken a farther
    // one that was already drawn.
    for (const Plant& plant : standing)
        if (shade && !plant.isFlat) AddShade(plant);
    for (const Plant& plant : standing) AddPlant(plant);
}

// Returns the objects in drawing order: first those that lie flat, then the others, the farthest first.
std::vector<Scenery::Plant> Scenery::Sow() const {
    // A new generator for each call makes a rebuild with the same fields repeat the same layout.
    Dice dice(seed);
    std::vector<Plant> sown;
    const auto sow = [&](const Plants& kind, size_t keepsOff) {
        // A rejected object isn't rolled again, so fewer than count may stand in the end.
        for (int i = 0; i < kind.count && !kind.pictures.empty(); i++) {
            const auto which = static_cast<size_t>(dice.Roll(0, static_cast<float>(kind.pictures.size())));
            // Sides alternate with the number of objects placed so far. After a rejection, the
            // next attempt is on the same side. An odd seed swaps the sides.
            const float side = (sown.size() + static_cast<size_t>(seed)) % 2 == 0 ? 1.0f : -1.0f;
            // With a length of 25, this is between -12.5 and 12.5.
            const float along = dice.Roll(-length, length) / 2;
            const glm::vec3 place(side * dice.Roll(kind.from, kind.to), 0, along);
            const float size = kind.size * dice.Roll(0.9f, 1.15f);
            const auto isNear = [&](const Plant& other) {
                return glm::distance(other.place, place) < clearing * other.size;
            };
            const engine::Sprite* const picture = kind.pictures[which].Get();
            // Only the first keepsOff entries are checked, so plants may overlap one another but
            // not crowd a landmark.
            if (picture &&
                std::none_of(sown.begin(), sown.begin() + static_cast<ptrdiff_t>(keepsOff), isNear))
                sown.push_back({picture, place, size, kind.isFlat});
        }
    };
    // The size is taken before the kind is sown, so landmarks keep off those of earlier kinds, but
    // not off their own kind.
    for (const Plants& kind : landmarks) sow(kind, sown.size());
    const size_t landmarkCount = sown.size();
    for (const Plants& kind : plants) sow(kind, landmarkCount);
    // Flat objects come first, then a larger z, which is farther away. A stable sort keeps the
    // sown order for equal ones, so the result is the same everywhere.
    std::ranges::stable_sort(sown, [](const Plant& a, const Plant& b) {
        return a.isFlat != b.isFlat ? a.isFlat : a.place.z > b.place.z;
    });
    return sown;
}

void Scenery::AddShade(const Plant& plant) {
    const engine::Sprite& picture = *plant.picture;
    // The ratio of the plant's width to that of the shade. A plant 2 units wide over a shade of
    // 0.5 units gives 4 at size 1. The common sceneryScale cancels out and is applied in
    // AddPicture.
    const float wide = picture.textureRect.width / picture.pixelsPerUnit * shade->pixelsPerUnit /
                       shade->rect.width * plant.size;
    AddPicture(*shade, plant.place + glm::vec3(-0.2f * wide, 0, 0), {1.25f * wide, 0, 0}, {0, 0, 0.8f * wide},
               engine::ToColor8({0, 0, 0, 0.45f}));
}

void Scenery::AddPlant(const Plant& plant) {
    const glm::vec3 up = plant.isFlat ? glm::vec3(0, 0, 1) : glm::vec3(0, std::cos(lean), std::sin(lean));
    // The same falloff as on the ground, slightly darker: 15 or more from the middle, it is 0.95 *
    // 0.65, about 0.62.
    const float light = 0.95f * Ground::FindLight(plant.place.x);
    AddPicture(*plant.picture, plant.place, {plant.size, 0, 0}, up * plant.size,
               engine::ToColor8({light, light, light, 1}));
}

void Scenery::AddPicture(const engine::Sprite& picture, const glm::vec3& foot, const glm::vec3& right,
                         const glm::vec3& up, engine::Color8 color) {
    const glm::vec4 uv = picture.GetOuterUv();
    // Add the transparent margin that was cut off when the picture was packed.
    const float pixel = sceneryScale / picture.pixelsPerUnit;
    // Relative to the pivot, which ends up at foot. With a margin of 10 pixels, a pivot of 0.5, a
    // width of 100 and 100 pixels per unit, the left edge is (10 - 50) * 0.04 = -1.6.
    const glm::vec2 low = (glm::vec2(picture.margin) - picture.pivot * picture.rect.GetSize()) * pixel;
    const glm::vec2 high = low + picture.textureRect.GetSize() * pixel;
    // Must be read before the corners are added, because the triangles refer to them from this
    // index on.
    const int first = mesh.GetVertexCount();
    const auto corner = [&](float x, float y, float u, float v) {
        mesh.AddVertex(foot + right * x + up * y, color, {u, v});
    };
    corner(low.x, low.y, uv.x, uv.y);
    corner(low.x, high.y, uv.x, uv.w);
    corner(high.x, high.y, uv.z, uv.w);
    corner(high.x, low.y, uv.z, uv.y);
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first, first + 2, first + 3);
}

}  // namespace presentation
