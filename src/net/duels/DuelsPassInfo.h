#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "base/json/JsonValue.h"
#include "battle/levels/LeagueType.h"
#include "battle/modes/Constants.h"
#include "foundation/account/PriceInfo.h"
#include "net/daily/DailyRewardInfo.h"

namespace net {

// A step of the duels pass. Its reward can be claimed once the player's rating is high enough.
struct DuelsPassInfo {
    struct Reward {
        DailyRewardInfo::RewardType rewardType{};
        int32_t count = 0;
        // In percent.
        int32_t abilityPower = 0;
        foundation::ChestTypeEnum chestType{};

        Reward() = default;
        explicit Reward(const base::JsonValue& data);
        battle::AbilityQualityType AbilityQuality() const {
            return battle::Constants::GetAbilityQuality(abilityPower);
        }
    };

    std::string id;
    battle::LeagueType league{};
    int32_t goldHero = 0;
    int32_t rating = 0;
    bool done = false;
    Reward reward;

    explicit DuelsPassInfo(const base::JsonValue& data);
    // Empty for chests and cards.
    std::optional<foundation::PriceInfo> ToPriceInfo() const;
};

}  // namespace net
