/*
 * Picks the directions in which rewards scatter and keeps a shared list of the flying ones, so
 * that they can be cleared together.
 */
#include "ui/rewards/UIFlyingRewardBase.h"

#include <algorithm>
#include <cstdlib>
#include <glm/gtx/rotate_vector.hpp>
#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIFlyingRewardBase);

TypeDirection UIFlyingRewardBase::GetTypeDirection(int64_t reservStars) {
    constexpr TypeDirection directions[] = {TypeDirection::right, TypeDirection::center, TypeDirection::left};
    // A negative number has a negative remainder, so abs() keeps the index within 0 to 2.
    return directions[std::abs(reservStars % 3)];
}

glm::vec2 UIFlyingRewardBase::GetTarget(TypeDirection direction, const glm::vec2& from) const {
    // At 30 degrees, left turns (0, -1) by -30 to about (-0.5, -0.87).
    const float turns = static_cast<float>(direction) - static_cast<float>(TypeDirection::center);
    return from + glm::rotate(glm::vec2(0, -1), glm::radians(turns * angleSector)) * unitSphereCoeff;
}

bool UIFlyingRewardBase::IsAnyFlying() {
    return std::ranges::any_of(fxList, [](const auto& flying) { return static_cast<bool>(flying); });
}

void UIFlyingRewardBase::ClearAllFXs() {
    // The list is emptied first, because Unregister() erases from it.
    for (const auto& flying : std::exchange(fxList, {})) {
        if (!flying) continue;
        if (auto* reward = flying->FindComponent<UIFlyingRewardBase>()) reward->Kill();
        engine::Destroy(flying);
    }
}

}  // namespace ui
