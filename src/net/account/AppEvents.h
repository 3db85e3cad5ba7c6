#pragma once

#include <cstdint>
#include <string>

#include "battle/levels/LeagueType.h"
#include "net/account/SimpleReward.h"

namespace net {

// A new level of the player, counted from 0, and its reward.
struct LevelUpArgs {
    bool isEmpty = true;
    int32_t level = 0;
    SimpleReward reward;

    explicit LevelUpArgs(const base::JsonValue& data);
};

struct LeagueUpEvent {
    battle::LeagueType league{};
    SimpleReward reward;

    LeagueUpEvent() = default;
    explicit LeagueUpEvent(const base::JsonValue& data);
};

// A request of the server to ask the player for a rating.
struct RateUsEvent {
    // The name under which the player's answer is reported.
    std::string name;
    // 0 opens the store's own rating dialog. 1 to 3 select a dialog of the game that is shown first.
    int32_t form = 0;
    SimpleReward reward;

    RateUsEvent() = default;
    explicit RateUsEvent(const base::JsonValue& data);
};

}  // namespace net
