/*
 * Throws a stone as a homing projectile and can take up a throw again that was saved midway. The
 * first visit picks the target and starts the count; later ones check until the throw that the
 * target still exists, call Shoot() at the strike and succeed when the count is over. Save() and
 * Restore() keep the progress in a second set of fields. In one sequence the reload stands before
 * the throw, in the other after it.
 */
#include "battle/ai/bosses/AI_GolemRangeAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr FP rockSpeed = 25;
constexpr int32_t rockKnockBack = 9;

// How far ahead and how high the smallest and the largest golem hold the stone.
constexpr FP stoneLocalPositionForwardMin = FP::FromRaw(356982);
constexpr FP stoneLocalPositionForwardMax = FP::FromRaw(607129);
constexpr FP stoneLocalPositionYMin = FP::FromRaw(98671);
constexpr FP stoneLocalPositionYMax = FP::FromRaw(204496);
constexpr FP largestScale = 20;

}  // namespace

AI_GolemRangeAttack::AI_GolemRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetDistanceAttackDelay(), config()->GetDistanceAttackRateInFrameCount()},
      damage(config()->GetDistanceDamageFP()) {
    canSave = true;
    subscriptions.Add<&AI_GolemRangeAttack::OnDeath>(gameFrame.GetManagedData(entityRef)->Mediator, this);
}

void AI_GolemRangeAttack::Visit() {
    // Repeated on every visit, so that the golem stands still during the whole throw.
    entity()->MoveComponent.StopMove();
    if (status == BTStatus::NODE_READY) {
        InitTarget();
        count.Start();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::RangeAttack, true}, DestroyStoneEvent{});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        Run();
    }
}

// If the sequence has no valid target, the golem throws at its last one.
void AI_GolemRangeAttack::InitTarget() {
    const auto target = TargetUnit();
    // Otherwise currentRef stays as it was, and Run() finds out whether that unit still exists.
    if (target && target->IsAttackable() && !target->HealthComponent.IsDead())
        currentRef = parent->GetTarget();
}

void AI_GolemRangeAttack::Run() {
    const bool strikes = count.Strikes();
    // Strikes() may already have marked the attack as complete in this step, so its result is
    // tested too. After the throw the target no longer matters, and the node just waits for the
    // count to end.
    if ((strikes || !count.attackComplete) && !FindUnit(currentRef)) {
        // No stone was thrown, so OnDeath() must still treat the attack as unfinished.
        count.attackComplete = false;
        gameFrame.Send(entityRef, InterruptAttackEvent{});
        status = BTStatus::NODE_FAILURE;
        return;
    }
    if (strikes) Shoot(currentRef);
    if (count.IsOver()) status = BTStatus::NODE_SUCCESS;
}

void AI_GolemRangeAttack::Shoot(const EntityRef& target) {
    DamageBlock block;
    block.sourceRef = entityRef;
    block.targetRef = target;
    block.AddDamage(Damage(damage));
    const auto stone = gameFrame.CreateHomingProjectile(GetStonePosition(), rockSpeed, block);
    // Without a stone no knock-back effect is created, and the attack runs on to its end.
    if (!stone) return;
    const auto knockBack = EffectsExtension::CreateKnockBackEffect(
        gameFrame, entityRef, target, entity()->TransformComponent.Forward(), rockKnockBack, 0);
    const EntityRef stoneRef = stone->entity.entityRef;
    gameFrame.GetSystem<ProjectileSystem>()->Shoot(stoneRef, EffectsExtension::RefOf(knockBack));
    gameFrame.Send(entityRef, AttachStoneEvent{stoneRef});
}

FPVector3 AI_GolemRangeAttack::GetStonePosition() {
    // A scale of 5 gives 0.25, a quarter of the way from the smallest golem's values to the
    // largest's. Scales above 20 count as 20.
    const FP size = FPMath::Clamp(FP(int32_t{config()->scale}) / largestScale, 0, 1);
    const FP ahead =
        stoneLocalPositionForwardMin + size * (stoneLocalPositionForwardMax - stoneLocalPositionForwardMin);
    const FP height = stoneLocalPositionYMin + size * (stoneLocalPositionYMax - stoneLocalPositionYMin);
    const FPVector2 place = entity()->GetPosition() + entity()->GetForward() * ahead;
    // In space the height is the middle value, so the Y of the flat position becomes the third.
    return {place.X, height, place.Y};
}

void AI_GolemRangeAttack::Stop() { gameFrame.Send(entityRef, DestroyStoneEvent{}); }

void AI_GolemRangeAttack::OnDeath(const EntityDeathEvent&) {
    // After the throw no event is sent, so the golem's death doesn't take away a stone in flight.
    if (!count.attackComplete) Stop();
}

void AI_GolemRangeAttack::Save() {
    savedStatus = status;
    savedFrameCount = count.frameCount;
    savedAttackComplete = count.attackComplete;
    hasSavedData = true;
}

void AI_GolemRangeAttack::Restore() {
    if (!hasSavedData) return;
    // Cleared before the checks below, so each save is used at most once.
    hasSavedData = false;
    // Only a throw in progress is taken up again; with any other saved status the node stays as it
    // is.
    if (savedStatus != BTStatus::NODE_RUNNING) return;
    if (!CanGoOn()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    status = savedStatus;
    count.frameCount = savedFrameCount;
    count.attackComplete = savedAttackComplete;
}

bool AI_GolemRangeAttack::CanGoOn() {
    const auto target = FindUnit(currentRef);
    if (!target) return false;
    const FPVector2 there = target->GetPosition();
    const FPVector2 here = entity()->GetPosition();
    // Compares a Y with an X by mistake. Fixing this would change how battles go.
    return there.Y > here.X && FPVector2::DistanceSquared(there, here) >= 9;
}

void AI_GolemRangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    uint8_t saved = static_cast<uint8_t>(savedStatus);
    ar(count.frameCount, savedFrameCount, count.attackComplete, savedAttackComplete, hasSavedData, currentRef,
       saved);
    // When loading, saved now holds a byte from the archive, so it is checked before it becomes a
    // status.
    ar.Require(saved <= static_cast<uint8_t>(BTStatus::NODE_INTERRUPTED), "A throw has an unknown status");
    savedStatus = static_cast<BTStatus>(saved);
}

AI_GolemRangeAttackSequence::AI_GolemRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    canSave = true;
    const int32_t reload =
        config()->IsBoss() ? config()->GetFixedFrameValue(Parameter::throw_reload_time, 0) : never;
    // AI_Reload comes before the throw, so the reload time includes the throw.
    SetChildren({IfLoaded(),
                 LookFor(config()->GetFixedFloatValue(Parameter::distance_attack_range, 0),
                         config()->GetAttackAngleFP()),
                 Make<AI_TurnToTarget>(), Make<AI_Reload>(reload), Make<AI_GolemRangeAttack>()});
}

AI_GolemBossRangeAttackSequence::AI_GolemBossRangeAttackSequence(GameFrame& gameFrame,
                                                                 const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    canSave = true;
    // LookFor() gets two distances here, not a distance and an angle. The reload follows the
    // throw, so its time doesn't include the throw.
    SetChildren({IfLoaded(),
                 LookFor(config()->GetAttackRangeFP(),
                         config()->GetFixedFloatValue(Parameter::distance_attack_range, 0)),
                 Make<AI_TurnToTarget>(), Make<AI_GolemRangeAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::distance_attack_reload_time, 0))});
}

}  // namespace battle
