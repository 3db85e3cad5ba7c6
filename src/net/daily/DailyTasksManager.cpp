/*
 * Merges the server's tasks into the known ones by id, sorts them and tells the listeners. Known
 * tasks are updated in place, so a pending claim survives an update. Both counts rely on
 * DailyTask::Rewarded, which treats such a claim as rewarded.
 */
#include "net/daily/DailyTasksManager.h"

#include <algorithm>
#include <tuple>

#include "base/json/JsonExtensions.h"
#include "net/account/AccountHelper.h"

namespace net {

void DailyTasksManager::UpdateData(const base::JsonValue& profile) {
    AccountHelper::GetLocalTime(profile, "tasksResetTime", TasksResetTime);
    GetInt(profile, "tasksBonusNext", TasksBonusNext);
    // Without tasks, the order stays and no event is raised, even if the reset time has changed.
    if (!profile.Find("tasks")) return;
    GetArray(profile, "tasks", [&](base::JsonValue entry) {
        const std::string_view id = entry["id"].AsString();
        auto task =
            std::ranges::find(tasks, id, [](const auto& known) { return std::string_view(known->Id); });
        // Inserting may move the vector's storage, so the iterator is taken anew.
        if (task == tasks.end()) task = tasks.insert(task, std::make_unique<DailyTask>(id));
        (*task)->UpdateData(entry);
    });
    std::ranges::sort(tasks, {}, [](const auto& task) {
        // False sorts before true: claimable tasks come first, then unfinished ones, then rewarded
        // ones. The name settles ties, since this sort isn't stable.
        return std::tuple(task->Rewarded(), !task->IsCompleted(), task->SortOrder(),
                          std::string_view(task->Name()));
    });
    eventTasksUpdated();
}

int32_t DailyTasksManager::RewardedCount() const {
    return static_cast<int32_t>(
        std::ranges::count_if(tasks, [](const auto& task) { return task->Rewarded(); }));
}

int32_t DailyTasksManager::CompletedNotRewardedCount() const {
    return static_cast<int32_t>(std::ranges::count_if(
        tasks, [](const auto& task) { return task->IsCompleted() && !task->Rewarded(); }));
}

}  // namespace net
