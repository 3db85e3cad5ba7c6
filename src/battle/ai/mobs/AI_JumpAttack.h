/*
 * Declares a leaping attack as a behaviour tree leaf, with the sequence class that belongs to it.
 * The leaf's progress is a step counter plus a state that goes from Prepare to EndAttack, and
 * stopping it clears the parent's target.
 */
#pragma once

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Crouches, leaps at its target and strikes it.
class AI_JumpAttack : public BehaviourTreeNode {
public:
    AI_JumpAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override { parent->SetTarget({}); }

protected:
    void State(base::Archive& ar) override;

private:
    enum class JumpAttackState : uint8_t { Prepare = 0, Jump = 1, EndJump = 2, Attack = 3, EndAttack = 4 };

    void Start(const GameEntity& target);
    void Run(const GameEntity& target);
    void Fly();
    void Land();
    void Strike(const GameEntity& target);

    // The times of the parts of the attack, in steps from its start.
    int32_t jumpAttackRate;
    int32_t jumpAttackDelay;
    int32_t jumpRate;
    int32_t jumpStart;
    FP damage;
    FP jumpSpeed;
    int32_t frameCount = 0;
    bool attackComplete = false;
    FPVector3 targetPosition;
    JumpAttackState currentState = JumpAttackState::Prepare;
};

class AI_JumpAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_JumpAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    // The reload is tested first, so the scan leaf is not asked for an enemy while the attack is
    // still reloading.
    bool RequestInterrupt() override { return CheckReload() && scan->HasEnemy(); }
    bool CanInterrupt() override { return false; }
};

}  // namespace battle
