/*
 * Turns each road's line of points into a strip of textured quads. For each segment AddRoad lays
 * two rows of four vertices across the line, and MapStretch supplies the mesh that belongs to the
 * picture.
 */
#include "meta/map/land/MapRoads.h"

#include <array>
#include <glm/geometric.hpp>

#include "engine/types/DefineType.h"
#include "presentation/landscape/Noise.h"

namespace meta {

ENGINE_TYPE(MapRoads);

namespace {

// The number of points along each repetition of the picture.
constexpr int pointsPerTile = 10;
constexpr float roadTileSize = 0.4f;

struct Side {
    float place;  // from -1 to 1 over the width
    float opacity;
};

void AddRoad(engine::Mesh& mesh, const MapRoad& road) {
    const glm::vec4 uv = road.tile->GetOuterUv();
    // Where the fading edge begins, on the scale from -1 to 1. A width of 0.08 with an edge of
    // 0.015 gives 1 - 0.03 / 0.08 = 0.625.
    const float inner = 1 - 2 * road.edge / road.width;
    const std::array<Side, 4> sides{{{-1, 0}, {-inner, 1}, {inner, 1}, {1, 0}}};
    const auto pointAt = [&](size_t i) { return glm::vec2(road.line[2 * i], road.line[2 * i + 1]); };
    const auto addRow = [&](size_t i, int part) {
        // The neighbours on both sides give the direction, so they must not coincide.
        const glm::vec2 along = glm::normalize(pointAt(i + 1) - pointAt(i - 1));
        const glm::vec2 across(along.y, -along.x);
        const float v = static_cast<float>(part) / pointsPerTile;
        for (const Side& side : sides) {
            // Vary the width, so that the road looks natural.
            const float sway =
                road.isWhole ? 1 : 0.82f + 0.36f * presentation::Noise(pointAt(i) * 9.0f + side.place);
            // A narrow road shows only the middle of the picture instead of squeezing it: a width
            // of 0.08 uses 0.08 / 0.4 = 0.2 of it.
            const float share = road.isWhole ? 1 : road.width / roadTileSize;
            engine::Color color = road.color;
            color.a *= road.isWhole ? 1 : side.opacity;
            mesh.AddVertex({pointAt(i) + across * (side.place * sway * road.width / 2), 0},
                           engine::ToColor8(color),
                           {glm::mix(uv.x, uv.z, 0.5f + 0.5f * side.place * share), glm::mix(uv.y, uv.w, v)});
        }
    };
    const size_t count = road.line.size() / 2;
    // The end points are only neighbours, so four points give one segment, and fewer give none.
    for (size_t i = 1; i + 2 < count; ++i) {
        const int part = (road.start + static_cast<int>(i)) % pointsPerTile;
        const int first = mesh.GetVertexCount();
        addRow(i, part);
        // Segments don't share rows, because the picture ends at 10 / 10 in one segment and
        // restarts at 0 in the next.
        addRow(i + 1, part + 1);
        for (int side = 0; side < 3; ++side) {
            const int low = first + side, high = low + 4;
            mesh.AddTriangle(low, high, high + 1);
            mesh.AddTriangle(low, high + 1, low + 1);
        }
    }
}

}  // namespace

void MapRoads::Build() {
    for (const MapRoad& road : roads) AddRoad(GetMesh(*road.tile), road);
}

}  // namespace meta
