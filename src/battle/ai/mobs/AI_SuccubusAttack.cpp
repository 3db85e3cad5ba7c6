/*
 * Makes a unit retreat and shoot at the same time. Each visit first checks the target, then sets a
 * new step of the retreat, and only then advances the attack count that decides when a bolt is
 * fired. A finished round returns the leaf to its ready state, so the next visit begins another
 * one.
 */
#include "battle/ai/mobs/AI_SuccubusAttack.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_SuccubusAttack::AI_SuccubusAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamageFP()),
      bullet(config()->GetBullet()) {}

void AI_SuccubusAttack::Visit() {
    const auto target = TargetUnit();
    // Checked while running too, so a target lost before the strike means that no bolt is fired.
    if (!target || !target->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    BackAway(*target);
    if (status == BTStatus::NODE_READY) {
        count.Start(1);
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true},
                       ApplyImpulseEvent{AnimImpulse::Backward, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        if (count.Strikes()) Shoot(parent->GetTarget());
        // Skips Stop(), unlike NODE_SUCCESS, so the succubus keeps walking and shoots again immediately.
        if (count.IsDone()) status = BTStatus::NODE_READY;
    }
}

void AI_SuccubusAttack::BackAway(const GameEntity& target) {
    GameEntity& unit = *entity();
    // The retreat follows the fixed Up axis, not the line away from the target. Facing the target
    // is set separately, so the unit walks backwards.
    unit.SetMoveTarget(unit.GetPosition() + FPVector2::Up);
    unit.Face(target.TransformComponent.position);
}

void AI_SuccubusAttack::Shoot(const EntityRef& target) {
    // Both calls need the same target and speed, or the bolt on screen would not match the one
    // that does the damage.
    ShootHomingProjectile(gameFrame, entityRef, target, damage, usualBulletSpeed);
    ShowHomingProjectile(gameFrame, entityRef, target, usualBulletSpeed, bullet);
}

// Switches off the walking impulse, which is turned on at the start of each round and stays on
// between rounds.
void AI_SuccubusAttack::Stop() { gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Backward, false}); }

void AI_SuccubusAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // Only the progress is stored; the timing, damage and bullet are read from the config by the
    // constructor.
    ar(count.frameCount, count.attackComplete);
}

AI_SuccubusAttackSequence::AI_SuccubusAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    SetChildren(
        {IfLoaded(),
         LookFor(config()->GetFixedFloatValue(Parameter::attack_range, 0), config()->GetAttackAngleFP()),
         Make<AI_SuccubusAttack>()});
}

}  // namespace battle
