#pragma once

#include "battle/ai/heroes/HeroSpecial.h"

namespace battle {

// The healer's special: heals all friends around it at the same time, and ends their ColdEffect.
class AI_HealSpecial : public HeroSpecialLeaf {
public:
    AI_HealSpecial(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void ApplyHealing();

    int32_t attackRate;
    // The health that each friend gets.
    FP damage;
    FP scanDistance;
    int32_t frameCount = 0;
};

using AI_HealerSpecialSequence = HeroSpecialSequence<AI_HealSpecial>;

}  // namespace battle
