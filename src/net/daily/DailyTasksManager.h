#pragma once

#include <memory>
#include <vector>

#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/daily/DailyTask.h"

namespace net {

// The tasks of the day. Those that can be claimed come first. Tasks are updated, but never removed.
class DailyTasksManager {
public:
    std::vector<std::unique_ptr<DailyTask>> tasks;
    base::DateTime TasksResetTime = base::MinDateTime;
    int32_t TasksBonusNext = 0;

    static inline engine::GuardedEvent<> eventTasksUpdated;

    // Reads the profile's members about tasks.
    void UpdateData(const base::JsonValue& profile);
    int32_t RewardedCount() const;
    int32_t CompletedNotRewardedCount() const;
};

}  // namespace net
