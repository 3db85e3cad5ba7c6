#pragma once

namespace battle {

class QuestGame;
class ReplayInfo;

namespace StartupClanBossQuestGame {

// Fills a new battle with the boss and its followers, and the systems of a timed fight.
void InitializeClanBossGame(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading);

}  // namespace StartupClanBossQuestGame
}  // namespace battle
