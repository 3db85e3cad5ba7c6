#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/campaign/Quest.h"

namespace net {

// A track beside the campaign: levels of one difficulty, whose stars fill chests until the server begins it
// anew.
class AdventureManager {
public:
    struct ChestReward {
        // In stars.
        int32_t chestPrice = 0;
        // A foundation::ChestTypeEnum.
        int32_t chestType = 0;
        // The chest may be opened.
        bool openStatus = false;
    };

    int32_t difficulty = 0;
    int32_t maxStars = 0;
    int32_t currentStars = 0;
    base::DateTime resetTime = base::MinDateTime;

    const std::vector<Quest>& GetQuests() const { return quests; }
    const std::vector<ChestReward>& GetRewards() const { return rewards; }

    void UpdateData(const base::JsonValue& data);
    // What a battle has brought, in stars: a level keeps its best. Levels of others don't matter.
    void InternalUpdateQuestsStatus(std::string_view questId, int32_t completionStatus);
    // Opens the nearest chest there is, and tells when the player has closed it, or at once without one.
    void AdventureChestOpen(int32_t chestIndex, engine::Event<> complete = {});

private:
    void ShowChest(size_t index, const base::JsonValue& chest, const engine::Event<>& complete);

    std::vector<Quest> quests;
    std::vector<ChestReward> rewards;
};

}  // namespace net
