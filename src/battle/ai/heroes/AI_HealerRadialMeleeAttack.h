#pragma once

#include "battle/ai/heroes/SweepingAttack.h"

namespace battle {

// The healer's spin, which hits everybody around.
class AI_HealerRadialMeleeAttack : public SweepingAttack {
public:
    AI_HealerRadialMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    // Whether an enemy is near, in any direction. The spin itself reaches further.
    bool CanAttack();

protected:
    void State(base::Archive& ar) override;
    void VisualFunc() override { Animate(); }
    bool HasPassed(const FPVector2& right, const FPVector2& enemy, FP currentPercent) const override;
};

using AI_HeroRadialMeleeAttackSequence = HeroAttackSequence<AI_HealerRadialMeleeAttack>;

}  // namespace battle
