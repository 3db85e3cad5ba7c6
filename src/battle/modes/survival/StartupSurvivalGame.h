#pragma once

namespace battle {

class QuestGame;
class ReplayInfo;

namespace StartupSurvivalGame {

// Fills a new battle with the systems of a survival run, which generate the level as it goes.
void InitializeSurvivalGame(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading);

}  // namespace StartupSurvivalGame
}  // namespace battle
