/*
 * Walks mobs toward a unit or down the level. The leaves that follow a unit aim at its current
 * position while they are on their way, change the speed mode only when they start, and end with
 * success on arrival or with failure when the target is lost. AI_MoveToEnemySequence scans, then
 * tells the linked idle or level-end leaf that an enemy was seen, and walks last.
 */
#include "battle/ai/leaves/MoveLeaves.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/tree/BehaviourTreeConditionalNode.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// Mobs come down the level, toward smaller Y.
bool LiesAhead(const GameEntity& unit, const GameEntity& target) {
    // A target at the same Y no longer lies ahead: for a unit at Y = 10, 9.9 is ahead and 10
    // isn't.
    return target.GetPosition().Y < unit.GetPosition().Y;
}

bool IsNear(const GameEntity& unit, const GameEntity& target, FP squaredDistance) {
    // Expects a distance that is already squared, as the constructors store it: an arrival
    // distance of 3 is kept as 9, and a target exactly 3 away is near.
    return FPVector2::DistanceSquared(unit.GetPosition(), target.GetPosition()) <= squaredDistance;
}

}  // namespace

void AI_Move::Visit() {
    const auto enemy = TargetUnit();
    // The null test has to come first, since the other two use the enemy.
    if (!enemy || !enemy->IsAttackable() || !LiesAhead(*entity(), *enemy)) {
        status = BTStatus::NODE_FAILURE;
    } else if (IsNear(*entity(), *enemy, moveDistance)) {
        status = BTStatus::NODE_SUCCESS;
    } else {
        // Set before the check of the status, so that a running leaf keeps following an enemy that
        // moves.
        entity()->SetMoveTarget(enemy->GetPosition());
        if (status != BTStatus::NODE_READY) return;
        GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
        status = BTStatus::NODE_RUNNING;
    }
}

AI_UnbrokenMove::AI_UnbrokenMove(GameFrame& gameFrame, const EntityRef& entityRef, FP arrivalDistance)
    : BehaviourTreeNode(gameFrame, entityRef),
      moveDistance(arrivalDistance * arrivalDistance),
      runMove(config()->GetRunSpeed(0)) {}

void AI_UnbrokenMove::Visit() {
    const auto enemy = TargetUnit();
    if (!enemy) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    // Unlike AI_Move, this doesn't ask whether the target lies ahead, so the unit also turns back
    // for one that it has passed.
    if (IsNear(*entity(), *enemy, moveDistance)) {
        status = BTStatus::NODE_SUCCESS;
        return;
    }
    entity()->SetMoveTarget(enemy->GetPosition());
    if (status != BTStatus::NODE_READY) return;
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Custom, runMove);
    status = BTStatus::NODE_RUNNING;
}

void AI_MoveToGoldRunner::Visit() {
    // Asks the sequence only while nothing is remembered. Later changes of the sequence's target
    // therefore have no effect here.
    if (!currentTargetRef.IsValid()) currentTargetRef = parent->GetTarget();
    // Without a valid reference there is no lookup, and the null carrier makes the leaf fail
    // below.
    const auto carrier = currentTargetRef.IsValid() ? gameFrame.GetGameEntity(currentTargetRef) : nullptr;
    if (!carrier || !LiesAhead(*entity(), *carrier)) {
        status = BTStatus::NODE_FAILURE;
    } else if (IsNear(*entity(), *carrier, moveDistance)) {
        status = BTStatus::NODE_SUCCESS;
    } else {
        entity()->SetMoveTarget(carrier->GetPosition());
        if (status != BTStatus::NODE_READY) return;
        GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
        status = BTStatus::NODE_RUNNING;
    }
}

void AI_MoveToGoldRunner::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(currentTargetRef);
}

void AI_MoveToLevelEnd::Visit() {
    // Leaves the status as it is, so a leaf that is ready stays ready until SetMoveToLevelEnd() is
    // called.
    if (!moveToLevelEnd) return;
    goalPosition = gameFrame.SquadPosition() + FPVector3::Back * FP(50);
    // Keeps the unit's own X, so that it walks straight down instead of toward the squad's middle.
    goalPosition.X = entity()->GetPosition().X;
    if (status == BTStatus::NODE_READY) {
        GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
        entity()->SetMoveTarget(goalPosition);
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING &&
               FPVector3::DistanceSquared(entity()->TransformComponent.position, goalPosition) < 1) {
        // Any place closer than 1 to the goal counts as reached, so the unit may still be walking
        // and has to be stopped.
        entity()->MoveComponent.StopMove();
        status = BTStatus::NODE_SUCCESS;
    }
}

void AI_MoveToLevelEnd::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The flag is saved because SetMoveToLevelEnd() can change it after construction.
    ar(goalPosition, moveToLevelEnd);
}

AI_MoveToLevelEndOnce::AI_MoveToLevelEndOnce(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    // The reload comes before the walk, so a walk that is cut short isn't started again.
    SetChildren({IfLoaded(), Make<AI_Reload>(never), Make<AI_MoveToLevelEnd>(true)});
}

AI_MoveToLevelEndSequence::AI_MoveToLevelEndSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef), scanDistance(config()->ScanDistance()) {
    SetChildren({IfWanted(), Make<AI_MoveToLevelEnd>(true)});
}

bool AI_MoveToLevelEndSequence::RequestInterrupt() {
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance).IsValid();
}

AI_MoveToEnemySequence::AI_MoveToEnemySequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                               Ptr<AI_IdleSequenceOnce> idle)
    : BehaviourTreeSequence(gameFrame, entityRef), idle(idle) {
    Build(config()->ScanDistance());
}

AI_MoveToEnemySequence::AI_MoveToEnemySequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                               Ptr<AI_MoveToLevelEnd> levelEnd, FP scanDistance)
    : BehaviourTreeSequence(gameFrame, entityRef), levelEnd(levelEnd) {
    Build(scanDistance);
}

void AI_MoveToEnemySequence::Build(FP scanDistance) {
    auto scan = Make<AI_ScanEnemy>(scanDistance, config()->GetAttackAngleFP());
    // Kept for RequestInterrupt(), which asks this leaf for an enemy. It has to be read before
    // scan is moved into the children.
    scanEnemy = scan.get();
    // The arrival distance of 0 keeps the unit walking right up to the enemy; once it is level
    // with the enemy, AI_Move fails because the enemy no longer lies ahead.
    SetChildren({IfLoaded(), std::move(scan),
                 BehaviourTreeConditionalNode::Of<&AI_MoveToEnemySequence::OnEnemySeen>(*this),
                 Make<AI_Move>(0)});
}

bool AI_MoveToEnemySequence::OnEnemySeen() {
    // Each constructor sets only one of the two links, so both are tested.
    if (idle) idle->SetMoveToEnemy();
    if (levelEnd) levelEnd->SetMoveToLevelEnd();
    // The node is there for its side effect; returning true lets the sequence go on to the walk.
    return true;
}

}  // namespace battle
