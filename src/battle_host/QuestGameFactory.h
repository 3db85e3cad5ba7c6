#pragma once

#include <memory>
#include <string>

#include "battle/levels/ReplayInfo.h"
#include "net/battles/ServerGameInfo.h"

namespace net {
struct DuelData;
}

namespace battle_host::QuestGameFactory {

using Record = std::shared_ptr<battle::ReplayInfo>;

// These functions create the records from which battles begin. The player has to be logged in.
// CreateReplayInfoForCampaign() also serves adventures and bonus levels.
Record CreateReplayInfoForCampaign(const std::string& questId, const net::ServerGameInfo& info);
// Begins at the checkpoint that the player's run has reached.
Record CreateReplayInfoForSurvival(const std::string& questId, const net::ServerGameInfo& info);
void CreateReplayInfoForSurvivalRestart(battle::ReplayInfo& record);
Record CreateReplayInfoForBoss(const net::ServerGameInfo& info);
Record CreateReplayInfoForDuel(const net::DuelData& duel, const net::ServerGameInfo& info);

}  // namespace battle_host::QuestGameFactory
