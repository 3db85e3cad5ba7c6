#pragma once

#include "battle/ai/heroes/HeroSpecial.h"

namespace battle {

// The knight's special: shock waves that hurt the enemies around it and push them back.
class AI_KnightSpell : public HeroSpecialLeaf {
public:
    AI_KnightSpell(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override { ShowEffect(false); }
    void RestoreVisual() override;

protected:
    void State(base::Archive& ar) override;

private:
    void ApplyDamage();
    // "update" is the number of steps that the animation has already run.
    void ShowEffect(bool show, int32_t update = 0);

    int32_t frameCount = 0;
    int32_t delayStep;
    int32_t attackRate;
    FP damage;
    FP scanDistance;
    FP knockBackDistance;
    int32_t knockBackDuration;
};

using AI_KnightSpellSequence = HeroSpecialSequence<AI_KnightSpell>;

}  // namespace battle
