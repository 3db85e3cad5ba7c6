#pragma once

#include <vector>

#include "meta/map/BaseQuestMapItem.h"

namespace meta {

// Where the towers of one kind stand, and what each looks like. They are made from one template.
class MapItems : public engine::Component {
public:
    // In the order of their numbers.
    void Make();

private:
    engine::Ref<BaseQuestMapItem> original;
    // Before the number.
    std::string title;
    // x and y of each.
    std::vector<float> places;
    // None leaves them as they are.
    std::vector<engine::Ref<engine::Sprite>> pictures;
    // How large each picture is, beside that of the template.
    std::vector<float> sizes;

    ENGINE_CLASS(MapItems, (engine::Component), (original, title, places, pictures, sizes))
};

}  // namespace meta
