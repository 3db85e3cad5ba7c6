#pragma once

#include <boost/describe/enum.hpp>

#include "engine/core/Event.h"

namespace net {

// The reward for which the player watches an advertisement.
enum class AdType {
    DuelEnemy,
    QuestComplete,
    StarsChest,
    QuestHint,
    FreeGold,
    FreeChest,
    FreeClanStar,
    FreeSurvivalLife,
    EnergyX3Campaign,
    EnergyX3Survival,
    FreeBossLife,
    TalentResetPrice,
    FreeExp,
    Piggy,
};
// These names are passed to the ad service.
BOOST_DESCRIBE_ENUM(AdType, DuelEnemy, QuestComplete, StarsChest, QuestHint, FreeGold, FreeChest,
                    FreeClanStar, FreeSurvivalLife, EnergyX3Campaign, EnergyX3Survival, FreeBossLife,
                    TalentResetPrice, FreeExp, Piggy)

// Advertisements that the player watches for a reward.
class IRewardedAds {
public:
    virtual ~IRewardedAds() = default;

    // Always true for an account without advertisements, which gets the reward immediately.
    virtual bool IsReady() = 0;
    virtual void Show(AdType type, engine::Event<> closed, engine::Event<> rewarded) = 0;
    // Raised when advertisements become available or unavailable.
    virtual engine::Event<>& AvailableEvent() = 0;
};

}  // namespace net
