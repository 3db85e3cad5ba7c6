#pragma once

#include "battle/ai/actions/BaseAction.h"

namespace battle {

// Pushes a unit away in equal steps, while it turns to where the push came from.
class MobActionKnockBack : public BaseAction {
public:
    static constexpr std::string_view name = "Knockback";

    // The direction must have length 1. A duration below 1 step counts as 1.
    MobActionKnockBack(const EntityRef& entityRef, const FPVector3& direction, int32_t duration, FP distance);

    bool Simulate(GameFrame& frame) override;
    // If the unit was killed during the knock-back, its death starts here.
    void OnComplete(GameFrame& frame) override;
    void OnStartRunning(GameFrame& frame) override;
    void OnStopRunning(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override;

private:
    void StopAndShow(GameFrame& frame, bool flying);

    int32_t currentFrameDuration;
    FPVector3 directionPerFrame;
    FPVector3 turnDirection;
};

}  // namespace battle
