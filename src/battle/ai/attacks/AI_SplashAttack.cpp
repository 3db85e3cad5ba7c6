/*
 * Lets a unit damage all enemies that the frame's search finds with one timed blow, and repeats
 * this in a sequence. The leaf starts its count on one visit and advances it by one on each later
 * visit until the blow has landed and the rate has run out. The sequence puts a one-time wait
 * first, then checks the reload, turns the unit to a fixed direction, attacks and reloads.
 */
#include "battle/ai/attacks/AI_SplashAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_SplashAttack::AI_SplashAttack(GameFrame& gameFrame, const EntityRef& entityRef, FP damage)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetSplashDelay(0), config()->GetSplashAttackRate(0)},
      damage(damage == 0 ? config()->GetFixedFloatValue(Parameter::splash_damage, 0) : damage) {}

void AI_SplashAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        // Without an active enemy the attack fails before the count or the animation starts.
        if (!gameFrame.HasActiveEnemy(entityRef)) {
            status = BTStatus::NODE_FAILURE;
            return;
        }
        count.Start();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        // Strikes() has to come first, because it counts the step that IsDone() tests. With a
        // delay of 12 and a rate of 30, the hit comes on the 12th running visit and success on the
        // 30th. With a rate of 10, both come on the 12th.
        if (count.Strikes()) Attack();
        if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_SplashAttack::Attack() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    FastList<EntityRef> enemies(8);
    // Searched at the moment of the hit, so the result doesn't depend on who was there when the
    // animation began.
    gameFrame.SearchEntities(entityRef, AllegianceType::Enemy, enemies);
    for (const EntityRef& enemy : enemies)
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal);
}

void AI_SplashAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(count.frameCount, count.attackComplete);
}

AI_SplashAttackSequence::AI_SplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, FP damage,
                                                 int32_t delay)
    : AI_SplashAttackSequence(gameFrame, entityRef,
                              std::make_unique<AI_SplashAttack>(gameFrame, entityRef, damage), delay) {}

AI_SplashAttackSequence::AI_SplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                                 std::unique_ptr<AI_SplashAttack> attack, int32_t delay)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    const int32_t reload = config()->GetFixedFrameValue(Parameter::splash_attack_reload_time, never);
    // With a reload of 90, a delay of 0 gives a first wait of 90 steps, and a delay of 30 one of
    // 30. Later waits are 90 in both cases.
    auto first = Make<AI_ReloadOnce>(delay == 0 ? reload : delay);
    // Taken before std::move() below leaves "first" empty.
    reloadOnce = first.get();
    SetChildren({std::move(first), IfLoaded(), Make<AI_TurnToDirection>(FPVector3::Back), std::move(attack),
                 Make<AI_Reload>(reload)});
}

}  // namespace battle
