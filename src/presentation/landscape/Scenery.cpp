#include "presentation/landscape/Scenery.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <numbers>

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(Scenery);

// Gives the same numbers wherever it is rolled.
class Dice {
public:
    explicit Dice(int seed) : state(static_cast<uint32_t>(seed) * 2654435761u + 1) {}
    float Roll(float from, float to) {
        state = state * 1664525u + 1013904223u;
        return from + (to - from) * static_cast<float>(state >> 8) / 16777216.0f;
    }

private:
    uint32_t state;
};

namespace {

// A picture is that many times as large as its own measure.
constexpr float scale = 4;
// What stands up leans as the camera of battles looks.
const float lean = glm::radians(55.0f);
// Over so much the path goes over into the ground.
constexpr float pathEdge = 1.3f;
// Around a landmark of size 1.
constexpr float clearing = 1.9f;
// About so large are patches of another ground.
constexpr float patchSize = 3.5f;
constexpr float patchEdge = 1.5f;

// From 0 to 1, the same at each whole place.
float Roll(const glm::ivec2& place) {
    uint32_t mixed =
        static_cast<uint32_t>(place.x) * 2654435761u ^ static_cast<uint32_t>(place.y) * 2246822519u;
    mixed = (mixed ^ mixed >> 15) * 3266489917u;
    return static_cast<float>((mixed ^ mixed >> 16) >> 8) / 16777216.0f;
}

// Hills and valleys, about from 0 to 1.
float Noise(const glm::vec2& place) {
    const glm::vec2 corner = glm::floor(place), inside = place - corner;
    const auto slope = [&](int x, int y) {
        const float angle = 2 * std::numbers::pi_v<float> * Roll(glm::ivec2(corner) + glm::ivec2(x, y));
        return glm::dot(glm::vec2(std::cos(angle), std::sin(angle)), inside - glm::vec2(x, y));
    };
    const glm::vec2 share = glm::smoothstep(glm::vec2(0), glm::vec2(1), inside);
    return 0.5f + 0.8f * glm::mix(glm::mix(slope(0, 0), slope(1, 0), share.x),
                                  glm::mix(slope(0, 1), slope(1, 1), share.x), share.y);
}

glm::vec2 SizeOf(const engine::Sprite& picture) {
    return picture.rect.GetSize() * scale / picture.pixelsPerUnit;
}

}  // namespace

engine::Material& Scenery::GetKindMaterial() const {
    static auto* material = new engine::Material(engine::Shader::GetBuiltIn("Sprite"));
    return *material;
}

void Scenery::AddTo(const engine::WorldDrawing& drawing) {
    if (!ground || !path) return;
    if (std::exchange(isMeshOld, false)) Build();
    AddMesh(drawing, mesh, GetTexture(), GetTransform().GetMatrix());
}

std::optional<engine::WorldRenderer::Reach> Scenery::GetReach() const {
    return Reach{GetTransform().GetPosition(), std::hypot(width, length) / 2 + 5};
}

void Scenery::Build() {
    mesh.Clear();
    AddGround(*ground, width, 0, 6, [this](const glm::vec2& place) { return FindLight(place, 1); });
    AddGround(*path, pathWidth + 2 * pathEdge, 0.002f, 14, [this](const glm::vec2& place) {
        const float half = pathWidth / 2 + 0.8f * Sway(place.y, place.x > 0 ? 1.0f : 4.0f);
        return FindLight(place, glm::smoothstep(0.0f, pathEdge, half - std::abs(place.x)));
    });
    for (const Patches& kind : patches)
        if (kind.tile)
            AddGround(*kind.tile, 2 * kind.to, 0.004f, 14,
                      [&](const glm::vec2& place) { return FindLight(place, FindOpacity(kind, place)); });
    const std::vector<Plant> standing = Sow();
    for (const Plant& plant : standing)
        if (shade && !plant.isFlat) AddShade(plant);
    for (const Plant& plant : standing) AddPlant(plant);
}

// The farthest first, and before them what lies.
std::vector<Scenery::Plant> Scenery::Sow() const {
    Dice dice(seed);
    std::vector<Plant> sown;
    const auto sow = [&](const Plants& kind, size_t keepsOff) {
        for (int i = 0; i < kind.count && !kind.pictures.empty(); i++) {
            const auto which = static_cast<size_t>(dice.Roll(0, static_cast<float>(kind.pictures.size())));
            const float side = (sown.size() + static_cast<size_t>(seed)) % 2 == 0 ? 1.0f : -1.0f;
            const glm::vec3 place(side * dice.Roll(kind.from, kind.to), 0, dice.Roll(-length, length) / 2);
            const float size = kind.size * dice.Roll(0.9f, 1.15f);
            const auto isNear = [&](const Plant& other) {
                return glm::distance(other.place, place) < clearing * other.size;
            };
            const engine::Sprite* const picture = kind.pictures[which].Get();
            if (picture &&
                std::none_of(sown.begin(), sown.begin() + static_cast<ptrdiff_t>(keepsOff), isNear))
                sown.push_back({picture, place, size, kind.isFlat});
        }
    };
    for (const Plants& kind : landmarks) sow(kind, sown.size());
    const size_t landmarkCount = sown.size();
    for (const Plants& kind : plants) sow(kind, landmarkCount);
    std::ranges::stable_sort(sown, [](const Plant& a, const Plant& b) {
        return a.isFlat != b.isFlat ? a.isFlat : a.place.z > b.place.z;
    });
    return sown;
}

