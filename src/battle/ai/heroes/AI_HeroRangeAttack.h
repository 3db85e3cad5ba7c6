#pragma once

#include <string>

#include "battle/ai/heroes/HeroAttack.h"

namespace battle {

// The attack of archers and frost mages: aims, shoots at the enemy that is nearest by then, and waits.
class AI_HeroRangeAttack : public HeroAttackLeaf {
public:
    AI_HeroRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    enum class Phase : uint8_t { Shoot, Delay, Exit, Wait, ChangeTarget };

    void Start();
    void Aim();
    void TurnToNewTarget();
    void Fire();
    // Ends the attack because the target is gone.
    void Break();

    void Turn();
    void Shoot(const EntityRef& target);
    void VisualShoot(const EntityRef& target);
    EntityRef GetDamageEffect(const EntityRef& target);

    FP damage;
    FP frostDamage;
    FP damageMultiplier;
    bool frost;
    std::string bullet;
    // In steps. attackFrameCount and attackDelayFrameCount count down, currentChangeTargetTime counts up.
    int32_t attackFrameCount = 0;
    int32_t attackDelayFrameCount;
    int32_t currentChangeTargetTime = 0;
    EntityRef currentTargetRef;
    Phase currentState = Phase::Delay;
};

using AI_HeroRangeAttackSequence = HeroAttackSequence<AI_HeroRangeAttack>;

}  // namespace battle
