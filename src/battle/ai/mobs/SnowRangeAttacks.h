/*
 * Declares two freezing shots and the sequences that aim and fire them. The shared base keeps the
 * freeze duration and supplies the effect, while the two shots differ in their constructors alone.
 */
#pragma once

#include "battle/ai/attacks/AI_RangeAttack.h"

namespace battle {

// A shot that freezes whom it hits.
class FreezingRangeAttack : public AI_RangeAttack {
public:
    // Reset() calls this for a node that is still running, so a shot cut short drops the parent's
    // target. It needs a parent.
    void Stop() override { parent->SetTarget({}); }

protected:
    FreezingRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop, bool turn,
                        int32_t usualDuration);

    EntityRef GetDamageEffect(const EntityRef& target) override;

private:
    int32_t freezeDuration;
};

class AI_SnowGoblinRangeAttack : public FreezingRangeAttack {
public:
    AI_SnowGoblinRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop,
                             bool turn);
};

class AI_SnowWyvernRangeAttack : public FreezingRangeAttack {
public:
    AI_SnowWyvernRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop,
                             bool turn);
};

// Shoots at the nearest enemy, in any direction.
class AI_SnowGoblinRangeAttackSequence : public TargetedSequence<AI_ScanEnemyInRadius> {
public:
    AI_SnowGoblinRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop,
                                     bool turn);

    // While the reload lasts, CheckReload() returns false and the scan isn't asked.
    bool RequestInterrupt() override { return CheckReload() && scan->HasEnemy(); }
};

// Shoots at whoever is ahead.
class AI_SnowWyvernRangeAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_SnowWyvernRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop,
                                     bool turn);
};

}  // namespace battle
