/*
 * Plays one melee strike over several visits: the ready visit starts the swing, and the running
 * visits count up to the hit at attackDelay and to success at attackRate.
 */
#include "battle/ai/heroes/AI_PvpGoldHeroMeleeAttack.h"

#include "battle/combat/DamageSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_PvpGoldHeroMeleeAttack::AI_PvpGoldHeroMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroAttackLeaf(gameFrame, entityRef), damage(config()->GetDamageFP()) {}

void AI_PvpGoldHeroMeleeAttack::Visit() {
    const EntityRef target = Scan();
    if (!IsAttackable(target)) {
        // Also ends a swing that has already begun when no enemy is left in reach.
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        // Counts from 1 instead of 0, so the hit comes one step earlier than a knight's.
        frameCount = 1;
        attackComplete = false;
        Animate();
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        TurnTo(target);
        // The flag limits a swing to one hit, as the count stays at or above attackDelay
        // afterwards. With an attackDelay of 5, the hit falls on the fourth visit after the start.
        if (frameCount >= attackDelay && !attackComplete) {
            gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, target, damage, DamageType::Normal);
            attackComplete = true;
        }
        if (frameCount >= attackRate) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_PvpGoldHeroMeleeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, attackComplete);
}

}  // namespace battle
