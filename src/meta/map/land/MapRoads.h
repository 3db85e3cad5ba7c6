#pragma once

#include <vector>

#include "meta/map/land/MapStretch.h"

namespace meta {

// A picture repeated along a line. Its first and last points only set the direction of the road there.
struct MapRoad {
    engine::Ref<engine::Sprite> tile;
    // Includes both edges, over which the road fades out.
    float width = 0.08f;
    float edge = 0.015f;
    engine::Color color = engine::white;
    // Whether the whole picture is used, without fading, as for a bridge.
    bool isWhole = false;
    // The number of points before this stretch, so that the picture continues without a seam.
    int start = 0;
    // The x and y of each point, in turn.
    std::vector<float> line;
};
BOOST_DESCRIBE_STRUCT(MapRoad, (), (tile, width, edge, color, isWhole, start, line))

// Roads, rivers and bridges.
class MapRoads : public MapStretch {
    void Build() override;

    std::vector<MapRoad> roads;

    ENGINE_CLASS(MapRoads, (MapStretch), (roads))
};

}  // namespace meta
