/*
 * Moves enemies from a waiting list of configs to a list of living units, and drops those that the
 * squad has passed. Each step first creates what is near and then removes what is behind. Spawned
 * groups take the same way: their members are cloned, marked as spawned and queued, so the units
 * appear in a later pass of CreateNearEnemies() and not during the call. Both lists and the group
 * indices belong to the saved state.
 */
#include "battle/modes/MobGenerateSystem.h"

#include <algorithm>

#include "battle/modes/Constants.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// The scan distance of spawned units. It is so large that they are created immediately, wherever they are.
constexpr FP unlimitedDistance = 10000;

const TriggerData* FindTrigger(const EntityConfig& config, std::string_view id) {
    for (const auto& [name, trigger] : config.triggers()) {
        if (name == id) return trigger.get();
    }
    return nullptr;
}

}  // namespace

void MobGenerateSystem::Inject(Injector& inject) { inject(game); }

void MobGenerateSystem::AddActiveEnemy(const EntityRef& entityRef) {
    // Refuses duplicates, because a unit listed twice would be looked up again after its removal.
    if (entityRef.IsValid() && !activeEntities.Contains(entityRef)) activeEntities.Add(entityRef);
}

void MobGenerateSystem::Simulate(GameFrame& frame) {
    CreateNearEnemies(frame);
    RemovePassedEnemies(frame);
}

void MobGenerateSystem::CreateNearEnemies(GameFrame& frame) {
    const FPVector2 squad = frame.SquadPosition().AsFPVector2();
    // Keep this order, from the last to the first: units act in the order in which they are created.
    for (int32_t i = inActiveEntities.Count() - 1; i >= 0; i--) {
        const std::shared_ptr<EntityConfig> config = inActiveEntities[i];
        const bool spawned = config->GetBoolValue(Parameter::spawned, false);
        if (spawned) {
            config->SetScanDistance(unlimitedDistance);
            // Also set the parameter, because snapshots don't contain the distance set above.
            config->SetCustomValue(Parameter::scan_distance, unlimitedDistance);
        }
        const FP sight = config->ScanDistance();
        // Compares squares to avoid a root. A scan distance of 20 gives 400, so the default of
        // 1000 applies, which is about 31.6 units; a scan distance of 40 gives 1600 and wins.
        const FP threshold = std::max(sight * sight, Constants::DefaultEnableRange);
        if (FPVector2::DistanceSquared(config->position, squad) > threshold) continue;
        const auto unit = frame.CreateEntity(config, frame.AllegianceData.EnemyController, spawned, {});
        // All slots are taken, so the enemy keeps waiting.
        if (!unit) continue;
        activeEntities.Add(unit->entity.entityRef);
        // Going backward, a removal shifts only entries that were already visited.
        inActiveEntities.RemoveAt(i);
    }
}

void MobGenerateSystem::RemovePassedEnemies(GameFrame& frame) {
    const FP squad = frame.SquadPosition().Z;
    for (int32_t i = activeEntities.Count() - 1; i >= 0; i--) {
        // A copy and not a reference, because OnEntityDestroy() can take the element out of the
        // list before its last use below.
        const EntityRef unit = activeEntities[i];
        // With the squad at 50, a unit at 40 stays and one at 39 is removed.
        if (frame.GetGameEntity(unit)->GetPosition().Y + Constants::DisableRange >= squad) continue;
        frame.DestroyEntity(unit);
        frame.Send(unit, PlayStateEvent{AnimState::GetIdleState()}, DestroyEvent{});
        activeEntities.Remove(unit);
    }
}

void MobGenerateSystem::SpawnGroup(std::string_view name) {
    const QuestInfo& level = *game->QuestInfo;
    // In a survival run, the members' positions are relative to the current shift: with a shift of
    // 100, a member at Y 5 is placed at 95.
    const FPVector2 offset(0, level.IsSurvivalQuest() ? game->CurrentFrame->Shift - 10 : FP::_0);
    for (const auto& config : level.GetEntitiesInGroup(name)) {
        // Spawns a copy, so that the group can be spawned again.
        const auto unit = config->Clone();
        unit->position = unit->position + offset;
        // Makes CreateNearEnemies() ignore the real distance to the squad.
        unit->SetCustomValue(Parameter::spawned, true);
        SpawnEntity(unit);
    }
}

void MobGenerateSystem::SpawnEntitiesGroup(const EntityRef& entityRef, std::string_view triggerId) {
    const auto config = entityRef.IsValid() ? game->CurrentFrame->GetConfig(entityRef) : nullptr;
    const TriggerData* trigger = config ? FindTrigger(*config, triggerId) : nullptr;
    if (!trigger || trigger->groups.Count() == 0) return;
    int32_t& next = groupIndexSpawn[entityRef];
    // The index is kept per unit, not per trigger, so another trigger with more groups may have
    // left it too high. Then the count starts again at 0. With three groups the order is 0, 1, 2,
    // 0.
    const int32_t current = next < trigger->groups.Count() ? next : 0;
    next = (current + 1) % trigger->groups.Count();
    SpawnGroup(trigger->groups[current]);
}

void MobGenerateSystem::State(base::Archive& ar) {
    ar(activeEntities, inActiveEntities, groupIndexSpawn);
    if (!ar.Reading()) return;
    for (const auto& config : inActiveEntities) ar.Require(config != nullptr, "A waiting enemy is missing");
    // An index that is too high is corrected when it is used, but a negative one would reach
    // before the first group.
    for (const auto& [unit, index] : groupIndexSpawn) ar.Require(index >= 0, "A trigger has no such group");
}

}  // namespace battle
