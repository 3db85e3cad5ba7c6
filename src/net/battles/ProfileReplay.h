#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "battle/levels/PvpPlayer.h"

namespace net {

// A battle of the player that is stored on the server. Only the same version of the game can replay it.
struct ProfileReplay {
    enum class ReplayType { campaign, challenge, balloon, survival, pvp, clanBoss };
    BOOST_DESCRIBE_NESTED_ENUM(ReplayType, campaign, challenge, balloon, survival, pvp, clanBoss)

    ReplayType Type{};
    std::string Id = "1135556";
    base::DateTime Date = base::MinDateTime;
    int32_t Stars = 3;
    int32_t Gold = 100;
    int32_t Damage = 100000;
    // In metres.
    int32_t Distance = 5000;
    int32_t Rating = 0;
    std::string Version;
    battle::PvpPlayer OpponentProfile;
    // The stage of a survival run, or the opponent's league in a duel.
    int32_t Level = 12;

    explicit ProfileReplay(const base::JsonValue& data);
};

}  // namespace net
