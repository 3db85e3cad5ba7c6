#pragma once

#include <vector>

#include "meta/map/land/MapStretch.h"

namespace meta {

// The ground between two heights of the map. A "share" below 1 covers only that part of the land, in patches.
struct GroundLayer {
    engine::Ref<engine::Sprite> tile;
    float share = 1;
    float patch = 0.35f;
    float from = -100;
    float to = 100;
};
BOOST_DESCRIBE_STRUCT(GroundLayer, (), (tile, share, patch, from, to))

// The ground of the map. Each layer lies over the previous ones, and blends into them at its edges.
class MapGround : public MapStretch {
    void Build() override;
    void AddLayer(const GroundLayer& layer);

    std::vector<GroundLayer> layers;

    ENGINE_CLASS(MapGround, (MapStretch), (layers))
};

}  // namespace meta
