/*
 * Changes only the damage of AI_BossGolemMeleeAttack and leaves the course of the attack to it.
 * ApplyDamage() asks BossDamage for the amount anew at each hit.
 */
#include "battle/ai/bosses/AI_KelgonMeleeAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_KelgonMeleeAttack::AI_KelgonMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                                           Ptr<AI_BossScanEnemy> bossScanEnemy)
    : AI_BossGolemMeleeAttack(gameFrame, entityRef, turnTo, bossScanEnemy),
      bossDamage(config()->GetFixedFloatValue(Parameter::damage_percent, FP::_0_50)) {}

void AI_KelgonMeleeAttack::ApplyDamage(const EntityRef& target) {
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, target, bossDamage.GetDamage(gameFrame),
                                                    DamageType::Normal);
}

void AI_KelgonMeleeAttack::State(base::Archive& ar) {
    AI_BossGolemMeleeAttack::State(ar);
    // AI_KelgonSplashAttack stores the same two values the other way round, so neither order can
    // be copied to the other class.
    ar(bossDamage.damage, bossDamage.initDamage);
}

AI_KelgonMeleeAttackSequence::AI_KelgonMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                                           bool turnTo)
    : TargetedSequence(gameFrame, entityRef) {
    // The attack gets this sequence's own scanner, so both work with the same one.
    SetChildren({IfLoaded(), LookFor(0, config()->GetAttackRangeFP()),
                 Make<AI_KelgonMeleeAttack>(turnTo, scan), Make<AI_Reload>(1)});
}

}  // namespace battle
