/*
 * Throws a spear that is spawned as a separate unit and carries its own damage and speed. The
 * attack leaf counts steps: it aims on each running visit, throws when the delay is reached and
 * succeeds when the duration is over. Two sequences use this leaf. One merely checks that an enemy
 * is in sight and throws along the unit's heading, while the other picks a target and turns to it
 * first.
 */
#include "battle/ai/mobs/AI_SwampSpearManAttack.h"

#include "battle/ai/attacks/Spawning.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_SwampSpearManAttack::AI_SwampSpearManAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      delay(config()->GetAttackDelay()),
      duration(config()->GetAttackRateInFrameCount()),
      distanceShift(config()->GetFixedFloatValue(Parameter::spell_start_shift, 0)),
      damage(config()->GetDamageFP()),
      distance(config()->GetAttackRangeFP()),
      speed(distance / RealSeconds(duration - delay)),
      spawnEntity(config()->GetStringValue(Parameter::spawn_entity)) {}

void AI_SwampSpearManAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        currentDuration = 0;
        entity()->MoveComponent.StopMove();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        // Done before the throw is checked, so the spear leaves with the heading of this very
        // visit.
        Aim();
        currentDuration++;
        // With a delay of 20 and a duration of 50, the spear leaves on the 20th running visit and
        // the leaf succeeds on the 50th.
        if (currentDuration == delay) Throw();
        if (currentDuration >= duration) status = BTStatus::NODE_SUCCESS;
    }
}

// Aims a little ahead of the marching target. Without a target the spear flies where the unit looks.
void AI_SwampSpearManAttack::Aim() {
    const auto target = TargetUnit();
    if (target && target->IsAttackable())
        entity()->Face(target->TransformComponent.position + FPVector3::Forward);
}

void AI_SwampSpearManAttack::Throw() {
    const FPVector2 forward = entity()->GetForward();
    const auto spear = MakeChild(gameFrame, entityRef, spawnEntity, forward, distanceShift);
    // Read before the spawn, so the event reports the place where the spear was set up.
    const FPVector2 start = spear->position;
    spear->AbilityPower = config()->AbilityPower;
    // The damage and speed go onto the spear itself, and before SpawnChild(), so that it enters
    // the world with them.
    spear->SetCustomValue(Parameter::damage, damage);
    spear->SetCustomValue(Parameter::move_speed, speed);
    // If the spawn fails, no shot is announced, but the attack still runs to its end.
    if (!SpawnChild(gameFrame, entityRef, spear).IsValid()) return;
    gameFrame.Send(entityRef, SpellShootEvent{entityRef, forward, start, distance.AsFloat()});
}

void AI_SwampSpearManAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(currentDuration);
}

AI_SwampSpearManAttack0Sequence::AI_SwampSpearManAttack0Sequence(GameFrame& gameFrame,
                                                                 const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef),
      scanDistance(config()->GetFixedFloatValue(Parameter::attack_distance, 0)),
      scanAngle(config()->GetAngleFP(Parameter::scan_angle)) {
    SetChildren({IfWanted(), Make<AI_SwampSpearManAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

bool AI_SwampSpearManAttack0Sequence::CheckEnemy() {
    // Only the yes or no is used. The enemy found is not stored as a target.
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance, scanAngle, false).IsValid();
}

AI_SwampSpearManAttack1Sequence::AI_SwampSpearManAttack1Sequence(GameFrame& gameFrame,
                                                                 const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The search must come before the turn and the throw, since both work with the target it sets.
    SetChildren({IfWanted(),
                 LookFor(config()->GetFixedFloatValue(Parameter::attack_distance, 0),
                         config()->GetAngleFP(Parameter::scan_angle)),
                 Make<AI_TurnToTarget>(), Make<AI_SwampSpearManAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

}  // namespace battle
