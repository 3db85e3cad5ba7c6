#include "presentation/landscape/Scenery.h"

#include <algorithm>
#include <cmath>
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

// Of a pixel.
constexpr float unit = 0.04f;
// What stands up leans as the camera of battles looks.
const float lean = glm::radians(55.0f);
// Over so much the path goes over into the ground.
constexpr float pathEdge = 1.3f;

glm::vec2 SizeOf(const engine::Sprite& picture) { return picture.rect.GetSize() * unit; }

}  // namespace

engine::Material& Scenery::GetKindMaterial() const {
    static auto* material = new engine::Material(engine::Shader::GetBuiltIn("Sprite"));
    return *material;
}

void Scenery::AddTo(const engine::WorldDrawing& drawing) {
    if (!ground || !path) return;
    if (std::exchange(isMeshOld, false)) Build();
    AddMesh(drawing, mesh, ground->texture.Get(), GetTransform().GetMatrix());
}

std::optional<engine::WorldRenderer::Reach> Scenery::GetReach() const {
    return Reach{GetTransform().GetPosition(), std::hypot(width, length) / 2 + 5};
}

void Scenery::Build() {
    mesh.Clear();
    AddGround(*ground, width, 0, 4, [this](const glm::vec2& place) { return FindLight(place, 1); });
    AddGround(*path, pathWidth + 2 * pathEdge, 0.002f, 12, [this](const glm::vec2& place) {
        const float half = pathWidth / 2 + 0.8f * Sway(place.y, place.x > 0 ? 1.0f : 4.0f);
        return FindLight(place, glm::smoothstep(0.0f, pathEdge, half - std::abs(place.x)));
    });
    Dice dice(seed);
    std::vector<Plant> standing;
    for (const Plants& kind : plants) {
        if (kind.pictures.empty()) continue;
        for (int i = 0; i < kind.count; i++) {
            const auto which = static_cast<size_t>(dice.Roll(0, static_cast<float>(kind.pictures.size())));
            const float side = i % 2 == 0 ? 1.0f : -1.0f;
            const glm::vec3 place(side * dice.Roll(kind.from, kind.to), 0, dice.Roll(-length, length) / 2);
            const float size = kind.size * dice.Roll(0.9f, 1.15f);
            if (const engine::Sprite* picture = kind.pictures[which].Get())
                standing.push_back({picture, place, size});
        }
    }
    std::ranges::stable_sort(standing, [](const Plant& a, const Plant& b) { return a.place.z > b.place.z; });
    for (const Plant& plant : standing) AddPlant(plant);
}

float Scenery::Sway(float z, float salt) const {
    const float turn = 2 * std::numbers::pi_v<float> * z / length;
    // What differs from stretch to stretch is nothing at the ends.
    const float own = std::cos(turn / 2) * std::sin(3 * turn + salt + static_cast<float>(seed));
    return 0.3f * std::sin(2 * turn + salt) + 0.2f * std::sin(7 * turn + 3 * salt) + 0.5f * own;
}

engine::Color8 Scenery::FindLight(const glm::vec2& place, float opacity) const {
    const float light = 0.9f + 0.1f * Sway(place.y, 0.7f * place.x) * std::cos(0.5f * place.x);
    return engine::ToColor8({light, light, light, opacity});
}

template <class ColorAt>
void Scenery::AddGround(const engine::Sprite& tile, float wide, float height, int cells,
                        const ColorAt& colorAt) {
    // So that a whole number of tiles fits, and the next stretch goes on.
    const float size = length / std::round(length / SizeOf(tile).y) / static_cast<float>(cells);
    const glm::ivec2 count(std::ceil(wide / 2 / size), std::round(length / size));
    const glm::vec4 uv = tile.GetOuterUv();
    const auto addCell = [&](const glm::ivec2& cell) {
        constexpr glm::ivec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        glm::vec2 places[4];
        engine::Color8 colors[4];
        for (int i = 0; i < 4; i++) {
            places[i] = glm::vec2(cell + corners[i]) * size - glm::vec2(0, length / 2);
            colors[i] = colorAt(places[i]);
        }
        if (std::ranges::all_of(colors, [](const engine::Color8& color) { return color.a == 0; })) return;
        const int first = mesh.GetVertexCount();
        const glm::ivec2 inTile((cell.x % cells + cells) % cells, cell.y % cells);
        for (int i = 0; i < 4; i++) {
            const glm::vec2 share = glm::vec2(inTile + corners[i]) / static_cast<float>(cells);
            mesh.AddVertex({places[i].x, height, places[i].y}, colors[i],
                           glm::mix(glm::vec2(uv.x, uv.y), glm::vec2(uv.z, uv.w), share));
        }
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first, first + 2, first + 3);
    };
    for (int row = 0; row < count.y; row++)
        for (int column = -count.x; column < count.x; column++) addCell({column, row});
}

void Scenery::AddPlant(const Plant& plant) {
    const engine::Sprite& picture = *plant.picture;
    const glm::vec3 up(0, std::cos(lean), std::sin(lean));
    const glm::vec4 uv = picture.GetOuterUv();
    // What packing has cut away belongs to the picture, too.
    const glm::vec2 low =
        (glm::vec2(picture.margin) - picture.pivot * picture.rect.GetSize()) * unit * plant.size;
    const glm::vec2 high = low + picture.textureRect.GetSize() * unit * plant.size;
    const int first = mesh.GetVertexCount();
    const engine::Color8 color = engine::ToColor8(engine::white);
    const auto corner = [&](float x, float y, float u, float v) {
        mesh.AddVertex(plant.place + glm::vec3(x, 0, 0) + up * y, color, {u, v});
    };
    corner(low.x, low.y, uv.x, uv.y);
    corner(low.x, high.y, uv.x, uv.w);
    corner(high.x, high.y, uv.z, uv.w);
    corner(high.x, low.y, uv.z, uv.y);
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first, first + 2, first + 3);
}

}  // namespace presentation
