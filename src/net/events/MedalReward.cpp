/*
 * Reads medal counts for ranges of places, from the server's list or a built-in one.
 */
#include "net/events/MedalReward.h"

#include "base/json/JsonExtensions.h"

namespace net {

MedalReward::MedalReward(const base::JsonValue& data) {
    GetInt(data, "from", placeFrom);
    GetInt(data, "to", placeTo);
    GetInt(data, "medals", count);
}

void MedalReward::ParseMedalsInfo(const base::JsonValue& data, std::vector<MedalReward>& result) {
    const auto rewards = data.Find("medalRewards");
    if (!rewards) return;
    if (rewards->Type() == base::JsonType::Null) {
        // An explicit null, unlike a missing key, selects this table, in which places 6 to 10 get
        // 50 medals.
        result = {{1, 5, 100}, {6, 10, 50}, {11, 15, 20}};
    } else if (rewards->Type() == base::JsonType::Array) {
        // The loop appends, so old ranges must go first.
        result.clear();
        GetArray(*rewards, [&](base::JsonValue reward) { result.emplace_back(reward); });
    }
}

}  // namespace net
