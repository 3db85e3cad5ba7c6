#pragma once

#include "battle/combat/abilities/GlobalAbilityEnum.h"

namespace battle {

class QuestGame;

// What the battle screen asks of a running battle. Each sends a command.
namespace QuestGameExtension {

// Starts play, with a new seed for what is left to chance.
void UI_PlayCommand(QuestGame& game);
void UI_ActivateBoosterCommand(QuestGame& game, GlobalAbilityEnum booster);
void UI_UseRandomBoosterCommand(QuestGame& game);
void UI_TournamentContinueCommand(QuestGame& game);
void UI_TournamentExitCommand(QuestGame& game);

}  // namespace QuestGameExtension
}  // namespace battle
