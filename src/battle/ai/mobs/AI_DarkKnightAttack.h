#pragma once

#include "battle/ai/attacks/TargetedSequence.h"
#include "battle/ai/mobs/AI_AttackGoldRunner.h"

namespace battle {

// Runs down the level in bursts. Each one knocks back everybody ahead, and is followed by a slow pause.
class AI_DarkKnightAttack : public RobLeaf {
public:
    AI_DarkKnightAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Run();
    void Strike();
    // Whether the strike knocks its victims back.
    bool ThrowsBack() const;
    EntityRef CreateKnockBack(const EntityRef& enemy);

    FP attackDistance;
    FP angle;
    FP damage;
    FP knockBackDistance;
    int32_t knockBackTime;
    int32_t attackDelay;
    // The step of a burst in which the knight slows down.
    int32_t attackRate;
    // The step in which the next burst begins.
    int32_t waitTime;
    FPVector2 moveTarget;
    int32_t currentTime = 0;
};

class AI_DarkKnightAttackSequence : public TargetedSequence<AI_ScanEnemyInRadius> {
public:
    AI_DarkKnightAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
