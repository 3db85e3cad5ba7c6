#pragma once

#include "battle/ai/actions/BaseAction.h"

namespace battle {

// Keeps a unit from acting for a number of steps.
class MobActionStun : public BaseAction {
public:
    MobActionStun(const EntityRef& entityRef, const EntityRef& effectRef, int32_t duration);

    // The steps that are left.
    int32_t duration;

    bool Simulate(GameFrame&) override { return --duration < 1; }
    void OnStartRunning(GameFrame& frame) override;
    void OnStopRunning(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override;
};

}  // namespace battle
