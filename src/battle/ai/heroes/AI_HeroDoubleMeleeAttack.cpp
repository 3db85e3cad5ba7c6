/*
 * Strikes twice in one attack, each time for half of the hero's damage. Start() picks the target
 * and starts the animation; Visit() then counts steps, turns to the target and makes each strike
 * once its delay is over. The attack succeeds when attackRate is reached and both strikes are
 * done.
 */
#include "battle/ai/heroes/AI_HeroDoubleMeleeAttack.h"

#include "battle/combat/DamageSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t betweenStrikes = 5;

}  // namespace

AI_HeroDoubleMeleeAttack::AI_HeroDoubleMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroAttackLeaf(gameFrame, entityRef),
      attackDelay2(attackDelay + betweenStrikes),
      damage(FPMath::RoundToInt(config()->GetHeroDamageFP() / 2)) {
    // The configured rate is counted from the second strike. With an attackDelay of 10 and a rate
    // of 30, the strikes come in steps 10 and 15 and the attack ends in step 45.
    attackRate += attackDelay2;
}

void AI_HeroDoubleMeleeAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        TurnTo(currentTargetRef);
        if (frameCount >= attackDelay && !attackComplete1) StrikeFirst();
        if (frameCount >= attackDelay2 && !attackComplete2) StrikeSecond();
        if (frameCount < attackRate || !attackComplete1 || !attackComplete2) return;
        currentTargetRef = {};
        frameCount = 0;
        status = BTStatus::NODE_SUCCESS;
    }
}

void AI_HeroDoubleMeleeAttack::Start() {
    currentTargetRef = Scan(gameFrame.IsPvp ? 0 : attackDelay);
    if (!IsAttackable(currentTargetRef)) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    frameCount = 0;
    attackComplete1 = attackComplete2 = false;
    Animate();
    status = BTStatus::NODE_RUNNING;
}

void AI_HeroDoubleMeleeAttack::StrikeFirst() {
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, currentTargetRef, damage, DamageType::Normal);
    attackComplete1 = true;
}

void AI_HeroDoubleMeleeAttack::StrikeSecond() {
    // A target that is still alive gets both strikes; only a dead one is replaced.
    if (!IsAlive(currentTargetRef)) currentTargetRef = Scan();
    if (currentTargetRef.IsValid()) {
        gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, currentTargetRef, damage,
                                                        DamageType::Normal);
    }
    // Set even if nobody was found. Otherwise the attack would stay running until an enemy turned
    // up.
    attackComplete2 = true;
}

void AI_HeroDoubleMeleeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, attackComplete1, attackComplete2, currentTargetRef);
}

}  // namespace battle
