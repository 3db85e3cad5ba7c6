#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "base/json/JsonExtensions.h"
#include "foundation/account/ChestTypeEnum.h"

namespace net {

// A gift in the calendar of daily rewards.
struct DailyRewardInfo {
    enum class RewardType { EXP, GOLD, GEMS_BIG, STARS, CHEST, GOLD_BIG, STARS_BIG, ABILITY, GEMS };
    BOOST_DESCRIBE_NESTED_ENUM(RewardType, EXP, GOLD, GEMS_BIG, STARS, CHEST, GOLD_BIG, STARS_BIG, ABILITY,
                               GEMS)

    int32_t index = 0;
    bool isVip = false;
    RewardType type{};
    int32_t value = 0;
    bool done = false;
    // The days until the gift can be claimed; 0 for today.
    int32_t days = -1;
    foundation::ChestTypeEnum chestType{};

    DailyRewardInfo(int32_t index, const base::JsonValue& data, bool isVip) : index(index), isVip(isVip) {
        Deserialize(data);
    }

    // Throws if the gift is a chest and its type is missing.
    void Deserialize(const base::JsonValue& data) {
        GetEnum(data, "type", type);
        GetInt(data, "value", value);
        GetBool(data, "done", done);
        GetInt(data, "days", days);
        if (type == RewardType::CHEST)
            chestType = static_cast<foundation::ChestTypeEnum>(data["chest"].AsInt());
    }
    bool HasReward() const { return days == 0 && !done; }
};

}  // namespace net
