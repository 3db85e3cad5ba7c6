/*
 * Declares a hero's melee strike and the sequence that guards it. The sequence keeps a pointer to
 * its attack leaf, so that it can scan for an enemy before the leaf is visited.
 */
#pragma once

#include "battle/ai/BehaviourTreeSequence.h"
#include "battle/combat/targeting/HeroEnemyScanner.h"

namespace battle {

// The knight's strike.
class AI_HeroMeleeAttack : public BehaviourTreeNode {
public:
    AI_HeroMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    // Whether an enemy can be struck now.
    bool CanAttack() { return Scan().IsValid(); }

protected:
    void State(math::Archive& ar) override;

private:
    EntityRef Scan();
    void Start();
    void Strike();

    FP attackDistance;
    FP angle;
    int32_t attackRate;
    int32_t attackDelay;
    FP damage;
    int32_t frameCount = 0;
    bool attackComplete = false;
    // Set by Start() and cleared by Strike().
    EntityRef myTargetRef;
    HeroEnemyScanner scanner;
};

class AI_HeroMeleeAttackSequence : public BehaviourTreeSequence {
public:
    AI_HeroMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    // An earlier sibling may take over even in the middle of a strike.
    bool CanInterrupt() override { return true; }

private:
    Ptr<AI_HeroMeleeAttack> aiHeroMeleeAttack;
};

}  // namespace battle
