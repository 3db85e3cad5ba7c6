/*
 * Lets a hero strike an enemy in reach, in step with its attack animation. The leaf picks a target
 * on its first visit, deals the damage after attackDelay visits and succeeds after attackRate
 * visits. The sequence around it begins with the same test that it uses to ask for an interrupt,
 * which needs both a finished reload and an enemy in reach.
 */
#include "battle/ai/units/AI_HeroMeleeAttack.h"

#include "battle/ai/BehaviourTreeConditionalNode.h"
#include "battle/combat/DamageSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

// The values are read from the config once, so a bonus added to it later doesn't change the damage
// of this node.
AI_HeroMeleeAttack::AI_HeroMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      attackDistance(config()->GetAttackRangeFP()),
      angle(config()->GetAttackAngleFP()),
      attackRate(config()->GetAttackRateInFrameCount()),
      attackDelay(config()->GetAttackDelay()),
      damage(config()->GetHeroDamageFP()) {}

EntityRef AI_HeroMeleeAttack::Scan() {
    // Looks ahead to where the enemy will be when the strike lands. Duels don't.
    const FP lookAhead = gameFrame.IsPvp ? 0 : attackDelay;
    return scanner.ScanEnemy(gameFrame, entityRef, attackDistance, lookAhead, angle);
}

void AI_HeroMeleeAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        const bool inverse = entity()->AgentController.controllerID == AgentType::Enemy;
        // Goes out before Strike(), which clears myTargetRef. The events of later steps carry an
        // empty target.
        gameFrame.Send(entityRef, TurnEvent{entityRef, myTargetRef, 90, inverse, AttackType::Melee});
        // With an attackDelay of 12 and an attackRate of 30, the 12th visit after Start() strikes
        // and the 30th succeeds. If the delay were the longer one, the attack would end on the
        // visit of the strike.
        if (frameCount >= attackDelay && !attackComplete) Strike();
        if (frameCount >= attackRate && attackComplete) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_HeroMeleeAttack::Start() {
    // Each early return below leaves the node failed.
    status = BTStatus::NODE_FAILURE;
    const EntityRef target = Scan();
    if (!target.IsValid()) return;
    myTargetRef = target;
    const auto unit = gameFrame.GetGameEntity(target);
    if (!unit->IsAttackable() || unit->HealthComponent.IsDead()) return;
    frameCount = 0;
    attackComplete = false;
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
    status = BTStatus::NODE_RUNNING;
}

void AI_HeroMeleeAttack::Strike() {
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, myTargetRef, damage, DamageType::Normal);
    myTargetRef = {};
    attackComplete = true;
}

void AI_HeroMeleeAttack::State(math::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The other numbers aren't stored, since the constructor takes them from the config.
    ar(frameCount, attackDelay, attackComplete, myTargetRef);
}

AI_HeroMeleeAttackSequence::AI_HeroMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto attack = Make<AI_HeroMeleeAttack>();
    // Taken before the move, which leaves "attack" null.
    aiHeroMeleeAttack = attack.get();
    SetChildren(List(BehaviourTreeConditionalNode::Of<&BehaviourTreeNode::RequestInterrupt>(*this),
                     std::move(attack)));
}

bool AI_HeroMeleeAttackSequence::RequestInterrupt() {
    // Both are asked every time: each has side effects.
    const bool reloaded = CheckReload();
    // CanAttack() stands on the left of && so that it also runs during a reload.
    return aiHeroMeleeAttack->CanAttack() && reloaded;
}

}  // namespace battle
