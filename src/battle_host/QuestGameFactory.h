#pragma once

#include <memory>
#include <string>

#include "battle/levels/ReplayInfo.h"
#include "net/battles/ServerGameInfo.h"

namespace battle_host::QuestGameFactory {

using Record = std::shared_ptr<battle::ReplayInfo>;

// The records from which the player's battles begin. They need a player who is logged in.
// For adventures and bonus levels, too.
Record CreateReplayInfoForCampaign(const std::string& questId, const net::ServerGameInfo& info);

}  // namespace battle_host::QuestGameFactory
