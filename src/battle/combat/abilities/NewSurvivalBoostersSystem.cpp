/*
 * Holds at most one dropped booster on offer, in BoosterType. The UseRandomBooster command moves
 * it to the base class's queue, and the base class starts it in Simulate.
 */
#include "battle/combat/abilities/NewSurvivalBoostersSystem.h"

#include <utility>

#include "battle/stepping/Command.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

void NewSurvivalBoostersSystem::Execute(const Command& command) {
    BoostersSystem::Execute(command);
    if (command.Is(InputCode::UseRandomBooster) && IsOpen() && BoosterType != GlobalAbilityEnum::None)
        ActivateBooster(std::exchange(BoosterType, GlobalAbilityEnum::None));
}

void NewSurvivalBoostersSystem::GenerateOrActivateBooster(GlobalAbilityEnum booster) {
    // EnergyX3 also counts as a request for a random booster, so it is never offered by its own
    // name here.
    const bool isRandom = booster == GlobalAbilityEnum::None || booster == GlobalAbilityEnum::EnergyX3;
    if (isRandom) booster = PickBooster();
    // If the pick yields nothing, the drop is lost and the current offer stays.
    if (booster == GlobalAbilityEnum::None) return;
    if (BoosterType != GlobalAbilityEnum::None) return ActivateBooster(booster);
    BoosterType = booster;
    game->Send(BoosterGeneratedEvent{});
}

void NewSurvivalBoostersSystem::State(base::Archive& ar) {
    BoostersSystem::State(ar);
    DrawsState(ar);
}

}  // namespace battle
