#pragma once

#include <cstdint>

#include "battle/combat/abilities/Boosters.h"
#include "battle/levels/GameResultBase.h"
#include "battle/stepping/StatisticsData.h"

namespace battle {

class QuestGame;

class CampaignGameResult : public GameResultBase {
public:
    explicit CampaignGameResult(const QuestGame& game);

    void Serialize(base::JsonWriter& writer) const override;

    StatisticsData statisticsData;
    Boosters boosters;
    int32_t completionStatus = 0;
    // The share of the level's gold that was kept, in percent.
    int64_t gold = 0;
};

}  // namespace battle
