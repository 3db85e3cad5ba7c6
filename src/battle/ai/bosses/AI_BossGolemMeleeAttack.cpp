/*
 * Deals a boss's melee hits and adds a knock-back to some of them. Strike() fills in the hit for
 * BossStrike and keeps the count, while ApplyDamage() can be replaced by a subclass without
 * disturbing that count.
 */
#include "battle/ai/bosses/AI_BossGolemMeleeAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t golemKnockBack = 9;

}  // namespace

void AI_BossGolemMeleeAttack::Strike(const EntityRef& target) {
    ApplyDamage(target);
    attackCount++;
}

void AI_BossGolemMeleeAttack::ApplyDamage(const EntityRef& target) {
    EntityRef knockBack;
    // The count rises only after the hit, so hits 1, 3 and 5 see 0, 2 and 4 and knock back. Hits
    // on a lone enemy are counted too.
    if (bossScanEnemy->HasManyTargets() && attackCount % 2 == 0) {
        knockBack = EffectsExtension::RefOf(EffectsExtension::CreateKnockBackEffect(
            gameFrame, entityRef, target, entity()->TransformComponent.Forward(), golemKnockBack, 0));
    }
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, target, damage, DamageType::Normal, knockBack);
}

void AI_BossGolemMeleeAttack::State(base::Archive& ar) {
    BossStrike::State(ar);
    ar(targetRef, damage, count.attackComplete, count.frameCount, attackCount, currentIndex);
}

AI_GolemBossMeleeAttackSequence::AI_GolemBossMeleeAttackSequence(GameFrame& gameFrame,
                                                                 const EntityRef& entityRef, bool turnTo)
    : TargetedSequence(gameFrame, entityRef) {
    // LookFor() sets "scan", and a braced list is evaluated from left to right, so it must stay
    // ahead of the strike.
    SetChildren({IfLoaded(), LookFor(0, config()->GetAttackRangeFP()),
                 Make<AI_BossGolemMeleeAttack>(turnTo, scan), Make<AI_Reload>(1)});
}

}  // namespace battle
