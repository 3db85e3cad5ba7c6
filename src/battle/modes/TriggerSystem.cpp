/*
 * Runs the timed triggers of units: an event starts a trigger, its delay passes step by step, and
 * then it sends an action. TriggerSystem keeps one entry per unit, made when the unit is created
 * and erased when it is destroyed. Events enter through HandleTrigger(), Simulate() advances the
 * timers, and the resulting actions return through the mediator to HandleAction(), which tells the
 * unit or the mob generator to spawn.
 */
#include "battle/modes/TriggerSystem.h"

#include <algorithm>

#include "battle/modes/MobGenerateSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

// The delay is read through the member, because the parameter of the same name has already been
// moved from.
GameEntityTimeTrigger::GameEntityTimeTrigger(const EntityRef& entityRef,
                                             std::shared_ptr<TimeTriggerData> triggerData)
    : entityRef(entityRef), triggerData(std::move(triggerData)), delayTime(this->triggerData->delay) {}

void GameEntityTimeTrigger::HandleEvent(TriggerHandleEvent event) {
    // Another event during the delay changes nothing: the countdown goes on and doesn't start
    // again.
    if (!complete && event == triggerData->triggerHandleEvent) started = true;
}

// A delay of 3 ends in the third step, and 0 or 1 in the first. Afterwards the counter stays at 0,
// so the answer remains true.
bool GameEntityTimeTrigger::WaitDelay() { return delayTime < 1 || --delayTime == 0; }

void GameEntityTimeTrigger::Simulate(GameFrame& frame) {
    if (complete || !started || !WaitDelay()) return;
    if (!triggerData->cycled) {
        Act(frame);
        complete = true;
    } else if (periodTime < 1) {
        Act(frame);
        // The countdown takes one step for each unit of the period, and the action follows in the
        // step after it. With a period of 3, the trigger acts in every fourth step.
        periodTime = triggerData->period;
    } else {
        periodTime--;
    }
}

void GameEntityTimeTrigger::Act(GameFrame& frame) const {
    frame.Send(TriggerActionEvent{triggerData->triggerActionType, triggerData->id, entityRef});
}

void GameEntityTimeTrigger::State(base::Archive& ar) {
    // The data is read into a new object, so a loaded trigger doesn't share it with the unit's
    // config.
    if (ar.Reading()) triggerData = std::make_shared<TimeTriggerData>();
    ar(entityRef, *triggerData, started, complete, delayTime, periodTime);
}

void TriggerSystem::Inject(Injector& inject) { inject(game, mobGenerateSystem); }

void TriggerSystem::Initialize() {
    subscriptions.Add<&TriggerSystem::HandleTrigger>(game->Mediator(), this);
    subscriptions.Add<&TriggerSystem::HandleAction>(game->Mediator(), this);
}

void TriggerSystem::OnEntityCreate(const EntityRef& entityRef) {
    // Drops an older entry for the same reference, so that a unit never has two sets of timers.
    OnEntityDestroy(entityRef);
    const auto& triggers = game->CurrentFrame->GetConfig(entityRef)->triggers();
    if (triggers.empty()) return;
    UnitTriggers unit{entityRef, {}};
    for (const auto& [name, data] : triggers) {
        // Triggers of other kinds have no timer and are skipped. A unit that has only those still
        // gets an entry, with an empty list.
        if (auto timed = std::dynamic_pointer_cast<TimeTriggerData>(data))
            unit.triggers.emplace_back(entityRef, timed);
    }
    triggersMap.push_back(std::move(unit));
}

void TriggerSystem::OnEntityDestroy(const EntityRef& entityRef) {
    std::erase_if(triggersMap, [&](const UnitTriggers& unit) { return unit.entityRef == entityRef; });
}

void TriggerSystem::Simulate(GameFrame& frame) {
    for (size_t i = 0; i < triggersMap.size(); i++) {
        // An inactive unit also suspends the triggers of all units after it in the list.
        if (!frame.GetGameEntity(triggersMap[i].entityRef)->ParametersComponent.IsActiveInGame) return;
        for (size_t j = 0; j < triggersMap[i].triggers.size(); j++)
            triggersMap[i].triggers[j].Simulate(frame);
    }
}

void TriggerSystem::HandleTrigger(const TriggerEvent& event) {
    // The first match is enough, because OnEntityCreate() keeps entries unique.
    const auto unit = std::ranges::find(triggersMap, event.entityRef, &UnitTriggers::entityRef);
    if (unit == triggersMap.end()) return;
    for (GameEntityTimeTrigger& trigger : unit->triggers) trigger.HandleEvent(event.triggerEvent);
}

void TriggerSystem::HandleAction(const TriggerActionEvent& event) {
    SpawnComponent& spawn = game->CurrentFrame->GetGameEntity(event.entityRef)->SpawnComponent;
    if (event.actionEvent == TriggerActionType::SpawnByEntity) {
        // Here the unit just learns which trigger fired; no group is queued.
        spawn.SetTriggerId(event.triggerId);
    } else if (event.actionEvent == TriggerActionType::SpawnByGame) {
        // This only queues configs and creates no unit, so the reference to the spawn component is
        // still valid afterwards.
        mobGenerateSystem->SpawnEntitiesGroup(event.entityRef, event.triggerId);
        spawn.IsSpawned = true;
    }
}

void TriggerSystem::State(base::Archive& ar) {
    // Minimum sizes in bits. Length() uses them to refuse lists that can't fit into the rest of a snapshot.
    constexpr int64_t unitBits = 128, triggerBits = 160;
    ar.Length(triggersMap, unitBits);
    for (UnitTriggers& unit : triggersMap) {
        ar(unit.entityRef);
        // Simulate() looks the reference up as a game entity without a check, so another kind of
        // entity must not get into the list.
        ar.Require(unit.entityRef.entityType == EntityTypes::GameEntity, "Triggers belong to no unit");
        ar.Length(unit.triggers, triggerBits);
        for (GameEntityTimeTrigger& trigger : unit.triggers) ar(trigger);
    }
}

}  // namespace battle
