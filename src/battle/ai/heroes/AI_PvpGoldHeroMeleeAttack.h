#pragma once

#include "battle/ai/heroes/HeroAttack.h"

namespace battle {

// The strike of a duel's gold hero. In each step its target is the nearest enemy.
class AI_PvpGoldHeroMeleeAttack : public HeroAttackLeaf {
public:
    AI_PvpGoldHeroMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    FP damage;
    int32_t frameCount = 0;
    bool attackComplete = false;
};

class AI_GoldHeroAttackSequence : public HeroAttackSequence<AI_PvpGoldHeroMeleeAttack> {
public:
    using HeroAttackSequence::HeroAttackSequence;

    void Stop() override {}
};

}  // namespace battle
