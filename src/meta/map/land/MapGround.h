#pragma once

#include <vector>

#include "meta/map/land/MapStretch.h"

namespace meta {

// Lies over those before it: everywhere, or in patches that take a share of the land. It begins at a height.
struct GroundLayer {
    engine::Ref<engine::Sprite> tile;
    float share = 1;
    float patch = 0.35f;
    float from = -100;
    float to = 100;
};
BOOST_DESCRIBE_STRUCT(GroundLayer, (), (tile, share, patch, from, to))

// What the land consists of. One kind goes over into the next without an edge.
class MapGround : public MapStretch {
    void Build() override;
    void AddLayer(const GroundLayer& layer);

    std::vector<GroundLayer> layers;

    ENGINE_CLASS(MapGround, (MapStretch), (layers))
};

}  // namespace meta
