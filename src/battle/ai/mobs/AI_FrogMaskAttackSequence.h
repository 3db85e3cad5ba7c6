#pragma once

#include "battle/ai/attacks/AI_RangeAttack.h"

namespace battle {

// Shoots, leaps away, turns back and shoots again. Its first shot is the only one of its kind.
class AI_FrogMaskAttackSequence : public FarAttackSequence {
public:
    AI_FrogMaskAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
