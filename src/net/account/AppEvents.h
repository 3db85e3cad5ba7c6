#pragma once

#include <cstdint>
#include <string>

#include "battle/levels/LeagueType.h"
#include "net/account/SimpleReward.h"

namespace net {

// The player reached a level, counted from 0.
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

// The server wants the player to be asked for a rating.
struct RateUsEvent {
    // Goes back with the answer.
    std::string name;
    // 0 asks through the store, 1 to 3 by a dialog of ours first.
    int32_t form = 0;
    SimpleReward reward;

    RateUsEvent() = default;
    explicit RateUsEvent(const base::JsonValue& data);
};

}  // namespace net
