#pragma once

#include <vector>

#include "meta/map/BaseQuestMapItem.h"

namespace meta {

// The towers of one kind, which are created from the same template with their own positions and pictures.
class MapItems : public engine::Component {
public:
    // Creates the towers in the order of their numbers.
    void Make();

private:
    engine::Ref<BaseQuestMapItem> original;
    // Precedes the number in the name of each object.
    std::string title;
    // The x and y of each tower, in turn.
    std::vector<float> places;
    // If empty, all towers keep the picture of the template.
    std::vector<engine::Ref<engine::Sprite>> pictures;
    // The size of each picture, relative to the template's.
    std::vector<float> sizes;

    ENGINE_CLASS(MapItems, (engine::Component), (original, title, places, pictures, sizes))
};

}  // namespace meta
