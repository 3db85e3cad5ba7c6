#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "net/account/SimpleReward.h"

namespace net {

// A task of the day.
class DailyTask {
public:
    explicit DailyTask(std::string_view id) : Id(id) {}

    const std::string Id;
    const std::string& Name() const { return name; }
    // The reward, already multiplied by the bonus.
    const std::optional<SimpleReward>& Reward() const { return reward; }
    bool Rewarded() const { return rewarded || isClaimed; }
    int32_t Progress() const { return progress; }
    int32_t Required() const { return required; }
    int32_t Bonus() const { return bonus; }
    int32_t SortOrder() const { return sortOrder; }
    bool IsCompleted() const { return progress >= required; }

    void UpdateData(const base::JsonValue& data);
    // Marks the task as claimed until the server replies: older updates may still arrive before the reply.
    void Claim() { isClaimed = true; }
    void EndClaim(bool isRewarded) {
        isClaimed = false;
        rewarded = isRewarded;
    }

private:
    std::string name;
    std::optional<SimpleReward> reward;
    bool rewarded = false;
    bool isClaimed = false;
    int32_t progress = 0;
    int32_t required = 0;
    int32_t bonus = 0;
    int32_t sortOrder = 0;
};

}  // namespace net
