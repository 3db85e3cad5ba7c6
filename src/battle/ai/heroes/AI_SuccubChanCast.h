#pragma once

#include <string>

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Chooses a random hero in reach that has no shield yet.
class AI_ScanEnemySuccubChan : public ScanLeaf {
public:
    AI_ScanEnemySuccubChan(GameFrame& gameFrame, const EntityRef& entityRef);

protected:
    // Draws a random number only if there is a hero to choose.
    EntityRef Scan() override;

private:
    bool CanShield(const EntityRef& ally) const;

    // Squared.
    FP spellRange;
    FastList<EntityRef> allies{12};
};

// Throws a hero a shield.
class AI_SuccubChanCast : public BehaviourTreeNode {
public:
    AI_SuccubChanCast(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void Run();
    void Shoot();

    int32_t attackDelay;
    int32_t attackRate;
    std::string bullet;
    bool attackComplete = false;
    int32_t frameCount = 0;
    int32_t shieldPercent;
    int32_t shieldTime;
    FP bulletSpeed;
};

class AI_SuccubChanCastSequence : public TargetedSequence<AI_ScanEnemySuccubChan> {
public:
    AI_SuccubChanCastSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
