/*
 * Deals melee hits that carry damage but no effect, in a sequence that checks the reload, finds a
 * target, strikes and pauses.
 */
#include "battle/ai/bosses/AI_BossOgreMeleeAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

void AI_BossOgreMeleeAttack::Strike(const EntityRef& target) {
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, target, damage, DamageType::Normal);
}

void AI_BossOgreMeleeAttack::State(base::Archive& ar) {
    BossStrike::State(ar);
    // These fields are inherited, but archived here, as AI_BossGolemMeleeAttack does in an order
    // of its own.
    ar(currentIndex, count.frameCount, count.attackComplete, targetRef);
}

AI_BossOgreMeleeAttackSequence::AI_BossOgreMeleeAttackSequence(GameFrame& gameFrame,
                                                               const EntityRef& entityRef, bool turnTo)
    : TargetedSequence(gameFrame, entityRef) {
    // The pause is the sum of both times: 20 and 40 steps give 60.
    const int32_t reload = config()->GetAttackRateInFrameCount() + config()->GetSpellDurationInFrameTime();
    // AI_Count counts from 1, so a punchCount of 2 starts the reload after every strike.
    SetChildren({IfLoaded(), LookFor(0, config()->GetAttackRangeFP()),
                 Make<AI_BossOgreMeleeAttack>(turnTo, scan), Make<AI_Count>(reload, 2)});
}

}  // namespace battle
