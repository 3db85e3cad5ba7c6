#pragma once

#include <string>
#include <vector>

#include "base/text/DateTime.h"
#include "net/account/CupShort.h"

namespace net {

// A condition for winning a cup. Each update of the cup replaces its conditions.
struct CupCondition {
    CupNameEnum cup{};
    std::string name;
    int64_t progress = 0;
    int64_t required = 0;

    CupCondition(CupNameEnum cup, const base::JsonValue& data);

    bool IsComplete() const { return progress >= required; }
    // From 0 to 1.
    float NormalizedProgress() const;
    std::string LocalizedDescription() const;
};

// A cup of the player. A cup without conditions hasn't been started.
class Cup : public ICup {
public:
    explicit Cup(CupNameEnum name) : CupName(name) {}

    const CupNameEnum CupName;
    int32_t Count() const override { return count; }
    bool IsDone() const { return done; }
    // Whether the player can currently win this cup.
    bool IsActive() const { return active; }
    bool HasReward() const { return hasReward; }
    bool HasActiveTime() const { return activeTime != base::MinDateTime; }
    base::DateTime ActiveTime() const { return activeTime; }
    const std::vector<CupCondition>& Conditions() const { return conditions; }
    int32_t RequiredConditions() const { return static_cast<int32_t>(conditions.size()); }
    int32_t CompletedConditionsCount() const;
    bool IsConditionsCompleted() const { return CompletedConditionsCount() == RequiredConditions(); }
    float NormalizedProgress() const;
    float ProgressPercentage() const { return NormalizedProgress() * 100; }
    std::string LocalizedName() const;

    void UpdateData(const base::JsonValue& data);

private:
    base::DateTime activeTime = base::MinDateTime;
    int32_t count = 0;
    bool active = false;
    bool done = false;
    bool hasReward = false;
    std::vector<CupCondition> conditions;
};

}  // namespace net
