#pragma once

namespace battle {

class QuestGame;
class ReplayInfo;

namespace StartupCustomQuestGame {

// Generates the level of a new battle, and adds the systems of the bonus mode.
void InitializeBonusGame(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading);

}  // namespace StartupCustomQuestGame
}  // namespace battle
