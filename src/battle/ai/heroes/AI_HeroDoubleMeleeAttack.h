#pragma once

#include "battle/ai/heroes/HeroAttack.h"

namespace battle {

// The rogue's two quick strikes. When the first one kills, the second goes to somebody else.
class AI_HeroDoubleMeleeAttack : public HeroAttackLeaf {
public:
    AI_HeroDoubleMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    // Passes attackDelay to Scan() even in duels, where the attack itself passes 0.
    bool CanAttack() { return Scan(attackDelay).IsValid(); }

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void StrikeFirst();
    void StrikeSecond();

    int32_t attackDelay2;
    FP damage;
    int32_t frameCount = 0;
    bool attackComplete1 = false;
    bool attackComplete2 = false;
    EntityRef currentTargetRef;
};

using AI_HeroDoubleMeleeAttackSequence = HeroAttackSequence<AI_HeroDoubleMeleeAttack>;

}  // namespace battle
