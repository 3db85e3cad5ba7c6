#pragma once

#include "battle/ai/heroes/HeroAttack.h"

namespace battle {

// A blade that turns around its hero and hits every enemy that it passes, once.
class SweepingAttack : public HeroAttackLeaf {
public:
    SweepingAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    virtual void OnStart() {}
    virtual void OnEnd() {}
    virtual void VisualFunc() = 0;
    // Whether the blade has passed an enemy when currentPercent of its turn is done, from 0 to 1. "right" and
    // "enemy" are directions from the hero. Angles are measured from "right".
    virtual bool HasPassed(const FPVector2& right, const FPVector2& enemy, FP currentPercent) const = 0;

    // The angle from one direction to another in degrees, negative clockwise.
    static FP SignedAngle(const FPVector2& from, const FPVector2& to);

    FP reach;
    int32_t frameCount = 0;
    // The enemies that this sweep has hit.
    FastList<EntityRef> damaged{32};

private:
    void Attack(FP currentPercent);

    int32_t attackEnd;
    FP damage;
};

}  // namespace battle
