/*
 * Builds two attacks made on the spot, each as a sequence: check the reload, find a target, turn
 * to it, strike, reload. The scan leaf stores its target in the parent sequence, where the leaves
 * after it can read it. A failing step ends the sequence, so the later steps don't run without a
 * target or during a reload.
 */
#include "battle/ai/units/AI_AttackSequenceWithTurn.h"

#include "battle/ai/BehaviourTreeConditionalNode.h"
#include "battle/ai/ReloadLeaves.h"
#include "battle/ai/TurnLeaves.h"
#include "battle/ai/units/AI_AttackGoldRunner.h"
#include "battle/ai/units/AI_AttackSequence.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

EntityRef AI_ScanEnemyWithoutAngle::Scan() const {
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance);
}

// The old target is kept while it exists, can be attacked and is within fastScanDistance. That
// saves a new scan and keeps the unit from switching between enemies.
bool AI_ScanEnemyWithoutAngle::KeepsTarget() const {
    const EntityRef& target = parent->GetTarget();
    if (!target.IsValid()) return false;
    const auto enemy = gameFrame.GetGameEntity(target);
    return enemy && enemy->IsAttackable() &&
           SearchEnemyExtension::CheckDistance(entity()->GetPosition(), enemy->GetPosition(),
                                               fastScanDistance);
}

void AI_ScanEnemyWithoutAngle::Visit() {
    // A finished scan isn't repeated until the node is reset to NODE_READY.
    if (status != BTStatus::NODE_READY) return;
    // An invalid result is stored as well, so a lost target doesn't stay in the parent.
    if (!KeepsTarget()) parent->SetTarget(Scan());
    status = parent->GetTarget().IsValid() ? BTStatus::NODE_SUCCESS : BTStatus::NODE_FAILURE;
}

AI_AttackSequenceWithTurn::AI_AttackSequenceWithTurn(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto scan = Make<AI_ScanEnemyWithoutAngle>(config()->GetAttackRangeFP());
    scanEnemyWithoutAngle = scan.get();
    // A boss attacks again after its attack_reload_time, 0 steps if it has none. Other units get a
    // reload that doesn't end.
    const int32_t reload =
        config()->IsBoss() ? config()->GetFixedFrameValue(Parameter::attack_reload_time, 0) : never;
    SetChildren(List(BehaviourTreeConditionalNode::Of<&BehaviourTreeNode::CheckReload>(*this),
                     std::move(scan), Make<AI_TurnToTarget>(), Make<AI_StandingAttack>(true),
                     Make<AI_Reload>(reload)));
}

AI_AttackGoldRunnerOnPlaceSequence::AI_AttackGoldRunnerOnPlaceSequence(GameFrame& gameFrame,
                                                                       const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef), scanDistance(config()->GetAttackRangeFP()) {
    SetChildren(List(BehaviourTreeConditionalNode::Of<&BehaviourTreeNode::CheckReload>(*this),
                     Make<AI_ScanGoldRunner>(scanDistance), Make<AI_TurnToTarget>(),
                     Make<AI_AttackGoldRunner>(), Make<AI_Reload>(never)));
}

bool AI_AttackGoldRunnerOnPlaceSequence::RequestInterrupt() {
    return SearchEnemyExtension::ScanGoldRunner(gameFrame, entityRef, scanDistance).IsValid() &&
           CheckReload();
}

}  // namespace battle
