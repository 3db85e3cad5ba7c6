#pragma once

#include <cstdint>

namespace battle {

// The talents that raise a TalentUsedEvent when they take effect.
enum class TalentsEnum : int32_t { FreeAbilityChanceTalent = 0, HealthRecoveryTalent = 1 };

}  // namespace battle
