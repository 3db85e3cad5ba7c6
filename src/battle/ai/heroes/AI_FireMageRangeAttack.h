#pragma once

#include <string>

#include "battle/ai/heroes/HeroAttack.h"

namespace battle {

// The fire mage's volley. Projectiles that aren't needed to kill the first target go to the next ones.
class AI_FireMageRangeAttack : public HeroAttackLeaf {
public:
    AI_FireMageRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override { currentTargetRef = {}; }
    // Looks for an enemy and makes it the target.
    bool RequestInterrupt() override;

protected:
    void State(base::Archive& ar) override;

private:
    bool HasTarget();
    void Volley();
    void Shoot(const EntityRef& target);
    void VisualShoot(const EntityRef& target);

    int32_t projectileCount;
    FP damage;
    std::string bullet;
    bool attacked = false;
    int32_t frameCount = 0;
    EntityRef currentTargetRef;
    // The enemies that this volley should kill.
    FastList<EntityRef> targets{32};
};

class AI_FireMageRangeAttackSequence : public BehaviourTreeSequence {
public:
    AI_FireMageRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload() && attack->RequestInterrupt(); }
    bool CanInterrupt() override { return true; }

private:
    Ptr<AI_FireMageRangeAttack> attack;
};

}  // namespace battle
