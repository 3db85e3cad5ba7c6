#pragma once

#include <cstdint>

namespace battle {

// The talents of which a battle tells when they have an effect.
enum class TalentsEnum : int32_t { FreeAbilityChanceTalent = 0, HealthRecoveryTalent = 1 };

}  // namespace battle
