/*
 * Lowers each damage amount that reaches the hero by a fixed share and leaves healing whole.
 */
#include "battle/combat/effects/ArmorTalentEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<ArmorTalentEffect> EffectsExtension::CreateArmorTalentEffect(GameFrame& frame, FP armorPercent) {
    const auto effect = frame.CreateEffect<ArmorTalentEffect>();
    if (effect) effect->armorPercent = armorPercent;
    return effect;
}

void ArmorTalentEffect::PostPassReceiveDamage(GameFrame&, DamageBlock& block) {
    if (block.Healing()) return;
    // The share is a fraction, not a number out of 100: 0.25 turns a hit of 40 into 30.
    block.ChangeDamage([&](const Damage& hit) { return hit.damage - hit.damage * armorPercent; });
}

}  // namespace battle
