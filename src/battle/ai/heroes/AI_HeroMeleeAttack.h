#pragma once

#include "battle/ai/heroes/HeroAttack.h"

namespace battle {

// The knight's strike.
class AI_HeroMeleeAttack : public HeroAttackLeaf {
public:
    AI_HeroMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    bool CanAttack() { return Scan(GetAttackDelay()).IsValid(); }

protected:
    void State(base::Archive& ar) override;

private:
    // The "delay" for Scan(): the steps until the hit, but 0 in duels.
    int32_t GetAttackDelay() const;
    void Start();
    void Strike();

    FP damage;
    int32_t frameCount = 0;
    bool attackComplete = false;
    EntityRef myTargetRef;
};

using AI_HeroMeleeAttackSequence = HeroAttackSequence<AI_HeroMeleeAttack>;

}  // namespace battle
