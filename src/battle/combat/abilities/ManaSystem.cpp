/*
 * Refills a side's shared energy in each step and takes the price of casts from it. Cast doesn't
 * check the balance, so HasMana has to be asked first.
 */
#include "battle/combat/abilities/ManaSystem.h"

#include <algorithm>

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/stepping/Command.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/world/Entities.h"
#include "battle/world/GameFrame.h"

namespace battle {

ManaSystem::ManaSystem(FP multiplier) : multiplier(std::max(multiplier, FP::_0)) {}

void ManaSystem::Inject(Injector& inject) { inject(gameFrame, damageEffectsSystem, randomSystem); }

void ManaSystem::Simulate(GameFrame&) {
    // With both factors at 1, the 100 for a cast take about 250 steps to recover; with a booster
    // factor of 3, about 84.
    const FP gain = EnergyRestorePerFrame * multiplier * boosterMultiplier;
    currentEnergy = std::clamp(currentEnergy + gain, FP::_0, MaxEnergy);
    infinityEnergyTime--;
}

void ManaSystem::Execute(const Command& command) {
    if (command.Is(InputCode::TournamentContinue)) SetToFull();
}

void ManaSystem::Cast(const EntityRef& caster) {
    // The talent draws its random number even while casts are free, because each draw changes later ones.
    if (IsFreeManaCast(caster) || IsInfinityEnergy()) return;
    currentEnergy -= EnergyCastPrice;
}

bool ManaSystem::IsFreeManaCast(const EntityRef& caster) {
    // An invalid caster has no talent to look up, so no random number is drawn either.
    if (!caster.IsValid()) return false;
    const auto talent = damageEffectsSystem->GetDamageEffect<FreeAbilityChanceTalentEffect>(caster);
    return talent && talent->IsFreeCast(*gameFrame, randomSystem->GameRandomOneFP());
}

void ManaSystem::InfinityEnergy(int32_t ticks) {
    // Replaces the time left instead of adding to it.
    infinityEnergyTime = ticks;
    SetToFull();
}

void ManaSystem::State(base::Archive& ar) {
    ar(currentEnergy, multiplier, boosterMultiplier, infinityEnergyTime);
}

}  // namespace battle
