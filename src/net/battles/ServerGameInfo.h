#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "base/json/JsonValue.h"
#include "battle/levels/QuestInfo.h"

namespace net {

// The server's data for a battle that is about to begin.
struct ServerGameInfo {
    // The level. Null if the server sends none: for duels, the client creates it.
    std::shared_ptr<battle::QuestInfo> questInfo;
    int32_t gameSeed = 0;
    int32_t seed = 0;
    // The positions of the player's previous squad, by hero id.
    std::optional<std::map<std::string, battle::FPVector2>> positions;

    ServerGameInfo() = default;
    // Throws if a position is incomplete, a hero is listed twice, or the level can't be read.
    explicit ServerGameInfo(const base::JsonValue& data);
};

}  // namespace net
