#include "presentation/landscape/Ground.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/landscape/Noise.h"

namespace presentation {

ENGINE_TYPE(Ground);

namespace {

// The pictures of the ground are enlarged by this factor.
constexpr float scale = 4;
// The width over which the path blends into the ground.
constexpr float pathEdge = 1.3f;
// The approximate size of patches of another ground.
constexpr float patchSize = 3.5f;
constexpr float patchEdge = 1.5f;
// Each stretch of ground overlaps the next one by this length, and fades out there.
constexpr float overlap = 4;
// Each side of a tile is divided into this many cells. Layers with soft edges need the finer grid.
constexpr int coarse = 9;
constexpr int fine = 14;

}  // namespace

engine::Material& Ground::GetKindMaterial() const {
    static auto* material = new engine::Material(engine::Shader::GetBuiltIn("Sprite"));
    return *material;
}

std::vector<engine::Texture*> Ground::GetTextures() const {
    std::vector<engine::Texture*> textures;
    const auto add = [&](const auto& tile) {
        if (tile) textures.push_back(tile->texture.Get());
    };
    add(ground);
    add(path);
    for (const Patches& kind : patches) add(kind.tile);
    return textures;
}

void Ground::BuildOnce() {
    if (ground && path && std::exchange(isMeshOld, false)) Build();
}

void Ground::AddTo(const engine::WorldDrawing& drawing) {
    BuildOnce();
    for (const Layer& layer : layers)
        AddMesh(drawing, layer.mesh, layer.texture.Get(), GetTransform().GetMatrix());
}

std::optional<engine::WorldRenderer::Reach> Ground::GetReach() const {
    return Reach{GetTransform().GetPosition(), std::hypot(width, length) / 2 + overlap};
}

void Ground::Build() {
    layers.clear();
    const auto pathAt = [this](const glm::vec2& place) {
        const float half = pathWidth / 2 + 0.8f * Sway(place.y, place.x > 0 ? 1.0f : 4.0f);
        return glm::smoothstep(0.0f, pathEdge, half - std::abs(place.x));
    };
    // In the overlap, the ground is left out below the path, so that one path blends directly into the next.
    AddLayer(*ground, width, 0, coarse,
             [&](const glm::vec2& place) { return place.y > length / 2 + 0.1f ? 1 - pathAt(place) : 1.0f; });
    AddLayer(*path, pathWidth + 2 * pathEdge, 0.002f, fine, pathAt);
    for (const Patches& kind : patches)
        if (kind.tile)
            AddLayer(*kind.tile, 2 * kind.to, 0.004f, fine,
                     [&](const glm::vec2& place) { return FindOpacity(kind, place); });
}

float Ground::Sway(float z, float salt) const {
    const float turn = 2 * std::numbers::pi_v<float> * z / length;
    // The part that depends on the seed is 0 at both ends, so that stretches fit together.
    const float own = std::cos(turn / 2) * std::sin(3 * turn + salt + static_cast<float>(seed));
    return 0.3f * std::sin(2 * turn + salt) + 0.2f * std::sin(7 * turn + 3 * salt) + 0.5f * own;
}

float Ground::FindOpacity(const Patches& kind, const glm::vec2& place) const {
    const auto noise = [&](const glm::vec2& at, float salt) {
        // Rotated, so that no edge of a patch is parallel or perpendicular to the path.
        const glm::vec2 in =
            glm::vec2(0.8f * at.x - 0.6f * at.y, 0.6f * at.x + 0.8f * at.y) / patchSize + salt;
        return 0.65f * Noise(in) + 0.35f * Noise(2.7f * in);
    };
    // Near the ends of a stretch, the patches don't depend on the seed, so that all stretches fit together.
    const float fromEnd = place.y - std::copysign(length / 2, place.y);
    const float hill =
        glm::mix(noise({place.x, fromEnd}, kind.to), noise(place, kind.to + 17.3f * static_cast<float>(seed)),
                 glm::smoothstep(0.0f, patchSize, std::abs(fromEnd)));
    const float inside = std::min(kind.to - std::abs(place.x), std::abs(place.x) - kind.from + patchEdge);
    return glm::smoothstep(0.9f - kind.share, 1.1f - kind.share, hill) *
           glm::smoothstep(0.0f, patchEdge, inside);
}

float Ground::FindLight(float aside) { return 1 - 0.35f * glm::smoothstep(5.0f, 15.0f, std::abs(aside)); }

engine::Color8 Ground::FindColor(const glm::vec2& place, float opacity) const {
    const float light =
        FindLight(place.x) * (0.9f + 0.1f * Sway(place.y, 0.7f * place.x) * std::cos(0.5f * place.x));
    return engine::ToColor8({light, light, light, opacity});
}

template <class OpacityAt>
void Ground::AddLayer(const engine::Sprite& tile, float wide, float height, int cells,
                      const OpacityAt& opacityAt) {
    // Scaled so that a whole number of tiles fits, and the next stretch continues the pattern.
    const float size = length / std::round(length / (tile.rect.height * scale / tile.pixelsPerUnit));
    const glm::ivec2 count(std::ceil(wide / 2 / size), std::round(length / size));
    const glm::vec4 uv = tile.GetOuterUv();
    const int side = cells + 1;
    std::vector<engine::Color8> colors(static_cast<size_t>(side * side));
    engine::Mesh& mesh = layers.emplace_back(Layer{tile.texture, {}}).mesh;
    const auto addTile = [&](const glm::vec2& corner) {
        const int first = mesh.GetVertexCount();
        for (int i = 0; i < side * side; i++) {
            const glm::vec2 share = glm::vec2(i % side, i / side) / static_cast<float>(cells);
            const glm::vec2 place = corner + share * size;
            const float fade = 1 - glm::smoothstep(0.0f, overlap, place.y - length / 2);
            const engine::Color8 color = colors[static_cast<size_t>(i)] =
                FindColor(place, opacityAt(place) * fade);
            mesh.AddVertex({place.x, height, place.y}, color,
                           glm::mix(glm::vec2(uv.x, uv.y), glm::vec2(uv.z, uv.w), share));
        }
        for (int i = 0; i < cells * cells; i++) {
            const int low = i / cells * side + i % cells, high = low + side;
            const auto isSeen = [&](int corner) { return colors[static_cast<size_t>(corner)].a > 0; };
            if (!isSeen(low) && !isSeen(low + 1) && !isSeen(high) && !isSeen(high + 1)) continue;
            mesh.AddTriangle(first + low, first + high, first + high + 1);
            mesh.AddTriangle(first + low, first + high + 1, first + low + 1);
        }
    };
    for (int row = 0; row <= count.y; row++)
        for (int column = -count.x; column < count.x; column++)
            addTile(glm::vec2(column, row) * size - glm::vec2(0, length / 2));
}

}  // namespace presentation
