/*
 * Sends out shock waves at intervals of delayStep until attackRate is reached. Visit() counts the
 * steps and switches the effect on and off, while ApplyDamage() makes one wave, hitting the
 * enemies found within scanDistance. RestoreVisual() shows a running effect again from the step
 * that it had reached.
 */
#include "battle/ai/heroes/AI_KnightSpell.h"

#include "battle/ai/attacks/AttackCount.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_KnightSpell::AI_KnightSpell(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroSpecialLeaf(gameFrame, entityRef),
      delayStep(config()->GetSpellPeriod()),
      attackRate(config()->GetSpellDuration()),
      damage(config()->GetSpellDamageFP(0)),
      scanDistance(config()->GetSpellRangeFP()),
      knockBackDistance(config()->GetFixedFloatValue(Parameter::knockback_distance, 0)),
      knockBackDuration(config()->GetIntValue(Parameter::knockback_duration_frames, 0)) {}

void AI_KnightSpell::Visit() {
    KeepPaceWithSquad();
    if (status == BTStatus::NODE_READY) {
        frameCount = 0;
        ShowEffect(true);
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        // frameCount goes up only after both checks, so the first running visit still sees 0, and
        // the visit that ends the special can still make a wave.
        if (IsDue(frameCount, delayStep)) ApplyDamage();
        if (frameCount >= attackRate) {
            ShowEffect(false);
            status = BTStatus::NODE_SUCCESS;
        }
        frameCount++;
    }
}

void AI_KnightSpell::ApplyDamage() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // The same direction, the knight's own, is passed for each enemy, wherever it stands around
    // him.
    const FPVector3 forward = entity()->TransformComponent.Forward();
    for (const EntityRef& enemy :
         SearchEnemyExtension::ScanSeveralEnemiesByDistance(gameFrame, entityRef, scanDistance, 0, true)) {
        // Each enemy gets a knock-back effect of its own. In duels the reference stays empty, so
        // the wave only does damage.
        EntityRef knockBack;
        if (!gameFrame.IsPvp) {
            knockBack = EffectsExtension::RefOf(EffectsExtension::CreateKnockBackEffect(
                gameFrame, entityRef, enemy, forward, knockBackDuration, knockBackDistance));
        }
        damageSystem->SendSpecialDamage(entityRef, enemy, damage, knockBack);
    }
}

void AI_KnightSpell::ShowEffect(bool show, int32_t update) {
    gameFrame.Send(entityRef, SetValueEvent{SetValueEvent::specialAttack, show, update},
                   SpecialEffectEvent{show});
}

void AI_KnightSpell::RestoreVisual() {
    // A special that hasn't counted a step yet, or has reached attackRate, isn't shown again.
    // Otherwise the animation is told how far it was: after 40 of 90 steps it gets 40.
    if (status == BTStatus::NODE_RUNNING && frameCount > 0 && frameCount < attackRate)
        ShowEffect(true, frameCount);
}

void AI_KnightSpell::State(base::Archive& ar) {
    HeroSpecialLeaf::State(ar);
    ar(frameCount);
}

}  // namespace battle
