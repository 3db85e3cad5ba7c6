/*
 * Leaps at a target, lands short of it and strikes. A visit moves through the phases Prepare,
 * Jump, EndJump, Attack and EndAttack, with at most one change a step. One frameCount runs through
 * all of them, so the configured times are measured from the start of the attack, not of a phase.
 * Start() fixes the landing point and the speed once, and the flight doesn't follow a target that
 * walks on.
 */
#include "battle/ai/mobs/AI_JumpAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_JumpAttack::AI_JumpAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      jumpAttackRate(config()->GetFixedFrameValue(Parameter::jump_attack_rate, 0)),
      jumpAttackDelay(config()->GetFixedFrameValue(Parameter::jump_attack_delay, 0)),
      jumpRate(config()->GetFixedFrameValue(Parameter::jump_rate, 0)),
      jumpStart(config()->GetFixedFrameValue(Parameter::jump_start, 0)),
      damage(config()->GetDpsFP()) {}

void AI_JumpAttack::Visit() {
    const auto target = TargetUnit();
    if (!target || !target->IsAttackable()) {
        // Losing the target after the blow still counts as success, so the sequence goes on to the
        // reload. Before the blow it is a failure.
        status = attackComplete ? BTStatus::NODE_SUCCESS : BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        Start(*target);
    } else if (status == BTStatus::NODE_RUNNING) {
        Run(*target);
    }
}

void AI_JumpAttack::Start(const GameEntity& target) {
    frameCount = 0;
    attackComplete = false;
    currentState = JumpAttackState::Prepare;

    const FPVector3& here = entity()->TransformComponent.position;
    const FPVector3& there = target.TransformComponent.position;
    // In seconds. An attack of half a second leaves a gap of 1.5 units, one of a full second a gap
    // of 3.
    const FP attackTime = FP(jumpAttackRate) / FrameRate;
    // The leap ends short of the target. The longer the attack takes, the larger the gap.
    targetPosition = there - (there - here).Normalized() * attackTime * FP::_3;
    // The distance divided by the flight time in seconds: 6 units in half a second give a speed of
    // 12. jumpRate has to be greater than jumpStart, or there is no flight time to divide by.
    jumpSpeed = FPVector3::Distance(here, targetPosition) / (FP(jumpRate - jumpStart) / FrameRate);

    entity()->MoveComponent.StopMove();
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
    status = BTStatus::NODE_RUNNING;
}

// Runs the current phase only. If it ends, the next phase begins in the next step.
void AI_JumpAttack::Run(const GameEntity& target) {
    frameCount++;
    switch (currentState) {
        case JumpAttackState::Prepare:
            // With a jumpStart of 5 and a jumpRate of 15, step 5 ends the preparation and Fly()
            // steers in steps 6 to 15. These are 10 steps, the same 15 - 5 that jumpSpeed was
            // worked out from. Step 16 ends the flight, step 17 lands, and the blow can fall in
            // step 18 at the earliest.
            if (frameCount >= jumpStart) {
                currentState = JumpAttackState::Jump;
            } else {
                entity()->MoveComponent.StopMove();
            }
            break;
        case JumpAttackState::Jump:
            Fly();
            break;
        case JumpAttackState::EndJump:
            Land();
            break;
        case JumpAttackState::Attack:
            Strike(target);
            break;
        case JumpAttackState::EndAttack:
            if (frameCount >= jumpAttackRate) status = BTStatus::NODE_SUCCESS;
            break;
    }
}

void AI_JumpAttack::Fly() {
    if (frameCount > jumpRate) {
        currentState = JumpAttackState::EndJump;
        return;
    }
    entity()->SetMoveTarget(targetPosition);
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Custom, jumpSpeed);
}

// Takes back the speed that Fly() set, so that the unit doesn't go on walking at the speed of the
// leap.
void AI_JumpAttack::Land() {
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Reset);
    entity()->MoveComponent.StopMove();
    currentState = JumpAttackState::Attack;
}

void AI_JumpAttack::Strike(const GameEntity& target) {
    // Done on each step of the wait, so the unit keeps turning towards a target that moves.
    entity()->Face(target.TransformComponent.position);
    if (frameCount < jumpAttackDelay) return;
    // The blow goes straight to the sequence's target with no test of distance, so a target that
    // has walked off since the leap began is still hit.
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, parent->GetTarget(), damage,
                                                    DamageType::Normal);
    attackComplete = true;
    currentState = JumpAttackState::EndAttack;
}

void AI_JumpAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    auto stored = static_cast<uint8_t>(currentState);
    // The speed and the landing point are saved because they come from positions at the start of
    // the leap, which are gone by now.
    ar(frameCount, attackComplete, jumpSpeed, targetPosition, stored);
    ar.Require(stored <= static_cast<uint8_t>(JumpAttackState::EndAttack), "A leap is in an unknown phase");
    currentState = static_cast<JumpAttackState>(stored);
}

AI_JumpAttackSequence::AI_JumpAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The search uses jump_distance as its reach, and the pause after the leap has its own
    // jump_reload_time.
    SetChildren(
        {IfLoaded(),
         LookFor(config()->GetFixedFloatValue(Parameter::jump_distance, 0), config()->GetAttackAngleFP()),
         Make<AI_JumpAttack>(),
         Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::jump_reload_time, 0))});
}

}  // namespace battle
