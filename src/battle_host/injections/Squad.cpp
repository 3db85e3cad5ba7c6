/*
 * Turns the account's heroes, or those of the level, into the squad offered for placement, and
 * later reads back what stands on the field. The candidates found first are the input of the
 * offer, which takes their tower and lock over by name.
 */
#include "battle_host/injections/Squad.h"

#include "battle/characters/EntityConfig.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

namespace battle_host {

using battle::Configs;

Configs FindCandidates(const battle::QuestInfo& quest, bool includeNotAvailable) {
    if (const auto& account = net::Account::Instance)
        return account->heroManager->CreateEntitiesList(quest.questType, includeNotAvailable);
    Configs heroes;
    for (const auto& hero : quest.debugHeroes) heroes.Add(hero->Clone());
    return heroes;
}

Configs OfferSquad(const battle::QuestInfo& quest, const Configs& candidates, int32_t goldHeroLevel) {
    Configs offered = quest.CreateHeroesEntities(candidates, goldHeroLevel);
    for (const auto& hero : offered) {
        for (const auto& candidate : candidates) {
            if (candidate->GetName() != hero->GetName()) continue;
            // The loop goes on after a match, so the last of several candidates with one name
            // counts. A hero without a candidate keeps the values from CreateHeroesEntities.
            hero->Tower = candidate->Tower;
            hero->IsLocked = candidate->IsLocked;
        }
    }
    return offered;
}

ArrangedSquad::ArrangedSquad(battle_ui::CharactersAlignmentControl& field)
    : bodies(field.GrabCharactersObjects()) {
    // Filled in the order of bodies, so both lists describe the same hero at the same index.
    for (const auto& body : bodies) heroes.Add(body->GetEntityConfig());
}

}  // namespace battle_host
