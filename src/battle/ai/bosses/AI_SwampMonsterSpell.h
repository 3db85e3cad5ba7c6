#pragma once

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Shields the monster, which holds its pose for as long as the shield lasts.
class AI_SwampMonsterSpell : public BehaviourTreeNode {
public:
    AI_SwampMonsterSpell(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Run();
    void CastShield();
    bool HasShield() const;

    // The wait before the shield appears, and again after it has ended, in steps.
    int32_t delay;
    int32_t frameCount = 0;
    bool started = false;
    bool completed = false;
};

class AI_SwampMonsterSpellSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_SwampMonsterSpellSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

// Two strikes with AI_BossOgreMeleeAttack, then a pause.
class AI_SwampMonsterMeleeAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_SwampMonsterMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

class AI_SwampMonsterSplashAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_SwampMonsterSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
