#include "battle/ai/heroes/HeroMoveLeaves.h"

#include <algorithm>

#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/ai/tree/BehaviourTreeConditionalNode.h"
#include "battle/combat/targeting/Sector.h"
#include "battle/combat/targeting/UnitsOf.h"
#include "battle/modes/Constants.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// Returns 1 for a unit that looks straight ahead, and less than 0 if its back is turned to the enemies.
FP LooksAhead(const GameEntity& unit) {
    return FPVector3::Dot(unit.TransformComponent.Forward(),
                          MarchDirection(unit.AgentController.controllerID));
}

// Whether the hero could hit any enemy from its current position if it looked ahead.
bool StrikesSomebody(const GameEntity& hero, const EntityConfig& config, const UnitsOf& enemies) {
    TransformComponent ahead = hero.TransformComponent;
    ahead.rotation = FPQuaternion::LookRotation(MarchDirection(hero.AgentController.controllerID));
    const ViewSector sight(ahead, config.GetAttackAngleFP());
    const FP range = config.GetAttackRangeFP();
    return std::ranges::any_of(enemies, [&](const GameEntity& enemy) {
        const FP reach = range + enemy.TransformComponent.Radius;
        return FPVector2::DistanceSquared(hero.GetPosition(), enemy.GetPosition()) <= reach * reach &&
               sight.Contains(enemy.TransformComponent);
    });
}

// Whether the hero is the last one of its side in a duel, apart from the gold hero.
bool IsLastHero(GameFrame& frame, const EntityRef& hero) {
    const AgentType side = frame.GetGameEntity(hero)->AgentController.controllerID;
    const FastList<EntityRef>& team = frame.GetTeamByController(static_cast<int32_t>(side));
    return frame.IsPvp && team.Count() == 1 && team[0] == hero;
}

// Whether the hero may leave its place in the squad: the squad has halted, and no other hero is left.
bool IsOnHisOwn(GameFrame& frame, const EntityRef& hero) {
    return !frame.GetGameEntity(hero)->SquadComponent.SquadMoving && IsLastHero(frame, hero);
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
    if (!IsOnHisOwn(frame, entityRef)) return place;
    const UnitsOf enemies = EnemiesOf(frame, entityRef);
    if (StrikesSomebody(unit, config, enemies)) return unit.GetPosition();
    // The enemy nearest to the hero's place in the squad. The one nearest to the hero may keep changing.
    const EntityRef enemy = Nearest(enemies, place.AsFPVector3(), [](const GameEntity&, FP) { return true; });
    if (!enemy.IsValid()) return place;
    return frame.GetGameEntity(enemy)->GetPosition() - MarchDirection(side).AsFPVector2() * FP::_2;
}

void AI_MoveToSquadPlace::Visit() {
    // While this is set, the hero can't cast and bosses don't choose it as a target.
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
        // A hero has arrived when it stops getting closer. The last hero of a side in a duel has to be very
        // near instead, because its place may move away.
        const bool arrived =
            IsLastHero(gameFrame, entityRef) ? distance <= FP::_0_05 : distance >= lastDistance;
        if (arrived) Arrive(place);
        lastDistance = distance;
    }
}

void AI_MoveToSquadPlace::Arrive(const FPVector2& place) {
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
    entity()->SetMoveTarget(Constants::GetMoveTarget(*entity(), gameFrame.IsPvp));
    // Stops a hero that doesn't look ahead yet: it would walk away while turning, run back, and so on
    // forever. Others may walk on a little, because otherwise some heroes don't reach a boss.
    if (!entity()->SquadComponent.SquadMoving && LooksAhead(*entity()) < FP::_0_99)
        entity()->MoveComponent.StopMove();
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
    // A last hero that was frozen on its way may have its back to the enemies. Running turns it round.
    return IsOnHisOwn(gameFrame, entityRef) && LooksAhead(*entity()) < 0;
}

AI_MoveSuccubToSquadPlaceSequence::AI_MoveSuccubToSquadPlaceSequence(GameFrame& gameFrame,
                                                                     const EntityRef& entityRef)
    : AI_MoveToSquadPlaceSequence(gameFrame, entityRef) {
    SetChildren({IfWanted(),
                 Make<AI_TurnToDirectionOnMove>(MarchDirection(entity()->AgentController.controllerID)),
                 Make<AI_MoveToSquadPlace>()});
}

}  // namespace battle
