#pragma once

#include <string>

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Finds the nearest enemy ahead, except gold carriers. Keeps the target while it is near, even if not ahead.
class AI_ScanEnemyIgnoreGoldHero : public AI_ScanEnemy {
public:
    using AI_ScanEnemy::AI_ScanEnemy;

protected:
    EntityRef Scan() override;
};

// Throws a snowball that freezes its target without hurting it.
class AI_SantaRangeAttack : public BehaviourTreeNode {
public:
    AI_SantaRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void Shoot();

    std::string bullet;
    FP bulletSpeed = 12;
    int32_t attackRate;
    int32_t attackDelay;
    int32_t frameCount = 0;
    bool attackComplete = false;
    int32_t freezeDuration;
};

class AI_SantaRangeAttackSequence : public TargetedSequence<AI_ScanEnemyIgnoreGoldHero> {
public:
    AI_SantaRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }

protected:
    void State(base::Archive& ar) override;

private:
    FP attackRange;
};

}  // namespace battle
