/*
 * Lets mobs and bosses steal from the gold runner. A mob's sequence walks up to its target, robs
 * it and then reloads with "never"; the leaf counts its visits to time the theft and the end of
 * the robbery. A boss's sequence waits until the boss is first damaged, then counts down a reload,
 * sends out the time left and robs GoldHero without walking to it. Both kinds of robbery go
 * through RobLeaf, which sends the events for the animation and the stolen gold.
 */
#include "battle/ai/mobs/AI_AttackGoldRunner.h"

#include <algorithm>

#include "battle/ai/leaves/MoveLeaves.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

int32_t GetStolenGold(const EntityConfig& thief) {
    // The minimum is applied before rounding up: 0.4 becomes 1, and 2.3 becomes 3.
    return FPMath::CeilToInt(std::max(thief.GetGoldDamageFP(), FP::_1));
}

RobLeaf::RobLeaf(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef), damage(GetStolenGold(*config())) {}

void RobLeaf::Rob(const EntityRef& carrier, bool bossAttack) {
    gameFrame.Send(carrier, ApplyImpulseEvent{AnimImpulse::Hit, true}, StealGoldAnimationEvent{bossAttack});
    gameFrame.Send(StealGoldEvent{damage});
}

AI_AttackGoldRunner::AI_AttackGoldRunner(GameFrame& gameFrame, const EntityRef& entityRef)
    : RobLeaf(gameFrame, entityRef),
      attackDelay(config()->GetAttackDelay()),
      attackRate(config()->GetAttackRateInFrameCount()) {}

void AI_AttackGoldRunner::Visit() {
    const auto carrier = TargetUnit();
    if (!carrier || carrier->HealthComponent.IsDead()) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        Approach(*carrier, true);
        // This visit counts as step 1, so with an attackDelay of 10 the gold is taken at the tenth
        // visit.
        frameCount = 1;
        attackComplete = false;
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Rob, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        Approach(*carrier, false);
        frameCount++;
        if (frameCount >= attackDelay && !attackComplete) {
            Rob(parent->GetTarget(), false);
            attackComplete = true;
        }
        // Asks for the theft too, so that an attackRate shorter than the attackDelay can't end the
        // robbery before any gold is taken.
        if (frameCount >= attackRate && attackComplete) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_AttackGoldRunner::Approach(const GameEntity& carrier, bool start) {
    // A standing robber stops and faces the carrier once. The override in
    // AI_AttackGoldRunnerOnMove acts at each visit instead, to follow a carrier that moves.
    if (!start) return;
    GameEntity& unit = *entity();
    unit.MoveComponent.StopMove();
    unit.Face(carrier.TransformComponent.position);
    gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetIdleState()});
}

void AI_AttackGoldRunnerOnMove::Approach(const GameEntity& carrier, bool) {
    entity()->SetMoveTarget(carrier.GetPosition());
}

// Both values are stored so that a robbery restored halfway goes on at its step and doesn't steal
// twice.
void AI_AttackGoldRunner::State(base::Archive& ar) {
    RobLeaf::State(ar);
    ar(frameCount, attackComplete);
}

AI_AttackGoldRunnerSequence::AI_AttackGoldRunnerSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : AI_AttackGoldRunnerSequence(gameFrame, entityRef,
                                  std::make_unique<AI_AttackGoldRunner>(gameFrame, entityRef)) {}

AI_AttackGoldRunnerSequence::AI_AttackGoldRunnerSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                                         std::unique_ptr<AI_AttackGoldRunner> attack)
    : BehaviourTreeSequence(gameFrame, entityRef), scanDistance(config()->ScanDistance()) {
    // The scan sets the target that the robbery reads, so it must come before it. AI_Reload stands
    // last, so that only a finished robbery uses up the unit's one chance.
    SetChildren({IfLoaded(), Make<AI_ScanGoldRunner>(scanDistance),
                 Make<AI_MoveToGoldRunner>(config()->GetAttackRangeFP()), std::move(attack),
                 Make<AI_Reload>(never)});
}

bool AI_AttackGoldRunnerSequence::RequestInterrupt() {
    return SearchEnemyExtension::ScanGoldRunner(gameFrame, entityRef, scanDistance).IsValid() &&
           CheckReload();
}

AI_AttackGoldRunnerOnMoveSequence::AI_AttackGoldRunnerOnMoveSequence(GameFrame& gameFrame,
                                                                     const EntityRef& entityRef)
    : AI_AttackGoldRunnerSequence(gameFrame, entityRef,
                                  std::make_unique<AI_AttackGoldRunnerOnMove>(gameFrame, entityRef)) {}

