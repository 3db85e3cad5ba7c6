#pragma once

#include "battle/combat/abilities/GlobalAbilityEnum.h"

namespace battle {

class QuestGame;

// The commands that the battle screen sends to a running battle.
namespace QuestGameExtension {

// Starts play, with a new seed for the pauses between automatic spells.
void UI_PlayCommand(QuestGame& game);
void UI_ActivateBoosterCommand(QuestGame& game, GlobalAbilityEnum booster);
void UI_UseRandomBoosterCommand(QuestGame& game);
void UI_TournamentContinueCommand(QuestGame& game);
void UI_TournamentExitCommand(QuestGame& game);

}  // namespace QuestGameExtension
}  // namespace battle
