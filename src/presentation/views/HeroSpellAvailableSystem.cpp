/*
 * Compares, for each hero type, whether its unit can cast now with what was last sent, and sends
 * an effect event only when the two differ. Visualize walks through the heroes of the current
 * frame and Mark does the comparison. Separately, GetActiveBoosters gathers the boosters from the
 * mana system and from the heroes' effects.
 */
#include "presentation/views/HeroSpellAvailableSystem.h"

#include <utility>

#include "battle/modes/Constants.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/Entities.h"

namespace presentation {

using battle::GlobalAbilityEnum;

void HeroSpellAvailableSystem::Visualize() {
    if (!game->SimulateAvailable()) return;
    // Mana is shared by all heroes, so it is checked once for the whole pass.
    const bool hasMana = manaSystem && manaSystem->HasMana();
    const battle::FastList<battle::EntityRef>& heroes = game->CurrentFrame->Heroes;
    for (int32_t i = 0; i < heroes.Count(); i++)
        if (heroes[i].IsValid()) Mark(battle::EntityRef(heroes[i]), hasMana);
}

void HeroSpellAvailableSystem::Mark(const battle::EntityRef& hero, bool hasMana) {
    battle::GameFrame& frame = *game->CurrentFrame;
    const auto config = frame.GetConfig(hero);
    if (!config || battle::HeroUtils::IsGoldStaff(*config)) return;
    const auto [entry, isNew] = showFlagDictionary.try_emplace(config->HeroType());
    Data& data = entry->second;
    // The index is looked up once for each hero type and kept until RestoreVisual clears the
    // entries.
    if (isNew) data.AbilityIndex = battle::Constants::GetAbilityIndex(config->AbilityPower);
    // If the old unit was marked and a new one of the same type can cast, the flag goes from true
    // to false here, so the check below sees a change and marks the new unit.
    if (std::exchange(data.hero, hero) != hero) data.Flag = false;

    const battle::GameEntity& unit = *frame.GetGameEntity(hero);
    battle::CastProblemType problem;
    const bool isReady = hasMana && !unit.HealthComponent.IsDead() && !unit.SpellCasted &&
                         battle::Constants::CanCast(frame, hero, problem);
    if (isReady == data.Flag) return;
    data.Flag = isReady;
    frame.Send(hero, battle::HeroSpellEffectEvent{isReady, false, isReady ? data.AbilityIndex : 0});
}

// The result refers to a member that is rebuilt on each call, so a caller that needs older values
// must copy them.
const std::map<GlobalAbilityEnum, float>& HeroSpellAvailableSystem::GetActiveBoosters() {
    activeBoosters.clear();
    if (manaSystem && manaSystem->IsInfinityEnergy())
        activeBoosters[GlobalAbilityEnum::InfinityEnergy] = manaSystem->GetInfinityEnergyTime();
    if (manaSystem && manaSystem->IsX3Energy()) activeBoosters[GlobalAbilityEnum::EnergyX3] = -1;
    AddEffect<battle::IncreaseDamageEffect>(GlobalAbilityEnum::Damage);
    AddEffect<battle::ShieldEffect>(GlobalAbilityEnum::Shield);
    return activeBoosters;
}

// Uses the remaining time of the first hero that has the effect.
template <class Effect>
void HeroSpellAvailableSystem::AddEffect(GlobalAbilityEnum booster) {
    for (const battle::EntityRef& hero : game->CurrentFrame->Heroes) {
        const auto effect = hero.IsValid() ? damageEffectsSystem->GetDamageEffect<Effect>(hero) : nullptr;
        if (!effect) continue;
        activeBoosters[booster] = effect->TimeInSeconds();
        return;
    }
}

}  // namespace presentation
