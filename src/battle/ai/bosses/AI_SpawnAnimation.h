#pragma once

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Starts those triggers of a boss that wait for it to see an enemy.
class AI_SeeEnemy : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

class AI_SeeEnemySequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_SeeEnemySequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload() && scan->HasEnemy(); }
    bool CanInterrupt() override { return false; }
};

// Summons the next group of units from the trigger that is named in the unit's SpawnComponent.
class AI_SpawnAnimation : public BehaviourTreeNode {
public:
    AI_SpawnAnimation(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

    virtual void Spawn();

    bool spawn = false;
    int32_t frameCount = 0;

private:
    int32_t delay;
    int32_t end;
};

class AI_SpawnAnimationSequence : public BehaviourTreeSequence {
public:
    AI_SpawnAnimationSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }
    void Stop() override;
};

// The yeti summons again only when none of its summoned units is left.
class AI_YetiSpawnAnimationSequence : public AI_SpawnAnimationSequence {
public:
    using AI_SpawnAnimationSequence::AI_SpawnAnimationSequence;

    bool RequestInterrupt() override;
};

// Whether a summoned unit of the same side is alive, other than the unit itself.
bool HasSummonedFriend(GameFrame& frame, const EntityRef& unit);

}  // namespace battle
