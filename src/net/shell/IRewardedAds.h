#pragma once

#include <boost/describe/enum.hpp>

#include "engine/core/Event.h"

namespace net {

// What an advertisement is watched for.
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
// Their names are those of the places where they are shown.
BOOST_DESCRIBE_ENUM(AdType, DuelEnemy, QuestComplete, StarsChest, QuestHint, FreeGold, FreeChest,
                    FreeClanStar, FreeSurvivalLife, EnergyX3Campaign, EnergyX3Survival, FreeBossLife,
                    TalentResetPrice, FreeExp, Piggy)

// Advertisements that the player chooses to see.
class IRewardedAds {
public:
    virtual ~IRewardedAds() = default;

    // Always, for an account without advertisements, which is rewarded at once.
    virtual bool IsReady() = 0;
    virtual void Show(AdType type, engine::Event<> closed, engine::Event<> rewarded) = 0;
    // One can be seen now.
    virtual engine::Event<>& AvailableEvent() = 0;
};

}  // namespace net
