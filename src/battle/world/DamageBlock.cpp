/*
 * Adds up and edits the parts of a hit.
 */
#include "battle/world/DamageBlock.h"

namespace battle {

void DamageBlock::ModifyDamage(int32_t index, const Damage& damage) {
    if (index >= 0 && index < damages.Count) damages.Set(index, damage);
}

FP DamageBlock::GrabDamage() const {
    FP sum;
    // An invulnerable target loses nothing, whatever the parts say, but GrabAll() ignores this
    // flag.
    if (invulnerability) return sum;
    for (int32_t i = 0; i < damages.Count; i++) {
        const Damage damage = damages.Get(i);
        if (damage.damageType != DamageType::Healing) sum += damage.realDamage;
    }
    return sum;
}

FP DamageBlock::GrabAll() const {
    FP sum;
    for (int32_t i = 0; i < damages.Count; i++) sum += damages.Get(i).realDamage;
    return sum;
}

// One part that doesn't heal is enough for false; a hit without parts counts as healing.
bool DamageBlock::Healing() const {
    for (int32_t i = 0; i < damages.Count; i++) {
        if (damages.Get(i).damageType != DamageType::Healing) return false;
    }
    return true;
}

}  // namespace battle
