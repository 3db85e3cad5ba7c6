/*
 * Drives a unit away from the squad along Z and switches between running and walking by the
 * distance to it. The speed mode doubles as the end signal: Move() sets it in each running step,
 * and Visit() reads it back to finish a node that isn't continuous.
 */
#include "battle/ai/bosses/AI_MoveBackwards.h"

#include "battle/movement/GameEntityExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_MoveBackwards::AI_MoveBackwards(GameFrame& gameFrame, const EntityRef& entityRef, bool continuous)
    : BehaviourTreeNode(gameFrame, entityRef), continuous(continuous) {
    const FP distance = config()->GetFixedFloatValue(Parameter::follow_distance, 0);
    // Squared so that Move() can compare it with DistanceSquared(): with a follow distance of 5,
    // the unit runs up to a squared distance of 25.
    walkDistance = distance * distance;
}

void AI_MoveBackwards::Visit() {
    if (status == BTStatus::NODE_READY) {
        GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        // Has to come before the test, because the first visit has already chosen Walk and the
        // node could otherwise end with the squad still near.
        Move();
        if (!continuous && entity()->SpeedComponent.IsWalking()) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_MoveBackwards::Move() {
    const FPVector3& squad = gameFrame.SquadPosition();
    const bool near =
        FPVector3::DistanceSquared(squad, entity()->TransformComponent.position) <= walkDistance;
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, near ? SpeedMode::Run : SpeedMode::Walk);
    goal.X = squad.X;
    goal.Z = squad.Z + walkDistance;
    entity()->MoveComponent.SetTargetDestination(goal);
    entity()->SetTargetDirection(FPVector3::Back);
}

void AI_MoveBackwards::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(walkDistance, continuous, goal);
}

AI_MoveBackwardsSequence::AI_MoveBackwardsSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), LookFor(0, config()->GetFixedFloatValue(Parameter::follow_distance, 0)),
                 Make<AI_MoveBackwards>(true)});
}

}  // namespace battle
