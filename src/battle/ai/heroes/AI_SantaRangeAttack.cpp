/*
 * Throws a projectile that carries a freezing effect, as one step of a targeted sequence. The
 * sequence checks that the unit is loaded, looks for an enemy that passes the gold filter, turns
 * to it, throws and reloads. The attack leaf takes the target from its parent, starts the
 * animation in the ready visit, then counts visits until the shot and the end of the attack.
 */
#include "battle/ai/heroes/AI_SantaRangeAttack.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

EntityRef AI_ScanEnemyIgnoreGoldHero::Scan() {
    // The filter judges a candidate by its configuration, not by its current state.
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance, angle, [&](const EntityRef& enemy) {
        return !HeroUtils::IsGoldStaff(*gameFrame.GetConfig(enemy));
    });
}

AI_SantaRangeAttack::AI_SantaRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      bullet(config()->GetBullet()),
      attackRate(config()->GetAttackRateInFrameCount()),
      attackDelay(config()->GetAttackDelay()),
      freezeDuration(config()->GetFixedFrameValue(Parameter::freezing_time, 0)) {}

void AI_SantaRangeAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        if (frameCount >= attackDelay && !attackComplete) Shoot();
        // The end also waits for the shot: with an attackDelay of 10 and an attackRate of 8, the
        // attack ends at 10, not at 8.
        if (frameCount >= attackRate && attackComplete) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_SantaRangeAttack::Start() {
    const auto enemy = TargetUnit();
    if (!enemy || !enemy->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    status = BTStatus::NODE_RUNNING;
    frameCount = 0;
    attackComplete = false;
    gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetRunState()},
                   ApplyImpulseEvent{AnimImpulse::Attack, true});
}

void AI_SantaRangeAttack::Stop() {
    // The count stays above 0 after a finished attack, so attackComplete is what keeps the event
    // from being sent then.
    if (frameCount > 0 && !attackComplete) gameFrame.Send(entityRef, InterruptAttackEvent{});
}

void AI_SantaRangeAttack::Shoot() {
    const EntityRef& target = parent->GetTarget();
    // Created before the shot because the projectile takes a reference to it.
    const auto freezing = EffectsExtension::CreateFreezingEffect(gameFrame, target, freezeDuration);
    ShootHomingProjectile(gameFrame, entityRef, target, Damage(), bulletSpeed,
                          EffectsExtension::RefOf(freezing));
    ShowHomingProjectile(gameFrame, entityRef, target, bulletSpeed, bullet, 0, FP::_0_20);
    attackComplete = true;
}

void AI_SantaRangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, attackComplete, attackRate, attackDelay, bulletSpeed, freezeDuration);
}

AI_SantaRangeAttackSequence::AI_SantaRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef), attackRange(config()->GetAttackRangeFP()) {
    // The scan has to come before the turn and the throw, which both work on the target it finds.
    SetChildren({IfLoaded(), LookFor(attackRange, config()->GetAttackAngleFP()), Make<AI_TurnToTarget>(),
                 Make<AI_SantaRangeAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

void AI_SantaRangeAttackSequence::State(base::Archive& ar) {
    TargetedSequence::State(ar);
    ar(attackRange);
}

}  // namespace battle
