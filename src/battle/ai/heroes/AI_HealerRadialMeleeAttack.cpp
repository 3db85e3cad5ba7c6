/*
 * Turns the sweeping attack into a full circle: an enemy within attackDistance is enough to start
 * it, and the spin then passes enemies in the order of their angles.
 */
#include "battle/ai/heroes/AI_HealerRadialMeleeAttack.h"

#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

AI_HealerRadialMeleeAttack::AI_HealerRadialMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : SweepingAttack(gameFrame, entityRef) {
    reach += config()->GetSplashRange();
}

bool AI_HealerRadialMeleeAttack::CanAttack() {
    return SearchEnemyExtension::ScanByDistanceCondition(gameFrame, entityRef, attackDistance, 0);
}

bool AI_HealerRadialMeleeAttack::HasPassed(const FPVector2& right, const FPVector2& enemy,
                                           FP currentPercent) const {
    // Negative angles are moved up by a full turn: -90 becomes 270, which the spin passes when
    // currentPercent is about 0.75.
    const FP angle = SignedAngle(right, enemy);
    const FP enemyAngle = angle < 0 ? angle + 360 : angle;
    return enemyAngle <= FPMath::Rad2Deg(currentPercent * (FP::Pi * 2));
}

void AI_HealerRadialMeleeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, damaged);
}

}  // namespace battle
