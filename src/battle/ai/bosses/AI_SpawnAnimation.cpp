/*
 * Reports once that a boss has seen an enemy, and runs a summoning animation that spawns units
 * partway through. SpawnBehaviorAction in the SpawnComponent is the request: it lets the summoning
 * sequence interrupt, and Stop() clears it. AI_SpawnAnimation decides when to spawn and leaves the
 * what to the virtual Spawn().
 */
#include "battle/ai/bosses/AI_SpawnAnimation.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/targeting/UnitsOf.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void AI_SeeEnemy::Visit() {
    gameFrame.Send(TriggerEvent{TriggerHandleEvent::OnSeeEnemyEvent, entityRef});
    status = BTStatus::NODE_SUCCESS;
}

AI_SeeEnemySequence::AI_SeeEnemySequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    const FP distance = config()->GetFixedFloatValue(Parameter::spawn_activation_distance, 0);
    SetChildren({IfWanted(), LookFor(distance, config()->GetAttackAngleFP()), Make<AI_SeeEnemy>(),
                 Make<AI_Reload>(never)});
}

AI_SpawnAnimation::AI_SpawnAnimation(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      delay(config()->GetFixedFrameValue(Parameter::spawn_animation_delay, 0)),
      end(config()->GetFixedFrameValue(Parameter::spawn_animation_time, 0)) {}

// The starting visit is step 0. With a delay of 5 and an end of 20, the units come on the sixth
// visit and the node ends on the twenty-first.
void AI_SpawnAnimation::Visit() {
    if (status == BTStatus::NODE_READY) {
        frameCount = 0;
        spawn = false;
        entity()->MoveComponent.StopMove();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Summon, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        // The flag limits Spawn() to one call a run, and a delay of 0 still works, in the first
        // step after the start.
        if (frameCount >= delay && !spawn) {
            spawn = true;
            Spawn();
        }
        // Waits for the summons even if end is the smaller value: with an end of 5 and a delay of
        // 8, the node ends at step 8.
        if (frameCount >= end && spawn) status = BTStatus::NODE_SUCCESS;
    }
}

// Without a trigger id nothing is summoned, but the animation still plays to its end.
void AI_SpawnAnimation::Spawn() {
    SpawnComponent& component = entity()->SpawnComponent;
    const std::string triggerId = component.GetTriggerId();
    if (triggerId.empty()) return;
    gameFrame.GetSystem<MobGenerateSystem>()->SpawnEntitiesGroup(entityRef, triggerId);
    component.Clear();
}

void AI_SpawnAnimation::Stop() { entity()->SpawnComponent.SpawnBehaviorAction = false; }

void AI_SpawnAnimation::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(spawn, frameCount);
}

AI_SpawnAnimationSequence::AI_SpawnAnimationSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfWanted(), Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_SpawnAnimation>()});
}

bool AI_SpawnAnimationSequence::RequestInterrupt() { return entity()->SpawnComponent.SpawnBehaviorAction; }

// Clears the request here as well, so that it is also dropped when the sequence stops before it
// has reached AI_SpawnAnimation, for example during the turn.
void AI_SpawnAnimationSequence::Stop() {
    entity()->SpawnComponent.SpawnBehaviorAction = false;
    BehaviourTreeSequence::Stop();
}

// A refusal leaves the request set, so it can still be granted when the last summoned unit is
// gone.
bool AI_YetiSpawnAnimationSequence::RequestInterrupt() {
    return AI_SpawnAnimationSequence::RequestInterrupt() && !HasSummonedFriend(gameFrame, entityRef);
}

bool HasSummonedFriend(GameFrame& frame, const EntityRef& unit) {
    for (const GameEntity& other : UnitsOf(frame, frame.SearchEntities(unit, AllegianceType::Friendly))) {
        // It doesn't matter who summoned the other unit. The unit itself is left out because a
        // boss that was spawned would otherwise block its own summons.
        if (other.SpawnComponent.IsSpawned && !other.HealthComponent.IsDead() &&
            other.ParametersComponent.IsActiveInGame && other.entity.entityRef != unit)
            return true;
    }
    return false;
}

}  // namespace battle
