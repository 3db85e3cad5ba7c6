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

// The records from which the player's battles begin. They need a player who is logged in.
// For adventures and bonus levels, too.
Record CreateReplayInfoForCampaign(const std::string& questId, const net::ServerGameInfo& info);
// From where the player's run stands.
Record CreateReplayInfoForSurvival(const std::string& questId, const net::ServerGameInfo& info);
void CreateReplayInfoForSurvivalRestart(battle::ReplayInfo& record);
Record CreateReplayInfoForBoss(const net::ServerGameInfo& info);
Record CreateReplayInfoForDuel(const net::DuelData& duel, const net::ServerGameInfo& info);

}  // namespace battle_host::QuestGameFactory
