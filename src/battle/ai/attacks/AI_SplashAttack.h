#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Hits every enemy on the field at once.
class AI_SplashAttack : public BehaviourTreeNode {
public:
    // Without a damage it deals that of the configuration.
    AI_SplashAttack(GameFrame& gameFrame, const EntityRef& entityRef, FP damage);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;
    virtual void Attack();

    AttackCount count;
    FP damage;
};

class AI_ReloadOnce;

// Does so from time to time. The first comes after a delay, or after a whole reload without one.
class AI_SplashAttackSequence : public BehaviourTreeSequence {
public:
    AI_SplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, FP damage, int32_t delay);

    bool RequestInterrupt() override { return CheckReload(); }
    bool CanInterrupt() override { return false; }
    // Who lands waits for the first one again.
    Ptr<AI_ReloadOnce> ReloadOnce() const { return reloadOnce; }

protected:
    AI_SplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                            std::unique_ptr<AI_SplashAttack> attack, int32_t delay);

private:
    Ptr<AI_ReloadOnce> reloadOnce;
};

}  // namespace battle
