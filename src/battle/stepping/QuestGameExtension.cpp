/*
 * Wraps each action in a command of the local player and queues it with SendCommand(), so nothing
 * takes effect before a later step executes it. A seed or a booster travels as an integer inside
 * the command.
 */
#include "battle/stepping/QuestGameExtension.h"

#include <limits>
#include <random>

#include "battle/stepping/QuestGame.h"

namespace battle::QuestGameExtension {
namespace {

// Needn't be reproducible: the simulation gets the seed from the command, which replays contain.
int32_t NextSeed() {
    // Static, so the generator is seeded once, on the first call, and later calls continue its
    // sequence.
    static std::mt19937 seedGenerator{std::random_device{}()};
    // Both limits are inclusive: seeds range from 0 to 2147483646.
    return std::uniform_int_distribution<int32_t>(0, std::numeric_limits<int32_t>::max() - 1)(seedGenerator);
}

}  // namespace

void UI_PlayCommand(QuestGame& game) {
    game.SendCommand({InputCode::Play, Command::localPlayer, NextSeed()});
}

void UI_ActivateBoosterCommand(QuestGame& game, GlobalAbilityEnum booster) {
    game.SendCommand({InputCode::ActivateBooster, Command::localPlayer, static_cast<int32_t>(booster)});
}

void UI_UseRandomBoosterCommand(QuestGame& game) {
    game.SendCommand({InputCode::UseRandomBooster, Command::localPlayer});
}

void UI_TournamentContinueCommand(QuestGame& game) {
    game.SendCommand({InputCode::TournamentContinue, Command::localPlayer});
}

void UI_TournamentExitCommand(QuestGame& game) {
    game.SendCommand({InputCode::TournamentExit, Command::localPlayer});
}

}  // namespace battle::QuestGameExtension
