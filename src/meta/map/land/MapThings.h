#pragma once

#include <vector>

#include "meta/map/land/MapStretch.h"

namespace meta {

// The copies of a picture that stand or lie on the ground, with x, y and size of each in "places".
struct MapThing {
    engine::Ref<engine::Sprite> picture;
    bool isFlat = false;
    // The share of its height over which the picture fades into the ground.
    float fade = 0;
    std::vector<float> places;
};
BOOST_DESCRIBE_STRUCT(MapThing, (), (picture, isFlat, fade, places))

// Trees, rocks and other objects on the land, or clouds above it. Nearer objects cover those behind them.
class MapThings : public MapStretch {
    void Build() override;

    std::vector<MapThing> things;
    // The shadow of standing objects. Null draws none.
    engine::Ref<engine::Sprite> shade;
    engine::Color color = engine::white;

    ENGINE_CLASS(MapThings, (MapStretch), (things, shade, color))
};

}  // namespace meta
