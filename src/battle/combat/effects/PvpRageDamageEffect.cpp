/*
 * Raises the damage its unit deals by 4 more percentage points after every FrameRate calls of
 * Simulate, with no upper limit here.
 */
#include "battle/combat/effects/PvpRageDamageEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<PvpRageDamageEffect> EffectsExtension::CreatePvpRageDamageEffect(GameFrame& frame) {
    const auto effect = frame.CreateEffect<PvpRageDamageEffect>();
    if (!effect) return nullptr;
    effect->percent = 4;
    effect->currentPercent = 0;
    effect->timer = 0;
    return effect;
}

bool PvpRageDamageEffect::Simulate(GameFrame&) {
    if (++timer >= FrameRate) {
        timer = 0;
        currentPercent += percent;
    }
    // Doesn't end by itself.
    return false;
}

void PvpRageDamageEffect::PassSendDamage(GameFrame&, DamageBlock& block) {
    if (block.Healing()) return;
    // After three raises currentPercent is 12, so a hit of 50 becomes 56.
    block.ChangeDamage(
        [&](const Damage& hit) { return hit.damage + hit.damage * currentPercent / FP::_100; });
}

}  // namespace battle
