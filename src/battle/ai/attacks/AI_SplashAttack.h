#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Hits every enemy on the field at the same time.
class AI_SplashAttack : public BehaviourTreeNode {
public:
    // A damage of 0 stands for the splash damage of the configuration.
    AI_SplashAttack(GameFrame& gameFrame, const EntityRef& entityRef, FP damage);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;
    virtual void Attack();

    AttackCount count;
    FP damage;
};

class AI_ReloadOnce;

// Repeated splash attacks. The first one comes after "delay" steps, or after a whole reload if that is 0.
class AI_SplashAttackSequence : public BehaviourTreeSequence {
public:
    AI_SplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, FP damage, int32_t delay);

    bool RequestInterrupt() override { return CheckReload(); }
    bool CanInterrupt() override { return false; }
    // AI_Landing restarts this reload, so that the boss doesn't attack right after it has landed.
    Ptr<AI_ReloadOnce> ReloadOnce() const { return reloadOnce; }

protected:
    AI_SplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                            std::unique_ptr<AI_SplashAttack> attack, int32_t delay);

private:
    Ptr<AI_ReloadOnce> reloadOnce;
};

}  // namespace battle
