/*
 * Reads a task from JSON, multiplies its reward by the bonus, and ranks it by its name for the
 * sorting in DailyTasksManager.
 */
#include "net/daily/DailyTask.h"

#include <algorithm>
#include <iterator>

#include "base/json/JsonExtensions.h"

namespace net {
namespace {

// A task's index in this list is its sort order: "STARS" gives 0, and an unlisted name gives 8.
constexpr std::string_view sortOrderArray[] = {"STARS",        "OPEN_CHEST",  "DUELS_WIN",  "KILL_ENEMIES",
                                               "UPGRADE_HERO", "DUELS_CHEST", "BUY_GEMS_1", "BUY_GEMS_2"};

}  // namespace

void DailyTask::UpdateData(const base::JsonValue& data) {
    GetString(data, "name", name);
    GetBool(data, "rewarded", rewarded);
    GetInt(data, "progress", progress);
    GetInt(data, "required", required);
    GetInt(data, "bonus", bonus);
    // A bonus of 0 counts as 1, or the reward would be wiped out.
    if (bonus == 0) bonus = 1;
    GetObject(data, "reward", [&](base::JsonValue value) {
        // The reward is read anew before it is multiplied, so updates don't compound: 50 gold with
        // a bonus of 3 stays at 150.
        reward = SimpleReward(value);
        reward->Gems *= bonus;
        reward->Gold *= bonus;
        reward->Stars *= bonus;
    });
    // Tasks that aren't in sortOrderArray come last.
    sortOrder = static_cast<int32_t>(std::ranges::find(sortOrderArray, name) - std::begin(sortOrderArray));
}

}  // namespace net
