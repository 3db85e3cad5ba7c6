/*
 * Lets a shaman hold one enemy in a freezing effect. The scan picks a target, the attack leaf
 * waits for its delay, applies the effect and then stays running for as long as the target is
 * frozen. The effect itself lives in DamageEffectsSystem, so the leaf asks there on its visits
 * instead of counting down the time. When the leaf is stopped, it takes back the effect it has
 * caused, but not one from another shaman.
 */
#include "battle/ai/mobs/AI_SnowShamanDeBuffAttack.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

EntityRef AI_SnowShamanScanEnemy::Scan() {
    const bool frozen = gameFrame.GetSystem<DamageEffectsSystem>()->ContainsDamageEffect(
        entityRef, EntityTypes::ShamanFreezingEffect);
    return frozen ? EntityRef() : MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance);
}

AI_SnowShamanDeBuffAttack::AI_SnowShamanDeBuffAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      delay(config()->GetAttackDelay()),
      freezeTime(config()->GetFixedFrameValue(Parameter::freeze_time, 0)) {
    // A negative setting, such as -1, is turned into a freeze that does not run out by itself.
    if (freezeTime < 0) freezeTime = never;
}

void AI_SnowShamanDeBuffAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        Run();
    }
}

void AI_SnowShamanDeBuffAttack::Start() {
    frameCount = 0;
    // The scan may return an enemy that is already frozen, so such a target is turned down here,
    // before any animation starts.
    if (!TargetUnit() || !entity()->IsAttackable() || IsFrozen(parent->GetTarget())) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    attackComplete = false;
    targetRef = parent->GetTarget();
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack});
    status = BTStatus::NODE_RUNNING;
}

void AI_SnowShamanDeBuffAttack::Run() {
    frameCount++;
    const auto victim = FindUnit(targetRef);
    // Losing the victim to death counts as success, whereas a thaw or a rival's freeze goes
    // through BreakOff() and counts as failure.
    if (!victim || victim->HealthComponent.IsDead()) {
        gameFrame.Send(entityRef, InterruptAttackEvent{});
        status = BTStatus::NODE_SUCCESS;
        return;
    }
    if (frameCount == delay) {
        // Another shaman has frozen the target in the meantime.
        if (IsFrozen(targetRef)) return BreakOff();
        Freeze();
    }
    entity()->Face(victim->TransformComponent.position);
    // Also reached on the visit that calls Freeze(). If no effect took hold, the attack therefore
    // breaks off at once; otherwise it ends on the first visit after the thaw. Without
    // attackComplete it would break off during the delay, when the target is not frozen yet.
    if (attackComplete && !IsFrozen(targetRef)) BreakOff();
}

void AI_SnowShamanDeBuffAttack::Freeze() {
    const auto freeze =
        EffectsExtension::CreateShamanFreezingEffect(gameFrame, entityRef, targetRef, freezeTime);
    // The hit does 0 damage and only carries the reference of the effect. If no effect was created
    // there is no hit, but the attack still counts as complete.
    if (freeze)
        gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, targetRef, 0, DamageType::Normal,
                                                        freeze->entity.entityRef);
    gameFrame.Send(entityRef, SnowShamanAttackEvent{targetRef});
    attackComplete = true;
}

void AI_SnowShamanDeBuffAttack::BreakOff() {
    gameFrame.Send(entityRef, InterruptAttackEvent{});
    // Forgets the victim, so that a later Stop() does not act on it again.
    targetRef = {};
    parent->SetTarget({});
    status = BTStatus::NODE_FAILURE;
}

void AI_SnowShamanDeBuffAttack::Stop() {
    parent->SetTarget({});
    // Past this check the target is known to have a freezing effect, which is why the result of
    // GetDamageEffect() can be used below without a null check.
    if (!FindUnit(targetRef) || !IsFrozen(targetRef)) return;
    gameFrame.Send(entityRef, InterruptAttackEvent{});
    const auto effects = gameFrame.GetSystem<DamageEffectsSystem>();
    const auto freeze = effects->GetDamageEffect<ShamanFreezingEffect>(targetRef);
    // If shaman A is stopped while its target is frozen by shaman B, the sources differ and B's
    // effect stays.
    if (freeze->sourceRef == entityRef) effects->RemoveEffect(targetRef, freeze->entity.entityRef);
}

bool AI_SnowShamanDeBuffAttack::IsFrozen(const EntityRef& unit) const {
    return gameFrame.GetSystem<DamageEffectsSystem>()->ContainsDamageEffect(
        unit, EntityTypes::ShamanFreezingEffect);
}

void AI_SnowShamanDeBuffAttack::RestoreVisual() {
    // Sends the event again without applying the effect a second time. Before the freeze there is
    // nothing to show.
    if (status == BTStatus::NODE_RUNNING && attackComplete)
        gameFrame.Send(entityRef, SnowShamanAttackEvent{targetRef});
}

void AI_SnowShamanDeBuffAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, attackComplete, targetRef);
}

AI_SnowShamanDeBuffAttackSequence::AI_SnowShamanDeBuffAttackSequence(GameFrame& gameFrame,
                                                                     const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // No angle is passed, because this sequence's scan leaf takes a distance alone.
    SetChildren({IfLoaded(), LookFor(config()->GetAttackRangeFP()), Make<AI_SnowShamanDeBuffAttack>()});
}

}  // namespace battle
