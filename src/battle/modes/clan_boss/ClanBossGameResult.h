/*
 * Holds the outcome of a clan boss battle as values read once in the constructor, so that
 * Serialize() doesn't need the game.
 */
#pragma once

#include "battle/combat/abilities/Boosters.h"
#include "battle/levels/GameResultBase.h"
#include "battle/stepping/StatisticsData.h"

namespace battle {

class QuestGame;

class ClanBossGameResult : public GameResultBase {
public:
    explicit ClanBossGameResult(const QuestGame& game);

    void Serialize(base::JsonWriter& writer) const override;

    StatisticsData statisticsData;
    Boosters boosters;
    // The QuestCompletionStatus as a number.
    int32_t stars = 0;
    // The damage dealt to the boss.
    int64_t damage = 0;
};

}  // namespace battle
