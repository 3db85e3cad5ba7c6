#pragma once

#include "battle/ai/attacks/AI_RangeAttack.h"

namespace battle {

// Shoots, leaps away, turns back and shoots again. The shot before the leap comes once in the frog's life.
class AI_FrogMaskAttackSequence : public FarAttackSequence {
public:
    AI_FrogMaskAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
