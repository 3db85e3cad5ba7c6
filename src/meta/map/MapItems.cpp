#include "meta/map/MapItems.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"

namespace meta {

ENGINE_TYPE(MapItems);

void MapItems::Make() {
    for (size_t i = 0; 2 * i + 1 < places.size(); ++i) {
        BaseQuestMapItem& item = engine::Instantiate(original, this);
        item.GetSceneObject().name = fmt::format("{} {}", title, i + 1);
        const float x = places[2 * i], y = places[2 * i + 1];
        // Lower towers are nearer to the camera, so they cover those above them.
        item.GetTransform().SetLocalPosition({x, y, y / 10});
        if (i < pictures.size()) item.SetPicture(*pictures[i], i < sizes.size() ? sizes[i] : 1);
    }
}

}  // namespace meta
