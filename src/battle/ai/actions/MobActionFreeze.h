#pragma once

#include "battle/ai/actions/BaseAction.h"

namespace battle {

// Holds a unit frozen for as long as an effect lasts.
class MobActionFreeze : public BaseAction {
public:
    MobActionFreeze(const EntityRef& entityRef, const EntityRef& effectRef);

    // Set when the effect ends. The action then ends at its next step.
    bool CompleteAction = false;

    bool Simulate(GameFrame&) override { return CompleteAction; }
    void OnStartRunning(GameFrame& frame) override;
    void OnStopRunning(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override;
};

}  // namespace battle
