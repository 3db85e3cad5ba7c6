#pragma once

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Walks up to an enemy, lights the fuse, runs into the enemy and dies.
class AI_GoblinKamikadzeSequence : public TargetedSequence<AI_ScanEnemyInRadius> {
public:
    AI_GoblinKamikadzeSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return scan->HasEnemy(); }

private:
    bool PlayAttackClip();
};

}  // namespace battle
