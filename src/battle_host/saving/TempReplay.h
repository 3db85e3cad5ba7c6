#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "battle/Math.h"
#include "battle/combat/abilities/Boosters.h"
#include "battle/levels/ReplayInfo.h"
#include "net/account/SimpleReward.h"

namespace battle_host {

// An interrupted battle, saved until the player returns.
struct TempReplay {
    std::string title;
    std::string gameName;
    // These three are only set for a survival run. They identify it, and hold the reward so far.
    std::string uuid;
    int64_t ticketId = 0;
    std::optional<net::SimpleReward> SurvivalReward;
    // Includes the battle's whole state.
    std::shared_ptr<battle::ReplayInfo> ReplayInfo;
    // How often each booster was used, which the state doesn't contain.
    battle::Boosters boosters;
    bool shouldStartAutomatically = false;
    // Whether the battle is over, and only the server's reply to its result is missing.
    bool isOver = false;
    std::optional<std::map<std::string, battle::FPVector2>> cachedPositions;

    TempReplay() = default;
    // Throws if ReplayInfo is missing or can't be read.
    explicit TempReplay(const base::JsonValue& data);
    // Writes the members of an object that the caller has opened.
    void Serialize(base::JsonWriter& writer) const;
};

}  // namespace battle_host