float Scenery::Sway(float z, float salt) const {
    const float turn = 2 * std::numbers::pi_v<float> * z / length;
    // What differs from stretch to stretch is nothing at the ends.
    const float own = std::cos(turn / 2) * std::sin(3 * turn + salt + static_cast<float>(seed));
    return 0.3f * std::sin(2 * turn + salt) + 0.2f * std::sin(7 * turn + 3 * salt) + 0.5f * own;
}

float Scenery::FindOpacity(const Patches& kind, const glm::vec2& place) const {
    const auto noise = [&](const glm::vec2& at, float salt) {
        const glm::vec2 in = at / patchSize + salt;
        return 0.65f * Noise(in) + 0.35f * Noise(2.7f * in);
    };
    // Towards its ends each stretch is the same, so that the next one goes on.
    const float toEnd = length / 2 - std::abs(place.y);
    const float hill =
        glm::mix(noise({place.x, toEnd}, kind.to), noise(place, kind.to + 17.3f * static_cast<float>(seed)),
                 glm::smoothstep(0.0f, patchSize, toEnd));
    const float inside = std::min(kind.to - std::abs(place.x), std::abs(place.x) - kind.from + patchEdge);
    return glm::smoothstep(0.9f - kind.share, 1.1f - kind.share, hill) *
           glm::smoothstep(0.0f, patchEdge, inside);
}

engine::Color8 Scenery::FindLight(const glm::vec2& place, float opacity) const {
    const float aside = glm::smoothstep(pathWidth / 2, width / 3, std::abs(place.x));
    const float light =
        (1 - 0.35f * aside) * (0.9f + 0.1f * Sway(place.y, 0.7f * place.x) * std::cos(0.5f * place.x));
    return engine::ToColor8({light, light, light, opacity});
}

template <class ColorAt>
void Scenery::AddGround(const engine::Sprite& tile, float wide, float height, int cells,
                        const ColorAt& colorAt) {
    // So that a whole number of tiles fits, and the next stretch goes on.
    const float size = length / std::round(length / SizeOf(tile).y);
    const glm::ivec2 count(std::ceil(wide / 2 / size), std::round(length / size));
    const glm::vec4 uv = tile.GetOuterUv();
    std::vector<engine::Color8> colors;
    const auto addTile = [&](const glm::vec2& corner) {
        colors.clear();
        for (int i = 0; i < (cells + 1) * (cells + 1); i++) {
            const glm::vec2 share = glm::vec2(i % (cells + 1), i / (cells + 1)) / static_cast<float>(cells);
            colors.push_back(colorAt(corner + share * size));
        }
        if (std::ranges::all_of(colors, [](const engine::Color8& color) { return color.a == 0; })) return;
        const int first = mesh.GetVertexCount();
        for (int i = 0; i < (cells + 1) * (cells + 1); i++) {
            const glm::vec2 share = glm::vec2(i % (cells + 1), i / (cells + 1)) / static_cast<float>(cells);
            const glm::vec2 place = corner + share * size;
            mesh.AddVertex({place.x, height, place.y}, colors[i],
                           glm::mix(glm::vec2(uv.x, uv.y), glm::vec2(uv.z, uv.w), share));
        }
        for (int i = 0; i < cells * cells; i++) {
            const int low = first + i / cells * (cells + 1) + i % cells, high = low + cells + 1;
            mesh.AddTriangle(low, high, high + 1);
            mesh.AddTriangle(low, high + 1, low + 1);
        }
    };
    for (int row = 0; row < count.y; row++)
        for (int column = -count.x; column < count.x; column++)
            addTile(glm::vec2(column, row) * size - glm::vec2(0, length / 2));
}

void Scenery::AddShade(const Plant& plant) {
    const engine::Sprite& picture = *plant.picture;
    const float wide = picture.textureRect.width / picture.pixelsPerUnit * shade->pixelsPerUnit /
                       shade->rect.width * plant.size;
    AddPicture(*shade, plant.place + glm::vec3(-0.2f * wide, 0, 0), {1.25f * wide, 0, 0}, {0, 0, 0.8f * wide},
               engine::ToColor8({0, 0, 0, 0.45f}));
}

void Scenery::AddPlant(const Plant& plant) {
    const glm::vec3 up = plant.isFlat ? glm::vec3(0, 0, 1) : glm::vec3(0, std::cos(lean), std::sin(lean));
    AddPicture(*plant.picture, plant.place, {plant.size, 0, 0}, up * plant.size,
               FindLight({plant.place.x, plant.place.z}, 1));
}

void Scenery::AddPicture(const engine::Sprite& picture, const glm::vec3& foot, const glm::vec3& right,
                         const glm::vec3& up, engine::Color8 color) {
    const glm::vec4 uv = picture.GetOuterUv();
    // What packing has cut away belongs to the picture, too.
    const float pixel = scale / picture.pixelsPerUnit;
    const glm::vec2 low = (glm::vec2(picture.margin) - picture.pivot * picture.rect.GetSize()) * pixel;
    const glm::vec2 high = low + picture.textureRect.GetSize() * pixel;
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
