#pragma once

#include "battle/ai/death/SuicideDeathAction.h"
#include "battle/characters/Parameter.h"

namespace battle {

// An explosion that leaves an effect on everybody whom it hits.
class EffectDeathAction : public SuicideDeathAction {
public:
    void OnStartRunning(GameFrame& frame) override;

protected:
    // timeKey is the parameter that contains the duration of the effect.
    EffectDeathAction(RegisteredType type, const EntityRef& entityRef, Parameter timeKey)
        : SuicideDeathAction(type, entityRef), timeKey(timeKey) {}
    void State(base::Archive& ar) override;

    // In steps.
    int32_t effectTime = 0;

private:
    Parameter timeKey;
};

}  // namespace battle
