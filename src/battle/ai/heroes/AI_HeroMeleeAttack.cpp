/*
 * Strikes one enemy once per attack. Start() picks the target and starts the animation, Strike()
 * sends the damage after attackDelay steps, and the attack succeeds after attackRate steps. There
 * is no second scan, so the damage goes to the enemy chosen at the start.
 */
#include "battle/ai/heroes/AI_HeroMeleeAttack.h"

#include "battle/combat/DamageSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_HeroMeleeAttack::AI_HeroMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroAttackLeaf(gameFrame, entityRef), damage(config()->GetHeroDamageFP()) {}

int32_t AI_HeroMeleeAttack::GetAttackDelay() const { return gameFrame.IsPvp ? 0 : attackDelay; }

void AI_HeroMeleeAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        TurnTo(myTargetRef);
        if (frameCount >= attackDelay && !attackComplete) Strike();
        // Comes after the strike, so both can happen in the same step, but the attack can't
        // succeed before it has struck.
        if (frameCount >= attackRate && attackComplete) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_HeroMeleeAttack::Start() {
    // Failure stands unless the end of this method is reached, so the early returns needn't set
    // it.
    status = BTStatus::NODE_FAILURE;
    const EntityRef target = Scan(GetAttackDelay());
    if (!target.IsValid()) return;
    myTargetRef = target;
    if (!IsAlive(target)) return;
    frameCount = 0;
    attackComplete = false;
    Animate();
    status = BTStatus::NODE_RUNNING;
}

void AI_HeroMeleeAttack::Strike() {
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, myTargetRef, damage, DamageType::Normal);
    myTargetRef = {};
    attackComplete = true;
}

void AI_HeroMeleeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, attackDelay, attackComplete, myTargetRef);
}

}  // namespace battle
