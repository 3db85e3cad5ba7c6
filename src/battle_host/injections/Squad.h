#pragma once

#include <vector>

#include "battle/characters/Configs.h"
#include "battle/levels/QuestInfo.h"
#include "battle_ui/arrangement/CharactersAlignmentControl.h"

// Functions that prepare the player's squad for a battle.
namespace battle_host {

// The heroes whom the player may place: their own, or those of the level if there is no account.
battle::Configs FindCandidates(const battle::QuestInfo& quest, bool includeNotAvailable);
// The heroes that the level lets the player arrange, locked if the candidate of the same name is.
battle::Configs OfferSquad(const battle::QuestInfo& quest, const battle::Configs& candidates,
                           int32_t goldHeroLevel);

// The heroes on the field when Play is pressed. The battle keeps their order.
struct ArrangedSquad {
    explicit ArrangedSquad(battle_ui::CharactersAlignmentControl& field);

    std::vector<battle_ui::CharactersAlignmentControl::Body> bodies;
    battle::Configs heroes;
};

}  // namespace battle_host
