#pragma once

#include <string>

#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// The arbalester's attack: shoots in the first step, then keeps aiming at the target until the next shot.
class AI_ArbalesterRangeAttack : public BehaviourTreeNode {
public:
    AI_ArbalesterRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool isSpecial = false);

    void Visit() override;
    void Stop() override;
    // Looks for an enemy and keeps it as the next target.
    bool RequestInterrupt() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void Aim();
    bool IsTargetKept() const;
    void Shoot();
    void VisualShoot();

    FP attackDistance;
    bool isSpecial;
    // True if the bolt was shot but isn't shown yet.
    bool shoot = false;
    int32_t attackRate;
    FP angle;
    FP damage;
    // In degrees.
    float angleForVisual;
    std::string bullet;
    int32_t frameCount = 0;
    EntityRef lastTargetRef;
};

class AI_ArbalesterRangeAttackSequence : public BehaviourTreeSequence {
public:
    AI_ArbalesterRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload() && attack->RequestInterrupt(); }
    bool CanInterrupt() override { return true; }

private:
    Ptr<AI_ArbalesterRangeAttack> attack;
};

}  // namespace battle
