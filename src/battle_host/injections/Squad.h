#pragma once

#include <vector>

#include "battle/characters/Configs.h"
#include "battle/levels/QuestInfo.h"
#include "battle_ui/arrangement/CharactersAlignmentControl.h"

// The squad on its way from the account to the field.
namespace battle_host {

// Whom the player may place: his heroes, or the level's own ones without an account.
battle::Configs FindCandidates(const battle::QuestInfo& quest, bool includeNotAvailable);
// The heroes to arrange. They keep what the candidates know of their locks.
battle::Configs OfferSquad(const battle::QuestInfo& quest, const battle::Configs& candidates,
                           int32_t goldHeroLevel);

// Who stands on the field at Play, in the battle's order.
struct ArrangedSquad {
    explicit ArrangedSquad(battle_ui::CharactersAlignmentControl& field);

    std::vector<battle_ui::CharactersAlignmentControl::Body> bodies;
    battle::Configs heroes;
};

}  // namespace battle_host
