/*
 * Builds a melee attack on AI_BossGolemMeleeAttack that replaces only its damage step, and the
 * sequence that runs it. The sequence checks the load, looks for a target, strikes and reloads.
 */
#include "battle/ai/bosses/AI_YetiMeleeAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_YetiMeleeAttack::AI_YetiMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                                       Ptr<AI_BossScanEnemy> bossScanEnemy)
    : AI_BossGolemMeleeAttack(gameFrame, entityRef, turnTo, bossScanEnemy) {
    // Runs after the base constructor, so this value replaces whatever damage that one has set.
    damage = config()->GetDamage(0);
}

void AI_YetiMeleeAttack::ApplyDamage(const EntityRef& target) {
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, target, damage, DamageType::Normal);
}

AI_YetiMeleeAttackSequence::AI_YetiMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The order matters: the attack shares the sequence's scan node and needs its target.
    SetChildren({IfLoaded(), LookFor(0, config()->GetAttackRangeFP()), Make<AI_YetiMeleeAttack>(true, scan),
                 Make<AI_Reload>(1)});
}

}  // namespace battle
