#pragma once

#include "battle/combat/abilities/Boosters.h"
#include "battle/levels/GameResultBase.h"

namespace battle {

class QuestGame;

class DuelGameResult : public GameResultBase {
public:
    explicit DuelGameResult(const QuestGame& game);

    void Serialize(base::JsonWriter& writer) const override;

    int32_t completionStatus = 0;
    // From 0.5 to 1: the more heroes the winner has left, the higher.
    float score = 0;
    int32_t winTeam = 0;
    Boosters boosters;
};

}  // namespace battle
