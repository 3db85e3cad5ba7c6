/*
 * Throws a club straight ahead as a unit of its own. The leaf counts its visits, launches the club
 * at "delay" and succeeds at "duration". The blow itself hurts nobody: damage and speed are
 * written into the club's configuration. The sequence uses its scan as a condition for the attack,
 * not to aim it.
 */
#include "battle/ai/bosses/AI_BossOgreSpecialAttack.h"

#include "battle/ai/attacks/Spawning.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/CoreConstants.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// The reload between two throws, in steps.
constexpr int32_t rest = 32;

}  // namespace

// The speed is computed from the distance and both times, so they must stay declared before it,
// and the duration must exceed the delay. A distance of 12 with 2 seconds left for the flight
// gives a speed of 6.
AI_BossOgreSpecialAttack::AI_BossOgreSpecialAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      delay(config()->GetSpellDelay(0)),
      duration(config()->GetSpellDurationInFrameTime()),
      distanceShift(config()->GetFixedFloatValue(Parameter::spell_start_shift, 0)),
      distance(config()->GetSpellRangeFP()),
      speed(distance / RealSeconds(duration - delay)),
      damage(config()->GetDamageFP(duration)),
      spawnEntity(config()->GetStringValue(Parameter::spawn_entity)) {}

void AI_BossOgreSpecialAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        currentDuration = 0;
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        currentDuration++;
        // Counted from 1, so the delay must be at least 1. With a delay of 20 and a duration of
        // 50, the club leaves on the 20th running visit and has 30 steps to fly.
        if (currentDuration == delay) Punch();
        if (currentDuration >= duration) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_BossOgreSpecialAttack::Punch() {
    const FPVector2 direction = entity()->GetForward();
    const auto club = MakeChild(gameFrame, entityRef, spawnEntity, direction, distanceShift);
    const FPVector2 start = club->position;
    // Both values have to be set before SpawnChild() creates the unit from this configuration.
    club->SetCustomValue(Parameter::damage, damage);
    club->SetCustomValue(Parameter::move_speed, speed);
    SpawnChild(gameFrame, entityRef, club);
    gameFrame.Send(entityRef, SpellShootEvent{entityRef, direction, start, distance.AsFloat()});
}

void AI_BossOgreSpecialAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The other members are set from the configuration by the constructor and don't change.
    ar(currentDuration);
}

AI_BossOgreSpecialAttackSequence::AI_BossOgreSpecialAttackSequence(GameFrame& gameFrame,
                                                                   const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The turn decides where the club goes, since Punch() throws along the unit's facing and
    // ignores where the target stands.
    SetChildren({IfLoaded(), LookFor(0, config()->GetSpellDistance()),
                 Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_BossOgreSpecialAttack>(),
                 Make<AI_Reload>(rest)});
}

}  // namespace battle
