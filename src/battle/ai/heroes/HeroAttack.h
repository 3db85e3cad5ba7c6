#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

// The base of the heroes' ordinary attacks on enemies in reach. Anything more urgent interrupts them.

class HeroAttackLeaf : public BehaviourTreeNode {
public:
    HeroAttackLeaf(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanAttack() { return Scan().IsValid(); }

protected:
    // The nearest enemy in reach. The reach grows by the relative movement of both units in "delay" steps.
    EntityRef Scan(int32_t delay = 0);
    bool IsAttackable(const EntityRef& target) const;
    bool IsAlive(const EntityRef& target) const;
    void Animate(int32_t variant = ApplyImpulseEvent::noVariant);
    // Lets the view turn the hero to the target of a strike.
    void TurnTo(const EntityRef& target);

    FP attackDistance;
    FP angle;
    int32_t attackRate;
    int32_t attackDelay;
};

template <class Attack>
class HeroAttackSequence : public BehaviourTreeSequence {
public:
    HeroAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
        : BehaviourTreeSequence(gameFrame, entityRef) {
        auto leaf = Make<Attack>();
        attack = leaf.get();
        SetChildren({IfWanted(), std::move(leaf)});
    }

    bool RequestInterrupt() override { return CheckReload() && attack->CanAttack(); }
    bool CanInterrupt() override { return true; }

private:
    Ptr<Attack> attack;
};

}  // namespace battle
