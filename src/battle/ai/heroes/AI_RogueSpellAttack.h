#pragma once

#include "battle/ai/heroes/HeroSpecial.h"

namespace battle {

// The rogue's special: nobody can hurt it while it leaps from enemy to enemy.
class AI_RogueSpellAttack : public HeroSpecialLeaf {
public:
    AI_RogueSpellAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;
    void RestoreVisual() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void FindTarget();
    void Strike();
    void ShowEffects(bool show, float time);

    int32_t targetCount;
    int32_t delay;
    FP damage;
    FP scanRadius;
    // The longest duration of the special, in steps.
    int32_t scanFramesCount;
    EntityRef currentTargetRef;
    EntityRef effectRef;
    int32_t count = 0;
    int32_t currentFrame = 0;
    // Steps until the next strike; 0 while the rogue looks for a target.
    int32_t currentDelay = 0;
};

using AI_RogueSpellAttackSequence = HeroSpecialSequence<AI_RogueSpellAttack>;

}  // namespace battle
