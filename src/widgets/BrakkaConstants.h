#pragma once

#include "foundation/CommonConstants.h"

namespace widgets::BrakkaConstants {

// The color of a card's quality, from 0 to 5.
inline engine::Color GetAbilityQuality(int abilityPower) {
    return foundation::CommonConstants::GetAbilityColor(abilityPower);
}

}  // namespace widgets::BrakkaConstants
