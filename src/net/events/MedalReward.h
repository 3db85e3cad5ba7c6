#pragma once

#include <cstdint>
#include <vector>

#include "base/json/JsonValue.h"

namespace net {

// The number of medals for a range of places in a contest.
struct MedalReward {
    int32_t placeFrom = 0;
    int32_t placeTo = 0;
    int32_t count = 0;

    MedalReward(int32_t placeFrom, int32_t placeTo, int32_t count)
        : placeFrom(placeFrom), placeTo(placeTo), count(count) {}
    explicit MedalReward(const base::JsonValue& data);
    // Leaves the list unchanged if the data has no "medalRewards".
    static void ParseMedalsInfo(const base::JsonValue& data, std::vector<MedalReward>& result);
};

}  // namespace net
