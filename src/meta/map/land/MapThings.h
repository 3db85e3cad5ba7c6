#pragma once

#include <vector>

#include "meta/map/land/MapStretch.h"

namespace meta {

// Where one picture stands, or lies on the ground: x, y and size of each copy.
struct MapThing {
    engine::Ref<engine::Sprite> picture;
    bool isFlat = false;
    // So much of it goes over into the ground.
    float fade = 0;
    std::vector<float> places;
};
BOOST_DESCRIBE_STRUCT(MapThing, (), (picture, isFlat, fade, places))

// Trees, rocks and whatever else the land is full of, or clouds over it. What stands nearer covers what is
// behind it.
class MapThings : public MapStretch {
    void Build() override;

    std::vector<MapThing> things;
    // Lies darkly under what stands. None leaves it out.
    engine::Ref<engine::Sprite> shade;
    engine::Color color = engine::white;

    ENGINE_CLASS(MapThings, (MapStretch), (things, shade, color))
};

}  // namespace meta
