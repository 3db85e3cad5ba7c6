#pragma once

namespace battle {

class QuestGame;
class ReplayInfo;

namespace StartupPvpQuestGame {

// Fills a new battle with the opponent's squad and the systems of a duel.
void InitializeArenaGame(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading);

}  // namespace StartupPvpQuestGame
}  // namespace battle
