/*
 * Starts boosters in two stages. A command or a direct call to ActivateBooster only puts the
 * booster in a queue, and the next Simulate that isn't paused empties it. UseBooster then finds
 * the matching event in a table, counts the use and sends the event, followed by BoosterUsedEvent.
 * The effects are left to the receivers of these events.
 */
#include "battle/combat/abilities/BoostersSystem.h"

#include <algorithm>

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// Fits the events that are built from the settings alone. They carry the pointer, not a copy of
// the settings.
template <class Event>
void Start(GameFrame& frame, const BoosterConfig* config) {
    frame.Send(Event{config});
}

void StartEnergyX3(GameFrame& frame, const BoosterConfig*) { frame.Send(LS_EnergyX3Event{}); }

struct BoosterAction {
    GlobalAbilityEnum booster;
    void (*start)(GameFrame&, const BoosterConfig*);
};

constexpr BoosterAction boostersActions[] = {
    {GlobalAbilityEnum::EnergyX3, StartEnergyX3},
    {GlobalAbilityEnum::Energy, Start<LS_FullManaEvent>},
    {GlobalAbilityEnum::Heal, Start<LS_FullHPEvent>},
    {GlobalAbilityEnum::Resurrection, Start<LS_ReviveEvent>},
    {GlobalAbilityEnum::InfinityEnergy, Start<LS_InfinityEnergyEvent>},
    {GlobalAbilityEnum::Strike, Start<LS_StrikeEvent>},
    {GlobalAbilityEnum::Shield, Start<LS_ShieldEvent>},
    {GlobalAbilityEnum::Damage, Start<LS_DamageEvent>},
};

}  // namespace

BoostersSystem::BoostersSystem(const BoosterConfigs& configs, const BoosterConfigs& snapshot,
                               FP bonusEnableDistance)
    : BoostersSnapshot(snapshot), boostersConfig(configs), bonusEnableDistance(bonusEnableDistance) {}

void BoostersSystem::Inject(Injector& inject) { inject(game); }

void BoostersSystem::Execute(const Command& command) {
    if (game->IsComplete() || game->ProcessComplete()) return;
    // Drops the rest of the wait, so that the offered booster can be used at once after
    // continuing.
    if (command.Is(InputCode::TournamentContinue)) BoosterDelay = 0;
    if (command.Is(InputCode::ActivateBooster)) {
        if (const auto booster = command.GetInt()) ActivateBooster(static_cast<GlobalAbilityEnum>(*booster));
    }
}

void BoostersSystem::Simulate(GameFrame& frame) {
    // A pause holds both the delay and the queue, so boosters activated meanwhile start
    // afterwards.
    if (game->PauseServices) return;
    if (BoosterDelay > 0) BoosterDelay--;
    // Count() is read again on each pass, so a booster queued while another one starts is still
    // handled before the list is cleared.
    for (int32_t i = 0; i < boosters.Count(); i++) UseBooster(frame, boosters[i]);
    boosters.FastClear();
}

void BoostersSystem::UseBooster(GameFrame& frame, GlobalAbilityEnum booster) {
    const auto* action = std::ranges::find(boostersActions, booster, &BoosterAction::booster);
    const BoosterConfig* config = boostersConfig.Find(booster);
    // A command may contain any number, so unknown boosters are ignored. Only EnergyX3 needs no settings.
    if (action == std::end(boostersActions) || (!config && booster != GlobalAbilityEnum::EnergyX3)) return;
    // Counted only after the check above, because operator[] would add an entry for an ignored
    // number too.
    Boosters[booster]++;
    action->start(frame, config);
    frame.Send(BoosterUsedEvent{booster});
}

void BoostersSystem::State(base::Archive& ar) {
    ar(BoosterDelay, BoosterDelayTarget, BoosterType, bonusEnableDistance, boosters, availableBoosters,
       boostersConfig, BoostersSnapshot);
    // The enum's values run from -2 to 6 without gaps, so comparing with both ends is enough.
    ar.Require(BoosterType >= GlobalAbilityEnum::None && BoosterType <= GlobalAbilityEnum::Damage,
               "An unknown booster is on offer");
}

}  // namespace battle
