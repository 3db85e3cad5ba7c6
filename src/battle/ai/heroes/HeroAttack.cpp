/*
 * Reads the attack settings that the heroes' attack leaves share, and gives them helpers to find,
 * check and turn to a target.
 */
#include "battle/ai/heroes/HeroAttack.h"

#include "battle/combat/targeting/HeroEnemyScanner.h"
#include "battle/world/GameFrame.h"

namespace battle {

HeroAttackLeaf::HeroAttackLeaf(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      attackDistance(config()->GetAttackRangeFP()),
      angle(config()->GetAttackAngleFP()),
      attackRate(config()->GetAttackRateInFrameCount()),
      attackDelay(config()->GetAttackDelay()) {}

// This leaf keeps no target between calls, so calls in different steps may return different
// enemies.
EntityRef HeroAttackLeaf::Scan(int32_t delay) {
    return HeroEnemyScanner::ScanEnemy(gameFrame, entityRef, attackDistance, delay, angle);
}

bool HeroAttackLeaf::IsAttackable(const EntityRef& target) const {
    // The validity test has to come first, so that an invalid reference doesn't reach the entity
    // lookup. IsAlive relies on this order too.
    return target.IsValid() && gameFrame.GetGameEntity(target)->IsAttackable();
}

bool HeroAttackLeaf::IsAlive(const EntityRef& target) const {
    return IsAttackable(target) && !gameFrame.GetGameEntity(target)->HealthComponent.IsDead();
}

void HeroAttackLeaf::Animate(int32_t variant) {
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true, variant});
}

void HeroAttackLeaf::TurnTo(const EntityRef& target) {
    // The flag depends only on the hero's side, not on where the target stands.
    const bool inverse = entity()->AgentController.controllerID == AgentType::Enemy;
    gameFrame.Send(entityRef, TurnEvent{entityRef, target, 90, inverse, AttackType::Melee});
}

}  // namespace battle
