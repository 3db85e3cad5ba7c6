#include "battle/ai/heroes/HeroMoveLeaves.h"

#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/ai/tree/BehaviourTreeConditionalNode.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/modes/Constants.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// Whether a hero who looks ahead strikes an enemy from there.
bool Strikes(const GameEntity& hero, const EntityConfig& config, const FPVector2& place,
             const GameEntity& enemy) {
    TransformComponent there = hero.TransformComponent;
    there.position = place.AsFPVector3();
    there.rotation = FPQuaternion::LookRotation(MarchDirection(hero.AgentController.controllerID));
    const FP reach = config.GetAttackRangeFP() + enemy.TransformComponent.Radius;
    return FPVector2::DistanceSquared(place, enemy.GetPosition()) <= reach * reach &&
           SearchEnemyExtension::CheckSector(there, enemy.TransformComponent, config.GetAttackAngleFP());
}

// Whether only this hero is left of both sides of a duel, besides the gold heroes.
bool IsLastHero(GameFrame& frame, const EntityRef& hero) {
    if (!frame.IsPvp || frame.Heroes.Count() + frame.Enemies.Count() != 1) return false;
    return (frame.Heroes.Count() == 1 ? frame.Heroes : frame.Enemies)[0] == hero;
}

// The last enemy of a duel, when the squad has halted before him and has nobody left but this hero.
Ptr<GameEntity> LastGoldHero(GameFrame& frame, const EntityRef& hero) {
    const GameEntity& unit = *frame.GetGameEntity(hero);
    if (unit.SquadComponent.SquadMoving || !IsLastHero(frame, hero)) return nullptr;
    return frame.GetGoldHero(unit.AgentController.controllerID == AgentType::Player ? 1 : 0);
}

}  // namespace

void AI_MoveHero::Visit() {
    if (status != BTStatus::NODE_READY) return;
    entity()->SetMoveTarget(Constants::GetMoveTarget(*entity(), gameFrame.IsPvp));
    status = BTStatus::NODE_SUCCESS;
}

AI_MoveHeroSequence::AI_MoveHeroSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren(
        {BehaviourTreeConditionalNode::Of<&AI_MoveHeroSequence::NeedToMove>(*this), Make<AI_MoveHero>()});
}

bool AI_MoveHeroSequence::NeedToMove() {
    return !entity()->MoveComponent.IsMoving && entity()->SquadComponent.SquadMoving;
}

void AI_StopHero::Visit() {
    if (status != BTStatus::NODE_READY) return;
    entity()->MoveComponent.StopMove();
    status = BTStatus::NODE_SUCCESS;
}

AI_StopHeroSequence::AI_StopHeroSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren(
        {BehaviourTreeConditionalNode::Of<&AI_StopHeroSequence::NeedToStop>(*this), Make<AI_StopHero>()});
}

bool AI_StopHeroSequence::NeedToStop() {
    return entity()->MoveComponent.IsMoving && !entity()->SquadComponent.SquadMoving;
}

void AI_StopHeroLoop::Visit() {
    status = BTStatus::NODE_RUNNING;
    entity()->MoveComponent.StopMove();
}

FPVector2 AI_MoveToSquadPlace::GetSquadPlace(GameFrame& frame, const EntityRef& entityRef) {
    const GameEntity& unit = *frame.GetGameEntity(entityRef);
    const EntityConfig& config = *frame.GetConfig(entityRef);
    const AgentType side = unit.AgentController.controllerID;
    const FPVector3& squad = side == AgentType::Player ? frame.SquadPosition() : frame.EnemySquadPosition();
    const FPVector2 place = squad.AsFPVector2() + config.squadPosition;
    const auto last = LastGoldHero(frame, entityRef);
    if (!last || Strikes(unit, config, place, *last)) return place;
    // His row stands beside the last enemy, or has passed him.
    const FPVector2 before = last->GetPosition() - MarchDirection(side).AsFPVector2() * FP::_2;
    return before + FPVector2(config.squadPosition.X / 2, 0);
}

void AI_MoveToSquadPlace::Visit() {
    // Nobody casts on this way.
    entity()->SquadComponent.HeroMovingToSquadPlace = true;
    const FPVector2 place = GetSquadPlace(gameFrame, entityRef);
    if (status == BTStatus::NODE_READY) {
        lastDistance = FP::MaxValue;
        entity()->SetMoveTarget(place);
        GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Run);
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        entity()->SetMoveTarget(place);
        const FP distance = FPVector2::DistanceSquared(entity()->GetPosition(), place);
        // It has arrived, or run past. A duel's last hero has another place at once when his squad halts.
        if (distance >= lastDistance && (distance <= 1 || !IsLastHero(gameFrame, entityRef))) Arrive(place);
        lastDistance = distance;
    }
}

void AI_MoveToSquadPlace::Arrive(const FPVector2& place) {
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
    entity()->SetMoveTarget(Constants::GetMoveTarget(*entity(), gameFrame.IsPvp));
    // Who came back past him would walk on while he turns, and run back again.
    if (LastGoldHero(gameFrame, entityRef)) entity()->MoveComponent.StopMove();
    entity()->SquadComponent.SquadMoving = false;
    entity()->TransformComponent.positionNext = place.AsFPVector3();
    status = BTStatus::NODE_SUCCESS;
}

void AI_MoveToSquadPlace::Stop() {
    entity()->SquadComponent.HeroMovingToSquadPlace = false;
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
}

void AI_MoveToSquadPlace::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(lastDistance);
}

AI_MoveToSquadPlaceSequence::AI_MoveToSquadPlaceSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfWanted(), Make<AI_MoveToSquadPlace>(),
                 Make<AI_TurnToDirectionOnMove>(MarchDirection(entity()->AgentController.controllerID))});
}

bool AI_MoveToSquadPlaceSequence::RequestInterrupt() { return IsNeedToRun() && CheckReload(); }

bool AI_MoveToSquadPlaceSequence::IsNeedToRun() {
    const FPVector2 place = AI_MoveToSquadPlace::GetSquadPlace(gameFrame, entityRef);
    if (FPVector2::DistanceSquared(entity()->GetPosition(), place) >= FP::_0_25) return true;
    // Who was frozen as he came back past the last enemy would turn his back on him for good.
    const FPVector3 ahead = MarchDirection(entity()->AgentController.controllerID);
    return LastGoldHero(gameFrame, entityRef) &&
           FPVector3::Dot(entity()->TransformComponent.Forward(), ahead) < 0;
}

AI_MoveSuccubToSquadPlaceSequence::AI_MoveSuccubToSquadPlaceSequence(GameFrame& gameFrame,
                                                                     const EntityRef& entityRef)
    : AI_MoveToSquadPlaceSequence(gameFrame, entityRef) {
    SetChildren({IfWanted(),
                 Make<AI_TurnToDirectionOnMove>(MarchDirection(entity()->AgentController.controllerID)),
                 Make<AI_MoveToSquadPlace>()});
}

}  // namespace battle
