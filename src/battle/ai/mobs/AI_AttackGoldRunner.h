#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// The gold that a unit steals at a time: a whole number, at least 1.
int32_t GetStolenGold(const EntityConfig& thief);

// The base of robberies. Mobs take the gold runner's gold and never hurt it.
class RobLeaf : public BehaviourTreeNode {
public:
    bool CanInterrupt() override { return false; }

protected:
    RobLeaf(GameFrame& gameFrame, const EntityRef& entityRef);

    void Rob(const EntityRef& carrier, bool bossAttack);

private:
    // The gold stolen at a time.
    int32_t damage;
};

// Robs the gold runner once, standing or moving.
class AI_AttackGoldRunner : public RobLeaf {
public:
    AI_AttackGoldRunner(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override { parent->SetTarget({}); }

protected:
    void State(base::Archive& ar) override;

    virtual void Approach(const GameEntity& carrier, bool start);

private:
    int32_t attackDelay;
    int32_t attackRate;
    int32_t frameCount = 0;
    bool attackComplete = false;
};

class AI_AttackGoldRunnerOnMove : public AI_AttackGoldRunner {
public:
    using AI_AttackGoldRunner::AI_AttackGoldRunner;

protected:
    void Approach(const GameEntity& carrier, bool start) override;
};

// Walks to the gold runner when it is in sight and robs it, once in the unit's life.
class AI_AttackGoldRunnerSequence : public BehaviourTreeSequence {
public:
    AI_AttackGoldRunnerSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;

protected:
    AI_AttackGoldRunnerSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                std::unique_ptr<AI_AttackGoldRunner> attack);

private:
    FP scanDistance;
};

class AI_AttackGoldRunnerOnMoveSequence : public AI_AttackGoldRunnerSequence {
public:
    AI_AttackGoldRunnerOnMoveSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

// Walks to the gold runner at any distance, and robs it once.
class AI_AlwaysAttackGoldRunnerSequence : public BehaviourTreeSequence {
public:
    AI_AlwaysAttackGoldRunnerSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload(); }
    bool CanInterrupt() override { return false; }
};

// A boss robs several times in a row, from wherever it stands.
class AI_BossAttackGoldRunner : public RobLeaf {
public:
    AI_BossAttackGoldRunner(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    enum class Phase : uint8_t { Begin = 0, Attack = 1 };

    void Attack();

    int32_t attackDelay;
    int32_t attackRate;
    int32_t attackCount;
    int32_t frameCount = 0;
    int32_t currentAttackCount = 0;
    bool attackComplete = false;
    Phase phase = Phase::Begin;
};

// Lets a boss that was hurt rob the gold runner from time to time, each time with a warning before.
class AI_BossAttackGoldRunnerSequence : public BehaviourTreeSequence {
public:
    AI_BossAttackGoldRunnerSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return canAttack && CheckReload(); }
    void OnDamageReceive(const DamageBlock& damage) override;
    void Process() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Notify(bool show);

    int32_t reload;
    bool canAttack = false;
    // Seconds until the next robbery, shown beside the boss's health.
    float attackToGoldRunnerTimer = 0;
    bool notify = false;
};

}  // namespace battle
