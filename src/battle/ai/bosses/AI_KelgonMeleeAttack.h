#pragma once

#include "battle/ai/bosses/AI_BossGolemMeleeAttack.h"
#include "battle/ai/bosses/BossDamage.h"

namespace battle {

// Deals the whole BossDamage to one hero, instead of sharing it among all, and knocks nobody back.
class AI_KelgonMeleeAttack : public AI_BossGolemMeleeAttack {
public:
    AI_KelgonMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                         Ptr<AI_BossScanEnemy> bossScanEnemy);

protected:
    void State(base::Archive& ar) override;
    void ApplyDamage(const EntityRef& target) override;

private:
    BossDamage bossDamage;
};

class AI_KelgonMeleeAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_KelgonMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
