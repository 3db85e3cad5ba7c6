/*
 * Counts the steps of a cast while the genie turns to its target, and fails as soon as the target
 * is gone or can't be attacked.
 */
#include "battle/ai/bosses/AI_GenieSplashCast.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// The step of the cast in which the fireball appears.
constexpr int32_t fireballTime = 18;

}  // namespace

void AI_GenieSplashCast::Visit() {
    const auto target = TargetUnit();
    if (!target || !target->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    if (status == BTStatus::NODE_READY) Start();
    entity()->Face(target->TransformComponent.position);
    // currentTime stops at time, so a cast shorter than 18 steps never sends this event.
    if (currentTime == fireballTime) gameFrame.Send(entityRef, CreateFireballEvent{});
    // With a time of 20 the node succeeds on visit 21, as the first visit has a currentTime of 0.
    if (currentTime >= time) {
        status = BTStatus::NODE_SUCCESS;
    } else if (status == BTStatus::NODE_RUNNING) {
        currentTime++;
    }
}

void AI_GenieSplashCast::Start() {
    currentTime = 0;
    // The cast has its own turning speed; Stop() sets the usual one again.
    entity()->MoveComponent.rotateSpeed = config()->GetFixedFloatValue(Parameter::attack_angle_speed, 0);
    gameFrame.Send(entityRef, PlayAnimationEvent{"Cast"}, ResetFireballEvent{});
    status = BTStatus::NODE_RUNNING;
}

void AI_GenieSplashCast::Stop() {
    entity()->MoveComponent.rotateSpeed = config()->GetFixedFloatValue(Parameter::turn_angle, 0);
    entity()->MoveComponent.StopRotate();
}

void AI_GenieSplashCast::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(currentTime);
}

}  // namespace battle
