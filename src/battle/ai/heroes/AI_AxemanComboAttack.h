#pragma once

#include "battle/ai/heroes/SweepingAttack.h"

namespace battle {

// The axeman's swing through the sector ahead, to and fro.
class AI_AxemanComboAttack : public SweepingAttack {
public:
    AI_AxemanComboAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanAttack() { return Scan(GetAttackDelay()).IsValid(); }

protected:
    void State(base::Archive& ar) override;
    void OnStart() override;
    void OnEnd() override;
    void VisualFunc() override { Animate(sign > 0 ? 0 : 1); }
    bool HasPassed(const FPVector2& right, const FPVector2& enemy, FP currentPercent) const override;

private:
    // The "delay" for Scan(): the steps until the hit, but 0 in duels.
    int32_t GetAttackDelay() const;

    // The bounds of the swing, in radians.
    FP startAngle;
    FP stopAngle;
    // The direction of the next swing, 1 or -1, and the step in which the previous one ended.
    FP sign = 1;
    int32_t time = 0;
};

using AI_HeroAoeMeleeAttackSequence = HeroAttackSequence<AI_AxemanComboAttack>;

}  // namespace battle
