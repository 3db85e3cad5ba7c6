#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/campaign/Quest.h"

namespace net {

// The adventure: levels outside the campaign, all of the same difficulty. Their stars unlock chests until the
// server resets the levels.
class AdventureManager {
public:
    struct ChestReward {
        // In stars.
        int32_t chestPrice = 0;
        // A foundation::ChestTypeEnum.
        int32_t chestType = 0;
        // Whether the chest can be opened.
        bool openStatus = false;
    };

    int32_t difficulty = 0;
    int32_t maxStars = 0;
    int32_t currentStars = 0;
    base::DateTime resetTime = base::MinDateTime;

    const std::vector<Quest>& GetQuests() const { return quests; }
    const std::vector<ChestReward>& GetRewards() const { return rewards; }

    void UpdateData(const base::JsonValue& data);
    // Stores the stars of a battle if they are the level's best. Ignores quests of other modes.
    void InternalUpdateQuestsStatus(std::string_view questId, int32_t completionStatus);
    // Opens a chest (the index is clamped). Calls back when its dialog has closed, or if it can't be opened.
    void AdventureChestOpen(int32_t chestIndex, engine::Event<> complete = {});

private:
    void ShowChest(size_t index, const base::JsonValue& chest, const engine::Event<>& complete);

    std::vector<Quest> quests;
    std::vector<ChestReward> rewards;
};

}  // namespace net
