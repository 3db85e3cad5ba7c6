#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

// What the ordinary attacks of heroes share: they begin when an enemy is in reach, and anything more urgent
// breaks them off. How each counts its steps is its own.

class HeroAttackLeaf : public BehaviourTreeNode {
public:
    HeroAttackLeaf(GameFrame& gameFrame, const EntityRef& entityRef);

    // Whether an enemy can be attacked now.
    bool CanAttack() { return Scan().IsValid(); }

protected:
    // The nearest enemy in reach. A delay widens the reach by what the two move until the attack lands.
    EntityRef Scan(int32_t delay = 0);
    bool IsAttackable(const EntityRef& target) const;
    bool IsAlive(const EntityRef& target) const;
    void Animate(int32_t variant = ApplyImpulseEvent::noVariant);
    // Turns for a blow.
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
