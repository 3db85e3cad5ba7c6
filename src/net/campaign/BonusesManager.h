#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/campaign/Quest.h"

namespace net {

// The balloons over the map: each carries a level or a chest.
class BonusesManager {
public:
    struct BonusQuest {
        int32_t difficulty = 0;
        int32_t id = 0;
        int32_t gold = 1000;
        Quest quest;
    };
    // A balloon without a level carries a chest.
    struct Bonus {
        std::optional<BonusQuest> level;
    };

    std::vector<Bonus> Bonuses;
    // When the next balloon arrives. MinDateTime means never.
    base::DateTime NextSlotTime = base::MinDateTime;

    static inline engine::GuardedEvent<> EventBonusesUpdated;

    int32_t BonusesCount() const { return static_cast<int32_t>(Bonuses.size()); }
    void UpdateData(const base::JsonValue& data);
    // Returns null if no balloon carries this level.
    const BonusQuest* GetBonusByQuestID(std::string_view questId) const;
};

}  // namespace net
