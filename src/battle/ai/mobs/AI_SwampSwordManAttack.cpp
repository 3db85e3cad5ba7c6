/*
 * Sends a unit walking through the squad while it hits everyone near it at a fixed interval.
 * Starting the leaf sets the speed, the goal and the whirl effect; after that, the running visits
 * only count steps and strike when a hit is due. Each strike also looks for a gold carrier in
 * reach and robs it. The sequence has a distance of its own for noticing enemies.
 */
#include "battle/ai/mobs/AI_SwampSwordManAttack.h"

#include "battle/ai/attacks/AttackCount.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// How far past the squad the unit runs.
constexpr FP distOffset = 15;

}  // namespace

AI_SwampSwordManAttack::AI_SwampSwordManAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : RobLeaf(gameFrame, entityRef),
      delayStep(config()->GetFixedFrameValue(Parameter::vortex_period, 0)),
      damage(config()->GetDamage(0)),
      scanDistance(config()->GetAttackRangeFP()) {}

void AI_SwampSwordManAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        // Tested before the count grows, so the first running visit tests step 0. Visit() sets no
        // final status, and the leaf goes on until it is ended elsewhere.
        if (IsDue(frameCount, delayStep)) Hit();
        frameCount++;
    }
}

void AI_SwampSwordManAttack::Start() {
    frameCount = 0;
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
    FPVector3 goal = gameFrame.SquadPosition() + FPVector3::Back * distOffset;
    // Keeps the unit in its own lane. With the squad at Z 40 and the unit at X 3, the goal is X 3,
    // Z 25.
    goal.X = entity()->GetPosition().X;
    entity()->SetMoveTarget(goal);
    ShowWhirl(true);
    status = BTStatus::NODE_RUNNING;
}

void AI_SwampSwordManAttack::Hit() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    for (const EntityRef& enemy :
         SearchEnemyExtension::ScanSeveralEnemiesByDistance(gameFrame, entityRef, scanDistance, 0, false)) {
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal);
    }
    // A separate search after the damage, so the carrier can be both hurt and robbed by the same
    // strike.
    const EntityRef carrier = SearchEnemyExtension::ScanGoldRunner(gameFrame, entityRef, scanDistance);
    if (carrier.IsValid()) Rob(carrier, false);
}

void AI_SwampSwordManAttack::ShowWhirl(bool show) {
    // The two events go out together with the same value, so that the whirl is not left half on.
    gameFrame.Send(entityRef, SetValueEvent{SetValueEvent::specialAttack, show}, SpecialEffectEvent{show});
}

void AI_SwampSwordManAttack::Stop() { ShowWhirl(false); }

void AI_SwampSwordManAttack::RestoreVisual() {
    // The whirl is switched on only in Start(), so a leaf that is already running has to show it
    // again here.
    if (status == BTStatus::NODE_RUNNING) ShowWhirl(true);
}

void AI_SwampSwordManAttack::State(base::Archive& ar) {
    RobLeaf::State(ar);
    // Keeps the rhythm of the hits, which depends on this count.
    ar(frameCount);
}

AI_SwampSwordManAttackSequence::AI_SwampSwordManAttackSequence(GameFrame& gameFrame,
                                                               const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef),
      scanDistance(config()->GetFixedFloatValue(Parameter::attack_distance, 0)) {
    SetChildren({IfWanted(), Make<AI_SwampSwordManAttack>()});
}

bool AI_SwampSwordManAttackSequence::CheckEnemy() {
    // Uses the sequence's attack_distance, while the reach of the hits comes from the leaf's
    // attack range, so the two can be tuned apart.
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance).IsValid();
}

}  // namespace battle
