/*
 * Offers one booster at a time in a survival run. Simulate() creates the first offer once the run
 * is far enough. From then on, each accepted command in Execute() activates the offer, draws the
 * next one and starts its preparation time. These offers are drawn evenly, while
 * GenerateOrActivateBooster() uses the weighted PickBooster().
 */
#include "battle/combat/abilities/SurvivalBoostersSystem.h"

#include "battle/modes/Constants.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

void SurvivalBoostersSystem::Inject(Injector& inject) {
    SurvivalBoosters::Inject(inject);
    inject(distanceSystem);
}

void SurvivalBoostersSystem::Simulate(GameFrame& frame) {
    BoostersSystem::Simulate(frame);
    // The flag is true once the first offer was made, so this happens once per run. The distance
    // of the current checkpoint is what counts, not the exact position. A negative
    // bonusEnableDistance turns the offers off.
    if (firstBoosterGeneration || distanceSystem->Position.Y <= 0 || bonusEnableDistance < 0 ||
        Constants::GetCheckpointDistanceFP(distanceSystem->GetCurrentCheckpoint()) < bonusEnableDistance) {
        return;
    }
    GenerateBooster();
    firstBoosterGeneration = true;
}

void SurvivalBoostersSystem::GenerateBooster() {
    const int32_t kinds = availableBoosters.Count();
    if (kinds == 0) return;
    // Draws a random number even if there is only one booster, because each draw changes all later ones.
    GlobalAbilityEnum next;
    // Repeats the draw until the booster differs from the current offer. With a single kind that
    // would never end, hence the second condition.
    do next = availableBoosters[randomSystem->BattleRandomNext(kinds)];
    while (next == BoosterType && kinds > 1);
    BoosterType = next;
    game->Send(BoosterGeneratedEvent{});
}

void SurvivalBoostersSystem::Execute(const Command& command) {
    BoostersSystem::Execute(command);
    if (!command.Is(InputCode::UseRandomBooster) || !IsOpen() || distanceSystem->IsFirstLine ||
        BoosterDelay >= 1 || BoosterType == GlobalAbilityEnum::None) {
        return;
    }
    // The order matters: GenerateBooster() overwrites BoosterType, and SetCooldown() then reads
    // it. The delay is thus that of the new offer, not of the booster just used.
    ActivateBooster(BoosterType);
    GenerateBooster();
    SetCooldown();
}

void SurvivalBoostersSystem::SetCooldown() {
    const BoosterConfig* config = boostersConfig.Find(BoosterType);
    // Without a config, or in a run of another kind than 0 or 1, the delay stays as it was.
    if (!config || isTournament < 0 || isTournament > 1) return;
    BoosterDelay = BoosterDelayTarget =
        isTournament == 1 ? config->preparationTimeTicks : Constants::DefaultBoosterPreparationTime;
}

void SurvivalBoostersSystem::GenerateOrActivateBooster(GlobalAbilityEnum booster) {
    const bool isRandom = booster == GlobalAbilityEnum::None || booster == GlobalAbilityEnum::EnergyX3;
    // EnergyX3 is never in the available list, so a request for it is treated like one for no
    // particular booster. PickBooster() can still return None if the list is empty.
    if (isRandom) booster = PickBooster();
    if (booster != GlobalAbilityEnum::None) ActivateBooster(booster);
}

void SurvivalBoostersSystem::State(base::Archive& ar) {
    BoostersSystem::State(ar);
    ar(firstBoosterGeneration);
    DrawsState(ar);
}

}  // namespace battle
