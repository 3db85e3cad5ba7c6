#pragma once

#include "battle/combat/abilities/Boosters.h"
#include "battle/levels/GameResultBase.h"

namespace battle {

class QuestGame;

// The result of a survival run, also reported while the run goes on.
class SurvivalGameResult : public GameResultBase {
public:
    explicit SurvivalGameResult(const QuestGame& game);

    void Serialize(base::JsonWriter& writer) const override;

    bool complete = false;
    int32_t distance = 0;
    int32_t checkpoint = 0;
    int32_t gemResurrect = 0;
    Boosters boosters;
};

}  // namespace battle
