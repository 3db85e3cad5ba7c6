#pragma once

namespace battle {

class QuestGame;
class ReplayInfo;

namespace StartupClanBossQuestGame {

// Fills a new battle with the clan boss, its followers and the systems of this mode.
void InitializeClanBossGame(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading);

}  // namespace StartupClanBossQuestGame
}  // namespace battle
