#pragma once

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Faces the target and throws a snowball, which is a separate unit.
class AI_RollTheBall : public BehaviourTreeNode {
public:
    AI_RollTheBall(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    enum class Phase : uint8_t { LookAt = 0, Attack = 1 };

    void Start();
    void LookAt();
    void Throw(const GameEntity& target);

    int32_t attackDelay;
    int32_t attackRate;
    EntityRef targetRef;
    Phase currentState = Phase::LookAt;
    int32_t frameCount = 0;
    bool attacked = false;
};

// A troll throws once in its life.
class AI_RollTheBallSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_RollTheBallSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload() && scan->HasEnemy(); }
    bool CanInterrupt() override { return false; }
};

// Rolls straight on until it meets an enemy.
class AI_SnowballMove : public BehaviourTreeNode {
public:
    AI_SnowballMove(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    bool CanInterrupt() override { return false; }

private:
    FP attackRange;
};

}  // namespace battle
