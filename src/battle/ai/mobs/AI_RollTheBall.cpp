/*
 * Runs a throw in which the ball becomes a unit of its own, and then moves that unit. The thrower
 * stops, turns to its target until the delay is reached, creates the snowball and waits for the
 * rest of the attack time. The snowball has a separate leaf that pushes it forward until an enemy
 * comes within its attack range. The two leaves share no state; the heading is handed over when
 * the ball is made.
 */
#include "battle/ai/mobs/AI_RollTheBall.h"

#include "battle/ai/attacks/Spawning.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// How far ahead of the troll the ball begins to roll.
constexpr FP ballOffset = FP::FromRaw(111411);

}  // namespace

AI_RollTheBall::AI_RollTheBall(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      attackDelay(config()->GetSpellDelay(0)),
      attackRate(config()->GetSpellAttackRate(0)) {}

void AI_RollTheBall::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    // Counted before the phase is handled, while the visit that calls Start() returns early and is
    // not counted. With a rate of 30 the attack ends on the 30th visit after Start(), however late
    // the throw came.
    frameCount++;
    if (currentState == Phase::LookAt) {
        LookAt();
    } else if (frameCount >= attackRate) {
        status = BTStatus::NODE_SUCCESS;
    }
}

void AI_RollTheBall::Start() {
    const auto target = TargetUnit();
    if (!target || !target->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    frameCount = 0;
    attacked = false;
    // A copy of the reference, so LookAt() keeps aiming at this unit even if the parent's target
    // changes during the attack.
    targetRef = parent->GetTarget();
    currentState = Phase::LookAt;
    entity()->MoveComponent.StopMove();
    gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetIdleState()},
                   ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
    status = BTStatus::NODE_RUNNING;
}

void AI_RollTheBall::LookAt() {
    const auto target = FindUnit(targetRef);
    // Only a target that can no longer be found ends the aim here. Whether it is attackable was
    // checked once, in Start().
    if (!target) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    entity()->Face(target->TransformComponent.position);
    // An exact match makes the throw happen once. The first running visit already has a count of
    // 1, so a delay of 10 throws on the tenth, and the delay must be at least 1.
    if (frameCount != attackDelay) return;
    Throw(*target);
    currentState = Phase::Attack;
}

void AI_RollTheBall::Throw(const GameEntity& target) {
    attacked = true;
    // The heading is fixed at this moment; the ball does not follow the target afterwards.
    const FPVector2 direction = (target.GetPosition() - entity()->GetPosition()).Normalized();
    const std::string_view name = config()->GetStringValue(Parameter::spawn_entity_name, "Snowball");
    const auto snowball = MakeChild(gameFrame, entityRef, name, direction, ballOffset);
    snowball->level = GetSpawnLevel(*config());
    snowball->rotation = {direction.Y, direction.X};
    // Sent before SpawnChild(), so that the ball in the troll's hands becomes the body of the snowball unit.
    gameFrame.Send(entityRef, DeAttachViewEvent{snowball, snowball->GetGuid()});
    gameFrame.GetSystem<MobGenerateSystem>()->AddActiveEnemy(SpawnChild(gameFrame, entityRef, snowball));
    gameFrame.Send(entityRef, StartRollEvent{});
}

void AI_RollTheBall::Stop() {
    parent->SetTarget({});
    // Once the ball has left, the attack has had its effect and there is nothing to interrupt.
    if (!attacked) gameFrame.Send(entityRef, InterruptAttackEvent{});
}

void AI_RollTheBall::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    auto stored = static_cast<uint8_t>(currentState);
    ar(frameCount, attacked, stored, targetRef);
    // Checked before the cast, so a stored byte above 1 is refused instead of becoming a Phase
    // without a name.
    ar.Require(stored <= static_cast<uint8_t>(Phase::Attack), "A throw is in an unknown phase");
    currentState = static_cast<Phase>(stored);
}

AI_RollTheBallSequence::AI_RollTheBallSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), LookFor(config()->GetSpellDistance(), config()->GetAttackAngleFP()),
                 Make<AI_RollTheBall>(), Make<AI_Reload>(never)});
}

AI_SnowballMove::AI_SnowballMove(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef), attackRange(config()->GetAttackRangeFP()) {}

void AI_SnowballMove::Visit() {
    if (status == BTStatus::NODE_READY) {
        gameFrame.Send(entityRef, RollEvent{});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        // The goal is set anew from the current position on each running visit, so it stays ahead
        // of the ball and the ball keeps its heading.
        entity()->SetMoveTarget(entity()->GetPosition() + entity()->GetForward());
        if (SearchEnemyExtension::ScanByDistance(gameFrame, entityRef, attackRange))
            status = BTStatus::NODE_SUCCESS;
    }
}

}  // namespace battle
