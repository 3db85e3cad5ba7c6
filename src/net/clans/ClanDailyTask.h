#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/text/DateTime.h"
#include "net/account/SimpleReward.h"

namespace net::Clans {

// The daily task of a clan, for which its members collect stars together.
struct DailyTask {
    struct Condition {
        explicit Condition(int32_t id) : id(id) {}

        int32_t id;
        int32_t reward = 0;
        std::string name;
        int32_t required = 0;
        int32_t progress = 0;

        bool completed() const { return progress >= required; }
    };

    int32_t progress = 0;
    int32_t required = 0;
    base::DateTime rewardTime = base::MinDateTime;
    // Empty while there is nothing to claim.
    std::optional<SimpleReward> reward;
    std::vector<Condition> conditions;

    bool HasReward() const { return reward.has_value(); }
    void UpdateData(const base::JsonValue& data);
};

}  // namespace net::Clans
