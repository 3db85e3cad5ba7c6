/*
 * Reads a step of the duels pass from the server's JSON and turns its reward into an account price
 * where a currency matches it. The step and its reward come from the same JSON object, because the
 * constructor hands all its data to the reward.
 */
#include "net/duels/DuelsPassInfo.h"

#include "base/json/JsonExtensions.h"

namespace net {

using foundation::PriceInfo;

DuelsPassInfo::Reward::Reward(const base::JsonValue& data) {
    GetEnum(data, "rewardType", rewardType);
    GetInt(data, "count", count);
    GetInt(data, "abilityQuality", abilityPower);
    // A missing chest type becomes 0, the same as the field's default.
    chestType = static_cast<foundation::ChestTypeEnum>(GetInt(data, "chestType", int32_t{0}));
}

DuelsPassInfo::DuelsPassInfo(const base::JsonValue& data) : reward(data) {
    GetString(data, "id", id);
    GetEnum(data, "league", league);
    GetInt(data, "goldHero", goldHero);
    GetInt(data, "rating", rating);
}

std::optional<PriceInfo> DuelsPassInfo::ToPriceInfo() const {
    using Type = DailyRewardInfo::RewardType;
    using Currency = PriceInfo::CurrencyType;
    switch (reward.rewardType) {
        case Type::EXP:
            return PriceInfo(Currency::Exp, reward.count);
        case Type::GOLD:
        case Type::GOLD_BIG:
            return PriceInfo(Currency::Gold, reward.count);
        case Type::GEMS:
        case Type::GEMS_BIG:
            return PriceInfo(Currency::Gems, reward.count);
        case Type::STARS:
        case Type::STARS_BIG:
            return PriceInfo(Currency::Stars, reward.count);
        case Type::CHEST:
        case Type::ABILITY:
            break;
    }
    // A reward type that has no case above ends here too, so callers must check for an empty
    // result.
    return std::nullopt;
}

}  // namespace net
