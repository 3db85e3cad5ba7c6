/*
 * Damages and knocks back the enemies that a scan finds in a sector ahead of the unit, then takes
 * gold if the gold runner is in the same sector. The sequence checks the reload and looks for a
 * target before the strike, and reloads after it. That target only sets the strike off: who gets
 * hit is decided by a new scan at the moment of the blow.
 */
#include "battle/ai/mobs/AI_CorpseAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/mobs/AI_AttackGoldRunner.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t knockBackDuration = 9;

}  // namespace

AI_CorpseAttack::AI_CorpseAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo)
    : AI_StandingAttack(gameFrame, entityRef, turnTo),
      attackDistance(config()->GetAttackRangeFP()),
      angle(config()->GetAttackAngleFP()),
      goldDamage(GetStolenGold(*config())) {}

void AI_CorpseAttack::Attack() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    for (const EntityRef& enemy : SearchEnemyExtension::ScanSeveralEnemiesByDistanceAndSector(
             gameFrame, entityRef, attackDistance, 0, angle, false)) {
        // The final 0 is the distance, where AI_DarkKnightAttack passes its knockBackDistance. The
        // victim gets an effect of 9 steps with no distance of its own.
        const auto knockBack = EffectsExtension::CreateKnockBackEffect(
            gameFrame, entityRef, enemy, entity()->TransformComponent.Forward(), knockBackDuration, 0);
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal,
                                 EffectsExtension::RefOf(knockBack));
    }
    Rob();
}

// The gold runner needs its own scan, with the same reach and angle as the blow. One event goes to
// the runner for the animation, the other carries the amount, which was fixed at construction.
void AI_CorpseAttack::Rob() {
    const EntityRef carrier =
        SearchEnemyExtension::ScanGoldRunnerDistanceAndSector(gameFrame, entityRef, attackDistance, angle);
    if (!carrier.IsValid()) return;
    gameFrame.Send(carrier, StealGoldAnimationEvent{false});
    gameFrame.Send(StealGoldEvent{goldDamage});
}

AI_CorpseAttackSequence::AI_CorpseAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                                 bool turnTo, bool canBeInterrupted)
    : TargetedSequence(gameFrame, entityRef), canBeInterrupted(canBeInterrupted) {
    SetChildren({IfLoaded(), LookFor(config()->GetAttackRangeFP(), config()->GetAttackAngleFP()),
                 Make<AI_CorpseAttack>(turnTo),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::attack_reload_time, 0))});
}

}  // namespace battle
