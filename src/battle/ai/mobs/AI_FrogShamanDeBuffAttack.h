#pragma once

#include "battle/ai/attacks/AI_AttackSequenceWithTurn.h"
#include "battle/ai/attacks/AttackCount.h"

namespace battle {

// Hurts and slows every enemy on the field, and slows the gold runner, until the shaman is stopped.
class AI_FrogShamanDeBuffAttack : public BehaviourTreeNode {
public:
    AI_FrogShamanDeBuffAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;
    void RestoreVisual() override;

protected:
    void State(base::Archive& ar) override;

private:
    using Deed = void (AI_FrogShamanDeBuffAttack::*)(const EntityRef& target);

    void ForEachTarget(Deed deed);
    void CreateEffect(const EntityRef& target);
    void UnFollowEffect(const EntityRef& target);
    void ShowCast();

    AttackCount count;
    FP damage;
};

// Casts once in the unit's life.
class AI_FrogShamanDeBuffAttackSequence : public TargetedSequence<AI_ScanEnemyWithoutAngle> {
public:
    AI_FrogShamanDeBuffAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
