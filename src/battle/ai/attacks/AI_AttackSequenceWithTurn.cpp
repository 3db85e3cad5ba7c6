/*
 * Implements sequences that turn a unit to its target before striking. The enemy scan ignores the
 * angle, since a separate turning step follows it. The gold runner variant has its own scan and
 * strike nodes but the same order: check the reload, find, turn, strike, reload.
 */
#include "battle/ai/attacks/AI_AttackSequenceWithTurn.h"

#include "battle/ai/attacks/AI_AttackSequence.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/ai/mobs/AI_AttackGoldRunner.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

EntityRef AI_ScanEnemyWithoutAngle::Scan() {
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance);
}

// The attackable test comes first and guards the use of TargetUnit() after it. The reach is passed
// squared, so a scan distance of 6 gives a limit of 36.
bool AI_ScanEnemyWithoutAngle::KeepsTarget() const {
    return IsTargetAttackable() &&
           SearchEnemyExtension::CheckDistance(entity()->GetPosition(), TargetUnit()->GetPosition(),
                                               scanDistance * scanDistance);
}

AI_AttackSequenceWithTurn::AI_AttackSequenceWithTurn(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), LookFor(config()->GetAttackRangeFP()), Make<AI_TurnToTarget>(),
                 Make<AI_StandingAttack>(true), Make<AI_Reload>(StrikeReload(*config()))});
}

AI_AttackGoldRunnerOnPlaceSequence::AI_AttackGoldRunnerOnPlaceSequence(GameFrame& gameFrame,
                                                                       const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef), scanDistance(config()->GetAttackRangeFP()) {
    SetChildren({IfLoaded(), Make<AI_ScanGoldRunner>(scanDistance), Make<AI_TurnToTarget>(),
                 Make<AI_AttackGoldRunner>(), Make<AI_Reload>(never)});
}

// Uses the same distance as the scan in the sequence, so an interrupt is requested for a runner
// that the scan can reach.
bool AI_AttackGoldRunnerOnPlaceSequence::RequestInterrupt() {
    return SearchEnemyExtension::ScanGoldRunner(gameFrame, entityRef, scanDistance).IsValid() &&
           CheckReload();
}

}  // namespace battle
