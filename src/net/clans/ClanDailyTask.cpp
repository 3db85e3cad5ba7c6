/*
 * Updates a clan's daily task from JSON, merging its conditions by id.
 */
#include "net/clans/ClanDailyTask.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"
#include "net/account/AccountHelper.h"

namespace net::Clans {

void DailyTask::UpdateData(const base::JsonValue& data) {
    // Cleared first, so that data without a reward leaves nothing to claim.
    reward.reset();
    GetObject(data, "reward", [&](base::JsonValue value) { reward = SimpleReward(value); });
    GetInt(data, "progress", progress);
    GetInt(data, "required", required);
    AccountHelper::GetLocalTime(data, "rewardTime", rewardTime);
    GetArray(data, "conditions", [&](base::JsonValue entry) {
        const int32_t id = entry["id"].AsInt();
        auto condition = std::ranges::find(conditions, id, &Condition::id);
        // Inserting at the end appends the condition and returns its position, so the lines below
        // serve both new and known ids. Conditions that the data doesn't list are kept.
        if (condition == conditions.end()) condition = conditions.insert(condition, Condition(id));
        GetInt(entry, "reward", condition->reward);
        GetInt(entry, "progress", condition->progress);
        GetInt(entry, "required", condition->required);
        GetString(entry, "name", condition->name);
    });
}

}  // namespace net::Clans
