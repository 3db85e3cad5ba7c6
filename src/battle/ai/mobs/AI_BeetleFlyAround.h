#pragma once

#include <string>

#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Circles around a point ahead of the squad for the rest of its life, and shoots at whoever is near.
class AI_BeetleFlyAround : public BehaviourTreeNode {
public:
    AI_BeetleFlyAround(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;
    // Whether an enemy or the gold runner is near enough to start.
    bool IsFlyAround();

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void FlyOn();
    void GetPositionByAngle(FPVector2& lookDirection, FPVector2& position);
    void Attack();
    void Shoot(const EntityRef& target);

    FP targetRadius;
    // 1 to circle clockwise, -1 for the other direction.
    FP sign;
    int32_t distanceAttackRate;
    int32_t distanceAttackDelay;
    FP distance;
    FP angleSpeed;
    FP angleSpeedDefault;
    FP damage;
    FP attackRange;
    std::string bullet;

    // Whether the current attack has fired, or found nobody in reach.
    bool attack = false;
    int32_t frameCount = 0;
    int32_t currentTime = 0;
    // The share by which radius and speed approach their final values in a step. Grows from 0 to 1.
    FP percent;
    FP currentRadius;
    // In radians a step.
    FP currentSpeed;
    FPVector2 dir = FPVector2::Up;
};

class AI_SwampBeetleFlyAroundSequence : public BehaviourTreeSequence {
public:
    AI_SwampBeetleFlyAroundSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload() && beetleFly->IsFlyAround(); }
    bool CanInterrupt() override { return false; }

private:
    Ptr<AI_BeetleFlyAround> beetleFly;
};

}  // namespace battle
