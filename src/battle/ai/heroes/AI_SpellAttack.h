#pragma once

#include <string>

#include "battle/ai/heroes/SpellSpawnLeaf.h"

namespace battle {

// Sends out one wave of the axeman's or the archer's special.
class AI_SpellAttack : public SpellSpawnLeaf {
public:
    AI_SpellAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Punch();

    int32_t delay;
    int32_t duration;
    FP damage;
    FP distance;
    // Chosen so that a wave reaches the end of its way when the next one starts.
    FP speed;
    std::string spawnEntity;
    int32_t currentDuration = 0;
};

// Sends out three waves, one after the other.
using AI_SpellAttackSequence = HeroSpecialSequence<AI_SpellAttack, AI_SpellAttack, AI_SpellAttack>;

}  // namespace battle
