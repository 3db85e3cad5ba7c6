/*
 * Maps screen points into the layer above the chest. The follower looks the panel up on each call,
 * so it keeps no reference to it.
 */
#include "ui/rewards/IChestPanel.h"

#include "engine/input/ScreenPoints.h"
#include "foundation/injection/IoCContainer.h"

namespace ui {

glm::vec2 IChestPanel::FindPlaceOver3D(const glm::vec2& screenPoint) {
    // If the conversion fails, this is the layer's origin.
    return engine::ScreenPointToLocal(GetOver3D(), screenPoint, &GetCameraOver3D()).value_or(glm::vec2(0));
}

std::function<glm::vec2()> IChestPanel::FollowStarPoint() {
    return [last = glm::vec2(0)]() mutable {
        if (const auto panel = foundation::ObjectExtensions::Find<IChestPanel>())
            last = panel->FindPlaceOver3D(panel->GetStarScreenPoint());
        return last;
    };
}

}  // namespace ui
