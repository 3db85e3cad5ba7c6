/*
 * Plays a special attack and, at one step of it, damages every living enemy at any distance. The
 * node counts its steps in currentTime, strikes when the count equals delay and ends when it
 * reaches time. The sequence starts it when health is low enough, then stays in a reload that
 * never ends.
 */
#include "battle/ai/bosses/AI_RavagerAbility1.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/UnitsOf.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

AI_RavagerAbility1::AI_RavagerAbility1(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      delay(config()->GetFixedFrameValue(Parameter::ability1_delay, 0)),
      time(config()->GetFixedFrameValue(Parameter::ability1_time, 0)),
      damage(config()->GetFixedFloatValue(Parameter::ability1_damage, 0)) {}

void AI_RavagerAbility1::Visit() {
    if (status == BTStatus::NODE_READY) {
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, false, 0},
                       RavagerAbility1Event{true});
        // The starting visit is step 1 and doesn't strike, so delay has to lie between 2 and time.
        // With a delay of 10 and a time of 30, the blow falls on the tenth visit and the node ends
        // on the thirtieth.
        currentTime = 1;
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        currentTime++;
        if (currentTime == delay) Strike();
        if (currentTime >= time) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_RavagerAbility1::Strike() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    for (const GameEntity& enemy : EnemiesOf(gameFrame, entityRef)) {
        if (!enemy.HealthComponent.IsDead())
            damageSystem->SendSpecialDamage(entityRef, enemy.entity.entityRef, damage);
    }
}

// Visit() doesn't switch the effect off when it succeeds, so this call is what ends it.
void AI_RavagerAbility1::Stop() { gameFrame.Send(entityRef, RavagerAbility1Event{false}); }

// Sends only the effect again, not the attack impulse.
void AI_RavagerAbility1::RestoreVisual() {
    if (status == BTStatus::NODE_RUNNING) gameFrame.Send(entityRef, RavagerAbility1Event{true});
}

void AI_RavagerAbility1::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(currentTime);
}

AI_RavagerAbility1Sequence::AI_RavagerAbility1Sequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                                       int32_t hpBound)
    : BehaviourTreeSequence(gameFrame, entityRef), hpBound(hpBound) {
    SetChildren({IfWanted(), Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_RavagerAbility1>(),
                 Make<AI_Reload>(never)});
}

// The bound is inclusive and is no test for equality, so a heavy hit that takes health from 60 to
// 40 percent still sets off an ability with a bound of 50.
bool AI_RavagerAbility1Sequence::RequestInterrupt() {
    return CheckReload() && entity()->HealthComponent.GetHpPercent() <= hpBound;
}

}  // namespace battle
