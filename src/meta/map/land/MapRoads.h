#pragma once

#include <vector>

#include "meta/map/land/MapStretch.h"

namespace meta {

// A picture laid along a line. The line's first and last point only say where it comes from and goes to.
struct MapRoad {
    engine::Ref<engine::Sprite> tile;
    // With its edges, over which it fades out.
    float width = 0.08f;
    float edge = 0.015f;
    engine::Color color = engine::white;
    // A bridge: the whole width of the picture.
    bool isWhole = false;
    // How many points of the line lie before this stretch.
    int start = 0;
    // x and y of each.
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
