#pragma once

#include "battle/ai/mobs/AI_AttackGoldRunner.h"

namespace battle {

// Spins past the squad for the rest of its life, and hurts and robs whoever comes near.
class AI_SwampSwordManAttack : public RobLeaf {
public:
    AI_SwampSwordManAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;
    void RestoreVisual() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void Hit();
    void ShowWhirl(bool show);

    int32_t frameCount = 0;
    // Steps between two hits.
    int32_t delayStep;
    FP damage;
    FP scanDistance;
};

class AI_SwampSwordManAttackSequence : public BehaviourTreeSequence {
public:
    AI_SwampSwordManAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload() && CheckEnemy(); }
    bool CanInterrupt() override { return false; }

private:
    bool CheckEnemy();

    FP scanDistance;
};

}  // namespace battle
