#pragma once

namespace battle {

class QuestGame;
class ReplayInfo;

namespace StartupCampaignQuestGame {

// Fills a new battle with the level's enemies, its gold, and the systems of the campaign.
void InitializeCampaignGame(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading);

}  // namespace StartupCampaignQuestGame
}  // namespace battle
