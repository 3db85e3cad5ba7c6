#include "battle/stepping/QuestGameExtension.h"

#include <limits>
#include <random>

#include "battle/stepping/QuestGame.h"

namespace battle::QuestGameExtension {
namespace {

// Outside the simulation: the seed travels with the command.
int32_t NextSeed() {
    static std::mt19937 seedGenerator{std::random_device{}()};
    return std::uniform_int_distribution<int32_t>(0, std::numeric_limits<int32_t>::max() - 1)(seedGenerator);
}

void Send(QuestGame& game, InputCode code) { game.SendCommand(Command(code, Command::localPlayer)); }

void Send(QuestGame& game, InputCode code, int32_t value) {
    Command command(code, Command::localPlayer);
    command.AddInt(value);
    game.SendCommand(std::move(command));
}

}  // namespace

void UI_PlayCommand(QuestGame& game) { Send(game, InputCode::Play, NextSeed()); }

void UI_ActivateBoosterCommand(QuestGame& game, GlobalAbilityEnum booster) {
    Send(game, InputCode::ActivateBooster, static_cast<int32_t>(booster));
}

void UI_UseRandomBoosterCommand(QuestGame& game) { Send(game, InputCode::UseRandomBooster); }

void UI_TournamentContinueCommand(QuestGame& game) { Send(game, InputCode::TournamentContinue); }

void UI_TournamentExitCommand(QuestGame& game) { Send(game, InputCode::TournamentExit); }

}  // namespace battle::QuestGameExtension
