/*
 * Makes a boss dash to a point predicted from its target's movement and strike the enemies around
 * it shortly before it arrives. Start() picks the target, the point and a speed that covers the
 * way in a fixed time. Visit() then only counts steps: it applies the damage, stops the dash and
 * finally ends the charge. As the timing is fixed, a longer way means a faster dash and not a
 * later hit.
 */
#include "battle/ai/bosses/AI_Charge.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// In steps from the start: the hit, the end of the dash and the end of the charge.
constexpr int32_t hitTime = 120;
constexpr int32_t dashEnd = 128;
// The 22 steps after the dash are spent standing, before the node succeeds.
constexpr int32_t chargeEnd = 150;

// Used for both the prediction and the speed, which keeps the two in agreement. At 32 steps a
// second it would be 4 seconds.
constexpr FP dashSeconds = dashEnd / FrameRate;
// Added to the predicted Y of the target, so the dash ends at a higher Y than the target is
// expected to have.
constexpr FP overrun = 6;

}  // namespace

AI_Charge::AI_Charge(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      attackDistance(config()->GetFixedFloatValue(Parameter::charge_attack_distance, 12)),
      stunTimeMin(config()->GetFixedFrameValue(Parameter::stun_time_min, 0)),
      stunTimeMax(config()->GetFixedFrameValue(Parameter::stun_time_max, 0)),
      isChargeStun(config()->GetBoolValue(Parameter::is_charge_stun, false)),
      bossDamage(config()->GetFixedFloatValue(Parameter::damage_percent_charge, FP::_0_50)) {}

void AI_Charge::Visit() {
    // The visit that starts the charge isn't counted, so the hit comes 120 visits after it.
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    time++;
    if (time == hitTime) ApplyDamage();
    if (time == dashEnd) {
        // Ends the custom speed that Start() set for this dash, which would otherwise apply to
        // later movement.
        GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
        entity()->MoveComponent.StopMove();
    }
    if (time >= chargeEnd) status = BTStatus::NODE_SUCCESS;
}

void AI_Charge::Start() {
    time = 0;
    auto target = TargetUnit();
    if (!target) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    const auto goldHero = FindUnit(gameFrame.GoldHero);
    // Of the target and the gold hero, the one with the higher Y is charged at. With the target at
    // Y 10 and the hero at Y 14, the hero is taken.
    if (goldHero && target->GetPosition().Y < goldHero->GetPosition().Y) target = goldHero;

    const FPVector2 point = GetChargePoint(*target);
    // Measured from where the boss stands now, so the point has to be known first.
    const FP speed = GetChargeSpeed(point, entity()->GetPosition());
    entity()->SetMoveTarget(point);
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Custom, speed);
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Charge, false});
    status = BTStatus::NODE_RUNNING;
}

FPVector2 AI_Charge::GetChargePoint(const GameEntity& target) {
    // Only the part of the movement along Y counts. A target at Y 10 that faces (0, 1) at speed 2
    // walks 8 units in 4 seconds, so the point is (0, 24). X is 0 wherever the target is.
    const FP walked = dashSeconds * (target.GetForward().Y * target.MoveComponent.CurrentSpeed());
    return {0, target.GetPosition().Y + walked + overrun};
}

FP AI_Charge::GetChargeSpeed(const FPVector2& targetPoint, const FPVector2& stayPoint) {
    // From (0, 40) to (0, 24) in 4 seconds, the speed is 4.
    return FPVector2::Distance(targetPoint, stayPoint) / dashSeconds;
}

void AI_Charge::ApplyDamage() {
    const FP damage = bossDamage.GetShare(gameFrame);
    // Drawn once, so all victims of a charge are stunned for the same time. It is also drawn for a
    // dead boss, so moving the check below up would change how many random numbers the game uses.
    const int32_t stunTime =
        isChargeStun ? gameFrame.GetSystem<RandomSystem>()->GameRandomNext(stunTimeMin, stunTimeMax) : 0;
    // A boss that died during its charge hits nobody.
    if (entity()->HealthComponent.IsDead()) return;
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    for (const EntityRef& enemy :
         SearchEnemyExtension::ScanEnemiesByDistance(gameFrame, entityRef, attackDistance)) {
        // Each victim gets an effect of its own. Without stun the reference stays empty and only
        // the damage is sent.
        EntityRef stun;
        if (isChargeStun)
            stun = EffectsExtension::RefOf(EffectsExtension::CreateStunEffect(gameFrame, enemy, stunTime));
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal, stun);
    }
}

void AI_Charge::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The point and the speed aren't needed here, because Start() has already passed them on to
    // the entity.
    ar(time, bossDamage.initDamage, bossDamage.damage);
}

AI_ChargeSequence::AI_ChargeSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The reload of "never" comes after the charge, so a completed charge isn't repeated.
    SetChildren({IfLoaded(), LookFor(config()->ScanDistance(), config()->GetAttackAngleFP()),
                 Make<AI_Charge>(), Make<AI_Reload>(never)});
}

}  // namespace battle
