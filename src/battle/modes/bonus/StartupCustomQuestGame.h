#pragma once

namespace battle {

class QuestGame;
class ReplayInfo;

namespace StartupCustomQuestGame {

// Fills a new battle with a level that is made of the description's chunks, and the systems of the bonus
// mode.
void InitializeBonusGame(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading);

}  // namespace StartupCustomQuestGame
}  // namespace battle
