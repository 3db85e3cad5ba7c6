/*
 * Reads a cup and its conditions from JSON, and derives progress and texts from them. The server's
 * flags, such as done and active, are stored as sent, while progress is computed from the
 * conditions at each call. A condition keeps its cup's name, because its description is looked up
 * under the cup's term.
 */
#include "net/cups/Cup.h"

#include <algorithm>
#include <numeric>

#include "base/text/EnumNames.h"
#include "foundation/formatting/Terms.h"
#include "net/account/AccountHelper.h"

namespace net {

namespace {

std::string TermOf(CupNameEnum cup) { return "CUPS/" + std::string(base::EnumName(cup)); }

}  // namespace

CupCondition::CupCondition(CupNameEnum cup, const base::JsonValue& data) : cup(cup) {
    GetString(data, "name", name);
    GetLong(data, "progress", progress);
    GetLong(data, "required", required);
}

// Surplus progress is cut off: 15 of 10 gives 1, while 3 of 4 gives 0.75.
float CupCondition::NormalizedProgress() const {
    // A condition that requires nothing is complete, so this never divides by zero.
    return IsComplete() ? 1 : static_cast<float>(progress) / static_cast<float>(required);
}

std::string CupCondition::LocalizedDescription() const {
    return foundation::Terms::Say(TermOf(cup) + "_" + name);
}

int32_t Cup::CompletedConditionsCount() const {
    return static_cast<int32_t>(std::ranges::count_if(conditions, &CupCondition::IsComplete));
}

float Cup::NormalizedProgress() const {
    // Without conditions, the division below would be 0 by 0.
    if (conditions.empty()) return 0;
    const float sum = std::accumulate(
        conditions.begin(), conditions.end(), 0.0f,
        [](float before, const CupCondition& condition) { return before + condition.NormalizedProgress(); });
    // All conditions weigh the same: a finished one and one at 5 of 10 give (1 + 0.5) / 2 = 0.75.
    return sum / static_cast<float>(conditions.size());
}

std::string Cup::LocalizedName() const { return foundation::Terms::Say(TermOf(CupName)); }

void Cup::UpdateData(const base::JsonValue& data) {
    GetBool(data, "hasReward", hasReward);
    GetBool(data, "done", done);
    GetBool(data, "active", active);
    GetInt(data, "count", count);
    AccountHelper::GetLocalTime(data, "activeTime", activeTime);
    // An update without conditions keeps the old ones.
    if (!data.Find("conditions")) return;
    conditions.clear();
    GetArray(data, "conditions",
             [&](base::JsonValue condition) { conditions.emplace_back(CupName, condition); });
}

}  // namespace net
