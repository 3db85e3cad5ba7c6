/*
 * Takes a spell from the request to the cast. UseAbility turns a place in the team into a hero
 * type and sends it as a command. When that command is executed, LS_UseAbility finds the hero
 * again, repeats the checks, marks it and takes the energy. CanCast answers whether a cast is
 * possible and changes nothing in the battle.
 */
#include "battle/modes/duel/PvpSpellCastSystem.h"

#include "base/text/EnumNames.h"
#include "battle/modes/Constants.h"
#include "battle/modes/duel/EnemyManaSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

void PvpSpellCastSystem::Inject(Injector& inject) { inject(manaSystem, enemyManaSystem, game); }

// Any id other than 0 gets the opponent's energy.
ManaSystem& PvpSpellCastSystem::PoolOf(uint8_t id) const { return id == 0 ? *manaSystem : *enemyManaSystem; }

void PvpSpellCastSystem::UseAbility(int32_t index) { UseAbility(game->CurrentFrame->CurrentPlayer, index); }

void PvpSpellCastSystem::UseAbility(uint8_t id, int32_t index) {
    GameFrame& frame = *game->CurrentFrame;
    const FastList<EntityRef>& team = frame.GetTeamByController(id);
    if (index < 0 || index >= team.Count()) return;
    const auto config = frame.GetConfig(team[index]);
    if (frame.GetGameEntity(team[index])->HealthComponent.IsDead() || HeroUtils::IsGoldHero(*config)) return;
    // The command carries the hero type and not the index, so it still means the same hero if the
    // order of the team changes before it is executed.
    game->SendCommand({InputCode::UseAbility, id, static_cast<int32_t>(config->HeroType())});
}

void PvpSpellCastSystem::LS_UseAbility(uint8_t controllerID, int32_t heroIndex) {
    GameFrame& frame = *game->CurrentFrame;
    const EntityRef hero = FindHero(controllerID, heroIndex);
    CastProblemType problem;
    // The state may have changed since the command was sent, for example when two requests for one
    // hero were sent in a row. The second one then stops at SpellCasted.
    if (!hero.IsValid() || frame.GetGameEntity(hero)->SpellCasted ||
        !Constants::CanCast(frame, hero, problem) || !PoolOf(controllerID).HasMana()) {
        return;
    }
    frame.GetGameEntity(hero)->SpellCasted = true;
    frame.Send(hero, HeroSpellCastEvent{Constants::GetAbilityIndex(frame.GetConfig(hero)->AbilityPower)});
    PoolOf(controllerID).Cast(hero);
    frame.Send(AbilityUsedEvent{controllerID, hero});
}

EntityRef PvpSpellCastSystem::FindHero(uint8_t id, int32_t heroType) const {
    const std::string_view name = base::EnumName(static_cast<HeroEnum>(heroType));
    for (const EntityRef& hero : game->CurrentFrame->GetTeamByController(id)) {
        const auto config = game->CurrentFrame->GetConfig(hero);
        // A gold staff is passed over even if its name matches, so the search goes on to the hero
        // itself.
        if (config->GetName() == name && !HeroUtils::IsGoldStaff(*config)) return hero;
    }
    return {};
}

bool PvpSpellCastSystem::CanCast(int32_t index, CastProblemType& type) const {
    return CanCast(game->CurrentFrame->CurrentPlayer, index, type);
}

bool PvpSpellCastSystem::CanCast(uint8_t id, int32_t index, CastProblemType& type) const {
    GameFrame& frame = *game->CurrentFrame;
    const FastList<EntityRef>& team = frame.GetTeamByController(id);
    // The reason is written before each test, so it is already right when the test fails. An index
    // outside the team is reported as Cooldown too. After a return of true, the value has no
    // meaning.
    type = CastProblemType::Cooldown;
    if (index < 0 || index >= team.Count() || frame.GetGameEntity(team[index])->SpellCasted) return false;
    type = CastProblemType::NoMana;
    if (!PoolOf(id).HasMana()) return false;
    return Constants::CanCast(frame, team[index], type);
}

}  // namespace battle
