/*
 * Carries out a death in a single step: rewards, view, announcement, removal.
 */
#include "battle/ai/death/DeathAction.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

void GiveRewards(GameFrame& frame, const EntityConfig& config) {
    // The flags are independent, so one unit can give several rewards.
    if (config.GetBoolValue(Parameter::energy_action, false)) frame.Send(LS_FullManaEvent{});
    if (config.GetBoolValue(Parameter::revive_action, false)) frame.Send(LS_ReviveEvent{});
    if (config.GetBoolValue(Parameter::health_action, false)) frame.Send(LS_FullHPEvent{});
    if (config.GetBoolValue(Parameter::random_booster, false)) {
        // Without a booster system the unit dies as usual, but gives no booster.
        if (const auto boosters = frame.GetSystem<IEcsBoosterSystem>())
            boosters->GenerateOrActivateBooster(GlobalAbilityEnum::None);
    }
}

}  // namespace

void DeathAction::OnStartRunning(GameFrame& frame) {
    GiveRewards(frame, *frame.GetConfig(entityRef));
    ShowDeath(frame, false);
    frame.Send(entityRef, ChangeDeathIndexEvent{0});
    frame.Send(CharacterDeadEvent{entityRef});
    // Comes last, since the lines above still need the unit's configuration and its reference.
    frame.DestroyEntity(entityRef);
}

}  // namespace battle
