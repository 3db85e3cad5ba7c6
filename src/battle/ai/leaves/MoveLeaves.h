#pragma once

#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/ai/leaves/ScanLeaves.h"

namespace battle {

// Walks to the sequence's target, as long as it can be attacked and lies ahead.
class AI_Move : public BehaviourTreeNode {
public:
    AI_Move(GameFrame& gameFrame, const EntityRef& entityRef, FP arrivalDistance)
        : BehaviourTreeNode(gameFrame, entityRef), moveDistance(arrivalDistance * arrivalDistance) {}

    void Visit() override;

private:
    FP moveDistance;
};

// Runs to the sequence's target, even if it can't be attacked any more.
class AI_UnbrokenMove : public BehaviourTreeNode {
public:
    AI_UnbrokenMove(GameFrame& gameFrame, const EntityRef& entityRef, FP arrivalDistance);

    void Visit() override;

private:
    FP moveDistance;
    FP runMove;
};

// Walks to the gold runner while it is ahead. Remembers it, even if the sequence's target changes.
class AI_MoveToGoldRunner : public BehaviourTreeNode {
public:
    AI_MoveToGoldRunner(GameFrame& gameFrame, const EntityRef& entityRef, FP arrivalDistance)
        : BehaviourTreeNode(gameFrame, entityRef), moveDistance(arrivalDistance * arrivalDistance) {}

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    FP moveDistance;
    EntityRef currentTargetRef;
};

// Walks straight past the squad, toward the end of the level.
class AI_MoveToLevelEnd : public BehaviourTreeNode {
public:
    AI_MoveToLevelEnd(GameFrame& gameFrame, const EntityRef& entityRef, bool moveToLevelEnd)
        : BehaviourTreeNode(gameFrame, entityRef), moveToLevelEnd(moveToLevelEnd) {}

    void Visit() override;
    void SetMoveToLevelEnd() { moveToLevelEnd = true; }

protected:
    void State(base::Archive& ar) override;

private:
    FPVector3 goalPosition;
    bool moveToLevelEnd;
};

// Walks to the end of the level once in the unit's life.
class AI_MoveToLevelEndOnce : public BehaviourTreeSequence {
public:
    AI_MoveToLevelEndOnce(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload(); }
};

// Walks to the end of the level while an enemy is in sight.
class AI_MoveToLevelEndSequence : public BehaviourTreeSequence {
public:
    AI_MoveToLevelEndSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return true; }

private:
    FP scanDistance;
};

// Walks to an enemy in sight until an attack takes over.
class AI_MoveToEnemySequence : public BehaviourTreeSequence {
public:
    // After the unit has found an enemy, "idle" never runs again.
    AI_MoveToEnemySequence(GameFrame& gameFrame, const EntityRef& entityRef, Ptr<AI_IdleSequenceOnce> idle);
    // After the unit has found an enemy, "levelEnd" may send it to the end of the level.
    AI_MoveToEnemySequence(GameFrame& gameFrame, const EntityRef& entityRef, Ptr<AI_MoveToLevelEnd> levelEnd,
                           FP scanDistance);

    bool RequestInterrupt() override { return CheckReload() && scanEnemy->HasEnemy(); }
    bool CanInterrupt() override { return true; }

private:
    void Build(FP scanDistance);
    bool OnEnemySeen();

    Ptr<AI_IdleSequenceOnce> idle;
    Ptr<AI_MoveToLevelEnd> levelEnd;
    Ptr<AI_ScanEnemy> scanEnemy;
};

}  // namespace battle