AI_AlwaysAttackGoldRunnerSequence::AI_AlwaysAttackGoldRunnerSequence(GameFrame& gameFrame,
                                                                     const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), Make<AI_MoveToGoldRunner>(config()->GetAttackRangeFP()),
                 Make<AI_AttackGoldRunnerOnMove>(), Make<AI_Reload>(never)});
    // No child of this sequence scans for the gold runner, so the target is set here.
    if (gameFrame.GoldHero.IsValid()) SetTarget(gameFrame.GoldHero);
}

AI_BossAttackGoldRunner::AI_BossAttackGoldRunner(GameFrame& gameFrame, const EntityRef& entityRef)
    : RobLeaf(gameFrame, entityRef),
      attackDelay(config()->GetFixedFrameValue(Parameter::rob_delay, 0)),
      attackRate(config()->GetFixedFrameValue(Parameter::rob_rate, 0)),
      attackCount(config()->GetIntValue(Parameter::gold_attack_count, 1)) {}

void AI_BossAttackGoldRunner::Visit() {
    if (!gameFrame.GoldHero.IsValid()) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        phase = Phase::Begin;
        currentAttackCount = 0;
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        Attack();
        if (currentAttackCount >= attackCount) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_BossAttackGoldRunner::Attack() {
    // Begin takes a visit of its own. With attackDelay 5 and attackRate 12, one robbery lasts 13
    // visits, and an attackCount of 2 ends at visit 27, counting the visit that set the node
    // running.
    if (phase == Phase::Begin) {
        attackComplete = false;
        phase = Phase::Attack;
        frameCount = 0;
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Rob, true});
        return;
    }
    frameCount++;
    if (frameCount >= attackDelay && !attackComplete) {
        Rob(gameFrame.GoldHero, true);
        attackComplete = true;
    }
    if (frameCount >= attackRate && attackComplete) {
        phase = Phase::Begin;
        currentAttackCount++;
    }
}

void AI_BossAttackGoldRunner::State(base::Archive& ar) {
    RobLeaf::State(ar);
    auto stored = static_cast<uint8_t>(phase);
    ar(frameCount, currentAttackCount, attackComplete, stored);
    // Checked before the cast, so that a bad archive can't give phase a value that the enum
    // doesn't have.
    ar.Require(stored <= static_cast<uint8_t>(Phase::Attack), "A robbery is in an unknown phase");
    phase = static_cast<Phase>(stored);
}

AI_BossAttackGoldRunnerSequence::AI_BossAttackGoldRunnerSequence(GameFrame& gameFrame,
                                                                 const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef),
      reload(config()->GetFixedFrameValue(Parameter::rob_cooldown, 0)) {
    SetChildren({IfWanted(), Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_BossAttackGoldRunner>(),
                 Make<AI_Reload>(reload)});
}

void AI_BossAttackGoldRunnerSequence::OnDamageReceive(const DamageBlock& damage) {
    BehaviourTreeSequence::OnDamageReceive(damage);
    // Only the first damage to this boss starts the countdown. Without canAttack here, each later
    // hit would start the reload again and put the robbery off.
    if (canAttack || damage.targetRef != entityRef) return;
    ReloadThis(reload);
    canAttack = true;
}

void AI_BossAttackGoldRunnerSequence::Process() {
    BehaviourTreeSequence::Process();
    if (!canAttack) return;
    // With reload 300, reloadTime 1000 and FrameCount 1100, 200 steps are left. An overdue robbery
    // gives a negative number, which the clamp raises to 0.
    const float seconds = Seconds(reload + reloadTime - FrameCount);
    // std::clamp needs an upper bound that isn't below the lower one, hence the std::max for a
    // negative reload.
    attackToGoldRunnerTimer = std::clamp(seconds, 0.0f, static_cast<float>(std::max(reload, 0)));
    Notify(attackToGoldRunnerTimer <= 0);
    gameFrame.Send(GoldRunnerAttackTimeEvent{entityRef, attackToGoldRunnerTimer});
}

void AI_BossAttackGoldRunnerSequence::Notify(bool show) {
    // Process calls this each time it runs, so the event is sent only when the state changes.
    if (notify == show) return;
    notify = show;
    gameFrame.Send(entityRef, GoldRunnerAttackNotificationEvent{show});
}

void AI_BossAttackGoldRunnerSequence::Stop() {
    // Takes back a notification that is still showing, since the countdown that raised it has led
    // to this run.
    Notify(false);
    BehaviourTreeSequence::Stop();
}

void AI_BossAttackGoldRunnerSequence::State(base::Archive& ar) {
    BehaviourTreeSequence::State(ar);
    // notify is left out: a newly built sequence starts with false, so Process sends the
    // notification again if the timer is at 0.
    ar(canAttack, attackToGoldRunnerTimer);
}

}  // namespace battle
