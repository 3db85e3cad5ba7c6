/*
 * Implements standing, idling, appearing and triggering. The two standing leaves act once and then
 * stay running, so they don't finish by themselves. Appearing and triggering wait for another unit
 * to come close enough, and then succeed. Where a sequence should run its leaf only once, it adds
 * AI_Reload(never), whose place among the children matters.
 */
#include "battle/ai/leaves/BasicLeaves.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void AI_DoNothing::Visit() {
    if (status != BTStatus::NODE_READY) return;
    gameFrame.Send(entityRef, StopTurnEvent{});
    status = BTStatus::NODE_RUNNING;
}

void AI_Idle::Visit() {
    if (status != BTStatus::NODE_READY) return;
    gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetIdleState()});
    entity()->MoveComponent.StopMove();
    status = BTStatus::NODE_RUNNING;
}

AI_IdleSequence::AI_IdleSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({Make<AI_Idle>()});
}

AI_IdleSequenceOnce::AI_IdleSequenceOnce(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    // The reload comes before AI_Idle, because AI_Idle never succeeds and a child behind it would
    // not get its turn.
    SetChildren({IfWanted(), Make<AI_Reload>(never), Make<AI_Idle>()});
}

bool AI_IdleSequenceOnce::RequestInterrupt() {
    // Nothing here clears moveToEnemy, so once it is set, this sequence makes no further request.
    return CheckReload() && !moveToEnemy && !entity()->SpawnComponent.IsSpawned;
}

void AI_IdleSequenceOnce::State(base::Archive& ar) {
    BehaviourTreeSequence::State(ar);
    ar(moveToEnemy);
}

AI_Appear::AI_Appear(GameFrame& gameFrame, const EntityRef& entityRef)
    : AI_Appear(gameFrame, entityRef, Parameter::appear_distance, Parameter::appear_time) {}

AI_Appear::AI_Appear(GameFrame& gameFrame, const EntityRef& entityRef, Parameter distance, Parameter time)
    : BehaviourTreeNode(gameFrame, entityRef),
      distance(config()->GetFixedFloatValue(distance, 0)),
      appearTime(config()->GetFixedFrameValue(time, 0)) {}

void AI_Appear::Visit() {
    if (status == BTStatus::NODE_READY) {
        currentTime = 0;
        entity()->ParametersComponent.IsAttackable = false;
        status = BTStatus::NODE_RUNNING;
    }
    if (status != BTStatus::NODE_RUNNING) return;

    // The wait for a visitor comes first, and the time runs only from the next visit on. With an
    // appearTime of 3, the unit becomes attackable on the third visit after the one that noticed
    // somebody; 0 and 1 both end it on the first.
    if (!appeared) {
        if (!IsSomebodyNear()) return;
        appeared = true;
        gameFrame.Send(entityRef, AppearAnimationEvent{});
    } else if (++currentTime >= appearTime) {
        gameFrame.Send(TriggerEvent{TriggerHandleEvent::OnLandingEvent, entityRef});
        entity()->ParametersComponent.IsAttackable = true;
        status = BTStatus::NODE_SUCCESS;
    }
}

bool AI_Appear::IsSomebodyNear() {
    return SearchEnemyExtension::ScanByDistance(gameFrame, entityRef, distance) ||
           SearchEnemyExtension::ScanGoldRunnerByDistance(gameFrame, entityRef, distance);
}

void AI_Appear::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The distance and appearTime aren't saved, since the constructor reads them from the
    // configuration again.
    ar(currentTime, appeared);
}

AI_AppearSequence::AI_AppearSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), Make<AI_Appear>(), Make<AI_Reload>(never)});
}

AI_Trigger::AI_Trigger(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef), triggerEvent(config()->GetStringValue(Parameter::event)) {}

void AI_Trigger::Visit() {
    if (status == BTStatus::NODE_READY) {
        // The first visit only starts the leaf; the heroes are checked from the second one on.
        status = BTStatus::NODE_RUNNING;
        return;
    }
    if (status != BTStatus::NODE_RUNNING) return;
    // A hero has to be at least 0.5 beyond the unit: for a unit at Y = 10, a hero at 10.5 counts
    // and one at 10.4 doesn't.
    const FP line = entity()->GetPosition().Y + FP::_0_50;
    for (int32_t i = 0; i < gameFrame.Heroes.Count(); i++) {
        if (gameFrame.GetGameEntity(gameFrame.Heroes[i])->GetPosition().Y < line) continue;
        gameFrame.Send(GameTriggerEvent{triggerEvent});
        status = BTStatus::NODE_SUCCESS;
        // Leaves the loop at the first match, so the event is sent once even if several heroes are
        // past the line.
        return;
    }
}

AI_TriggerSequence::AI_TriggerSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), Make<AI_Trigger>(), Make<AI_Reload>(never)});
}

}  // namespace battle
