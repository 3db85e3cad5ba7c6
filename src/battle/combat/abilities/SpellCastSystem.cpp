/*
 * Lets the player's heroes cast their spells, in two stages. UseAbility() only checks the hero and
 * sends a command that names it by type. LS_UseAbility() looks the hero up by that type, checks
 * mana, cooldown and the general rules, and then changes the battle: it marks the hero as casting,
 * spends the mana and starts the cooldown. CanCast() asks much the same questions for a list
 * index, without changing anything.
 */
#include "battle/combat/abilities/SpellCastSystem.h"

#include "base/text/EnumNames.h"
#include "battle/combat/abilities/HeroesCooldownSystem.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/modes/Constants.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

void SpellCastSystem::Inject(Injector& inject) { inject(heroesCooldownSystem, manaSystem, game, gameFrame); }

void SpellCastSystem::UseAbility(int32_t index) {
    if (index < 0 || index >= gameFrame->Heroes.Count()) return;
    const EntityRef hero = gameFrame->Heroes[index];
    const auto config = gameFrame->GetConfig(hero);
    if (gameFrame->GetGameEntity(hero)->HealthComponent.IsDead() || HeroUtils::IsGoldRunner(*config)) return;

    // The command carries the hero type instead of the index, so a change in the order of the
    // heroes can't redirect it to another hero.
    game->SendCommand({InputCode::UseAbility, 0, static_cast<int32_t>(config->HeroType())});
}

void SpellCastSystem::LS_UseAbility(uint8_t, int32_t heroType) {
    const EntityRef hero = FindHero(heroType);
    CastProblemType problem;
    // The validity check must stay first, because FindHero() returns an empty reference when no
    // hero matches.
    const bool ready = hero.IsValid() && manaSystem->HasMana() && heroesCooldownSystem->CanCast(hero) &&
                       Constants::CanCast(*gameFrame, hero, problem);
    // TryUseAbility() comes last because it already starts the cast. If it refuses, no mana is
    // spent and no cooldown begins.
    if (!ready || !TryUseAbility(*gameFrame->GetGameEntity(hero))) return;

    gameFrame->statistics.IncreaseSpellCastCount();
    manaSystem->Cast(hero);
    heroesCooldownSystem->StartCooldownForHero(hero);
    gameFrame->Send(AbilityUsedEvent{0, hero});
}

EntityRef SpellCastSystem::FindHero(int32_t heroType) const {
    const std::string_view name = base::EnumName(static_cast<HeroEnum>(heroType));
    for (const EntityRef hero : gameFrame->Heroes) {
        const auto config = gameFrame->GetConfig(hero);
        if (config->GetName() == name && !HeroUtils::IsGoldStaff(*config)) return hero;
    }
    return {};
}

bool SpellCastSystem::TryUseAbility(GameEntity& hero) {
    if (hero.SpellCasted) return false;
    // Blocks a second cast while this one lasts. Nothing in this class clears the flag.
    hero.SpellCasted = true;
    const EntityRef& ref = hero.entity.entityRef;
    const int32_t quality = Constants::GetAbilityIndex(gameFrame->GetConfig(ref)->AbilityPower);
    gameFrame->Send(ref, HeroSpellCastEvent{quality});
    return true;
}

bool SpellCastSystem::CanCast(int32_t index, CastProblemType& type) const {
    const FastList<EntityRef>& heroes = gameFrame->Heroes;
    // The reason is set before each check, so that it is right when the check fails. An index out
    // of range is therefore reported as Cooldown.
    type = CastProblemType::NoMana;
    if (!manaSystem->HasMana()) return false;
    type = CastProblemType::Cooldown;
    if (index < 0 || index >= heroes.Count()) return false;
    const EntityRef& hero = heroes[index];
    if (gameFrame->GetGameEntity(hero)->SpellCasted || !heroesCooldownSystem->CanCast(hero)) return false;
    return Constants::CanCast(*gameFrame, hero, type);
}

}  // namespace battle
