/*
 * Fixes a boss's damage at its first use and splits it among the remaining heroes.
 */
#include "battle/ai/bosses/BossDamage.h"

#include "battle/modes/Constants.h"
#include "battle/world/GameFrame.h"

namespace battle {

FP BossDamage::GetDamage(const GameFrame& frame) {
    if (!initDamage) damage = Constants::GetBossDamage(frame, damagePercent);
    initDamage = true;
    return damage;
}

FP BossDamage::GetShare(const GameFrame& frame) {
    const FP whole = GetDamage(frame);
    const int32_t heroes = frame.Heroes.Count();
    // Damage of 300 is 100 each for three heroes, 150 for two.
    return heroes == 0 ? FP::_0 : whole / heroes;
}

}  // namespace battle
