#include "meta/map/land/MapGround.h"

#include <array>
#include <cmath>
#include <glm/common.hpp>

#include "engine/types/DefineType.h"
#include "presentation/landscape/Noise.h"

using presentation::Noise;

namespace meta {

ENGINE_TYPE(MapGround);

namespace {

constexpr float tileSize = 0.4f;
constexpr int cells = 7;         // along each side of a tile
constexpr int side = cells + 1;  // corners along each side, where light and opacity are computed
constexpr float width = 1.2f;    // of the land
// The height over which one biome blends into the next.
constexpr float border = 0.7f;

float FindOpacity(const GroundLayer& layer, const glm::vec2& place) {
    // Noise makes the border between two biomes uneven.
    const float height = place.y + 0.9f * (Noise(place * 2.3f) - 0.5f) + 0.3f * (Noise(place * 7.0f) - 0.5f);
    const float inside = glm::smoothstep(layer.from - border / 2, layer.from + border / 2, height) *
                         (1 - glm::smoothstep(layer.to - border / 2, layer.to + border / 2, height));
    if (layer.share >= 1) return inside;
    const glm::vec2 turned(0.8f * place.x - 0.6f * place.y, 0.6f * place.x + 0.8f * place.y);
    const glm::vec2 in = turned / layer.patch + 31.7f * layer.share;
    const float hill = 0.65f * Noise(in) + 0.35f * Noise(2.7f * in);
    return inside * glm::smoothstep(0.88f - layer.share, 1.12f - layer.share, hill);
}

// The land is darker at the sides, to draw attention to the road in the middle.
float FindLight(const glm::vec2& place) {
    const float hills = 0.16f * (Noise(place * 1.7f) - 0.5f);
    return std::min(0.92f + hills, 1.0f) * (1 - 0.3f * glm::smoothstep(0.3f, 0.6f, std::abs(place.x)));
}

}  // namespace

void MapGround::Build() {
    for (const GroundLayer& layer : layers)
        if (layer.tile && layer.from - border < top && layer.to + border > bottom) AddLayer(layer);
}

void MapGround::AddLayer(const GroundLayer& layer) {
    engine::Mesh& mesh = GetMesh(*layer.tile);
    const glm::vec4 uv = layer.tile->GetOuterUv();
    std::array<bool, side * side> isSeen{};
    const auto addTile = [&](const glm::vec2& corner) {
        const int first = mesh.GetVertexCount();
        for (int i = 0; i < side * side; i++) {
            const glm::vec2 share = glm::vec2(i % side, i / side) / static_cast<float>(cells);
            const glm::vec2 place = corner + share * tileSize;
            const float light = FindLight(place), opacity = FindOpacity(layer, place);
            isSeen[static_cast<size_t>(i)] = opacity > 0;
            mesh.AddVertex({place, 0}, engine::ToColor8({light, light, light, opacity}),
                           glm::mix(glm::vec2(uv.x, uv.y), glm::vec2(uv.z, uv.w), share));
        }
        for (int i = 0; i < cells * cells; i++) {
            const int low = i / cells * side + i % cells, high = low + side;
            const auto sees = [&](int one) { return isSeen[static_cast<size_t>(one)]; };
            if (!sees(low) && !sees(low + 1) && !sees(high) && !sees(high + 1)) continue;
            mesh.AddTriangle(first + low, first + high, first + high + 1);
            mesh.AddTriangle(first + low, first + high + 1, first + low + 1);
        }
    };
    // The height of a stretch is a multiple of the tile size.
    const int rows = static_cast<int>(std::lround((top - bottom) / tileSize));
    const int columns = static_cast<int>(width / tileSize);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            addTile(glm::vec2(static_cast<float>(column) * tileSize - width / 2,
                              bottom + static_cast<float>(row) * tileSize));
}

}  // namespace meta
