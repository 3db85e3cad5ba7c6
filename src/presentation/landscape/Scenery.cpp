#include "presentation/landscape/Scenery.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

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
    AddGround(*ground, width, 0);
    AddGround(*path, pathWidth, 0.002f);
    Dice dice(seed);
    std::vector<Plant> standing;
    AddEdge(standing, dice);
    for (const Plants& kind : plants) {
        if (kind.pictures.empty()) continue;
        for (int i = 0; i < kind.count; i++) {
            const auto which = static_cast<size_t>(dice.Roll(0, static_cast<float>(kind.pictures.size())));
            const float side = i % 2 == 0 ? 1.0f : -1.0f;
            const glm::vec3 place(side * dice.Roll(kind.from, kind.to), 0, dice.Roll(-length, length) / 2);
            const float size = kind.size * dice.Roll(0.9f, 1.15f);
            if (const engine::Sprite* picture = kind.pictures[which].Get())
                standing.push_back({picture, place, size, engine::ToColor8(engine::white), false});
        }
    }
    // The farthest first, but what lies on the ground below all.
    std::ranges::stable_sort(standing, [](const Plant& a, const Plant& b) {
        return a.liesDown != b.liesDown ? a.liesDown : a.place.z > b.place.z;
    });
    for (const Plant& plant : standing) AddPlant(plant);
}

void Scenery::AddEdge(std::vector<Plant>& standing, Dice& dice) const {
    if (!edge) return;
    for (const float side : {-1.0f, 1.0f}) {
        for (float z = -length / 2; z < length / 2; z += 0.5f) {
            const glm::vec3 place(side * (pathWidth / 2 + dice.Roll(-0.35f, 0.3f)), 0.004f, z);
            standing.push_back({edge.Get(), place, dice.Roll(0.3f, 0.5f), engine::ToColor8(edgeColor), true});
        }
    }
}

void Scenery::AddGround(const engine::Sprite& tile, float wide, float height) {
    // So that a whole number of them fits, and the next stretch goes on.
    const glm::vec2 size(length / std::round(length / SizeOf(tile).y));
    const glm::vec4 uv = tile.GetOuterUv();
    const engine::Color8 color = engine::ToColor8(engine::white);
    for (float z = -length / 2; z < length / 2; z += size.y) {
        for (float x = -wide / 2; x < wide / 2; x += size.x) {
            const glm::vec2 share = glm::min(glm::vec2(1), glm::vec2(wide / 2 - x, length / 2 - z) / size);
            const glm::vec2 low(uv.x, uv.y);
            const glm::vec2 high = glm::mix(low, glm::vec2(uv.z, uv.w), share);
            const glm::vec2 end = glm::vec2(x, z) + size * share;
            const int first = mesh.GetVertexCount();
            mesh.AddVertex({x, height, z}, color, low);
            mesh.AddVertex({x, height, end.y}, color, {low.x, high.y});
            mesh.AddVertex({end.x, height, end.y}, color, high);
            mesh.AddVertex({end.x, height, z}, color, {high.x, low.y});
            mesh.AddTriangle(first, first + 1, first + 2);
            mesh.AddTriangle(first, first + 2, first + 3);
        }
    }
}

void Scenery::AddPlant(const Plant& plant) {
    const engine::Sprite& picture = *plant.picture;
    const glm::vec3 up = plant.liesDown ? glm::vec3(0, 0, 1) : glm::vec3(0, std::cos(lean), std::sin(lean));
    const glm::vec4 uv = picture.GetOuterUv();
    // What packing has cut away belongs to the picture, too.
    const glm::vec2 low =
        (glm::vec2(picture.margin) - picture.pivot * picture.rect.GetSize()) * unit * plant.size;
    const glm::vec2 high = low + picture.textureRect.GetSize() * unit * plant.size;
    const int first = mesh.GetVertexCount();
    const auto corner = [&](float x, float y, float u, float v) {
        mesh.AddVertex(plant.place + glm::vec3(x, 0, 0) + up * y, plant.color, {u, v});
    };
    corner(low.x, low.y, uv.x, uv.y);
    corner(low.x, high.y, uv.x, uv.w);
    corner(high.x, high.y, uv.z, uv.w);
    corner(high.x, low.y, uv.z, uv.y);
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first, first + 2, first + 3);
}

}  // namespace presentation
