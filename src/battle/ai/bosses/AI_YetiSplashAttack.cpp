/*
 * Runs a timed area attack that needs no single target. The first visit checks that there is an
 * enemy and starts the animation. Later visits compare the step count with three delays and send a
 * wave at each. Every wave scans the sector ahead anew, so an enemy can be hit by several waves or
 * walk out of the next.
 */
#include "battle/ai/bosses/AI_YetiSplashAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_YetiSplashAttack::AI_YetiSplashAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetFixedFrameValue(Parameter::splash_delay_2, 0), config()->GetSplashAttackRate(0)},
      firstDelays{config()->GetFixedFrameValue(Parameter::splash_delay_0, 0),
                  config()->GetFixedFrameValue(Parameter::splash_delay_1, 0)},
      damage(config()->GetFixedFloatValue(Parameter::splash_damage, 0)),
      distance(config()->GetSplashDistance()),
      angle(config()->GetAttackAngleFP()) {}

void AI_YetiSplashAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        // Checked before anything is sent, so a failed attempt shows no animation.
        if (!gameFrame.HasActiveEnemy(entityRef)) {
            status = BTStatus::NODE_FAILURE;
            return;
        }
        count.Start();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        Run();
    }
}

void AI_YetiSplashAttack::Run() {
    const bool last = count.Strikes();
    for (uint8_t i = 0; i < firstDelays.size(); i++) {
        // The two delays are tested separately, so equal ones send both waves in the same step.
        if (count.frameCount == firstDelays[i]) Wave(i, distance);
    }
    // With a distance of 5, this wave reaches 10.
    if (last) Wave(2, distance * 2);
    if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
}

void AI_YetiSplashAttack::Wave(uint8_t index, FP reach) {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // The victim is passed as attacker, too, so its own damage boosts strengthen the hit. Fixing this would
    // change how battles go.
    for (const EntityRef& enemy :
         SearchEnemyExtension::ScanTargetsByDistanceAndSector(gameFrame, entityRef, reach, angle))
        damageSystem->SendDamage(enemy, enemy, damage, DamageType::Normal);
    // Sent even if the wave has hit nobody, as the view shows it either way.
    gameFrame.Send(entityRef, YetiSplashFxEvent{index});
}

void AI_YetiSplashAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // Only the progress is saved. The constructor reads the delays, damage and reach from the
    // configuration.
    ar(count.frameCount, count.attackComplete);
}

AI_YetiSplashAttackSequence::AI_YetiSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    // The boss turns to a fixed direction instead of to an enemy. Without a configured reload
    // time, never is used.
    SetChildren({IfLoaded(), Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_YetiSplashAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::splash_attack_reload_time, never))});
}

}  // namespace battle
