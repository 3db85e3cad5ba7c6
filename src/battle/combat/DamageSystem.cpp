/*
 * Carries a hit from its source to the target's health and on to the events that report it. The
 * hit travels as one DamageBlock, which the source's effects change first and the target's effects
 * after them, before its entries are applied one by one. The effect that comes with the hit is
 * then attached or freed. Blocks with healing or real damage wait in damages until
 * SendDamageEventToUI() reports and drops them. Inject() must run first, because the current frame
 * is reached through game.
 */
#include "battle/combat/DamageSystem.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

void DamageSystem::Inject(Injector& inject) { inject(game, damageEffectsSystem); }

void DamageSystem::SendDamage(const EntityRef& source, const EntityRef& targetRef, FP startDamage,
                              DamageType type, const EntityRef& effectRef) {
    DamageBlock damage;
    damage.sourceRef = source;
    damage.targetRef = targetRef;
    damage.AddDamage(Damage(startDamage, type));
    SendDamage(damage, effectRef);
}

void DamageSystem::SendSpecialDamage(const EntityRef& source, const EntityRef& targetRef, FP startDamage,
                                     const EntityRef& effectRef) {
    SendDamage(source, targetRef, startDamage, DamageType::Special, effectRef);
}

void DamageSystem::SendDamage(DamageBlock& damage, const EntityRef& effectRef) {
    GameFrame& frame = *game->CurrentFrame;
    // Copies the lists of effects, because they may change during the hit. A unit that no longer exists has
    // no effects: its slot may belong to another unit by now.
    const auto effectsOf = [&](const EntityRef& unit) {
        return frame.GetConfig(unit) ? frame.GetGameEntity(unit)->DamageEffectComponent
                                     : DamageEffectComponent();
    };
    // Both lists are copied before the first hook runs, so an effect that a hook attaches takes
    // part only from the next hit on.
    const DamageEffectComponent source = effectsOf(damage.sourceRef);
    const DamageEffectComponent target = effectsOf(damage.targetRef);
    damageEffectsSystem->PassSendDamage(source, damage);
    damageEffectsSystem->PassReceiveDamage(target, damage);
    damageEffectsSystem->PostPassReceiveDamage(target, damage);

    // Checked after the hooks, so that it sees the state they leave behind. Healing stops here too
    // and can't reach a dead unit. The caller has already created the effect, so its record must
    // be freed before the return.
    if (!frame.GetConfig(damage.targetRef) ||
        frame.GetGameEntity(damage.targetRef)->HealthComponent.IsDead()) {
        DamageEffectsSystem::AbortDamageEffect(frame, effectRef);
        return;
    }
    OnDamageReceive(damage, effectRef);
}

void DamageSystem::OnDamageReceive(DamageBlock& damage, const EntityRef& effectRef) {
    GameFrame& frame = *game->CurrentFrame;
    HealthComponent& health = frame.GetGameEntity(damage.targetRef)->HealthComponent;
    bool hitDamaged = false;
    bool hitHealed = false;
    for (int32_t i = 0; i < damage.GetDamageCount(); i++) {
        Damage hit = damage.GetDamage(i);
        if (hit.damageType == DamageType::Healing) {
            // Healing is damage with the sign turned: an entry of 30 calls TakeDamage(-30). It
            // ignores invulnerability, and it counts as a heal whatever amount is returned.
            hit.realDamage = health.TakeDamage(-hit.damage);
            hitHealed = true;
        } else {
            // Invulnerability leaves the health untouched and the real damage at 0, so hitDamaged
            // stays false and no HitEvent follows.
            hit.realDamage = damage.invulnerability ? FP::_0 : health.TakeDamage(hit.damage);
            hitDamaged = hitDamaged || hit.realDamage > 0;
        }
        // hit is a copy, so realDamage must be written back before the action and the events read
        // the block.
        damage.ModifyDamage(i, hit);
        // The action hears of each entry separately: a block with two entries calls it twice, the
        // first time before the second entry is applied.
        const auto actions = frame.GetActionMachine(damage.targetRef);
        if (const auto action = actions->GetCurrentAction()) action->OnDamageReceive(damage);
    }
    SendDamageEffect(damage, effectRef);
    HitProcess(damage, hitDamaged, hitHealed);
    frame.Send(DamageSentEvent{damage});
}

void DamageSystem::SendDamageEffect(const DamageBlock& damageBlock, const EntityRef& effectRef) {
    if (!effectRef.IsValid()) return;
    // A target under ShamanFreezingEffect takes no further cold or freezing effect. Other kinds of
    // effect still pass.
    const bool frozen =
        EffectsExtension::IsFreezing(effectRef.entityType) &&
        damageEffectsSystem->ContainsDamageEffect(damageBlock.targetRef, EntityTypes::ShamanFreezingEffect);
    if (frozen || damageBlock.invulnerability) {
        DamageEffectsSystem::AbortDamageEffect(*game->CurrentFrame, effectRef);
    } else {
        damageEffectsSystem->AddEffect(damageBlock.targetRef, effectRef);
    }
}

void DamageSystem::HitProcess(const DamageBlock& damage, bool hitDamaged, bool hitHealed) {
    // A block that only healed is kept for the views, but sends neither HitEvent nor sound.
    if (hitDamaged || hitHealed) damages.Add(damage);
    if (!hitDamaged) return;
    GameFrame& frame = *game->CurrentFrame;
    const HealthComponent& health = frame.GetGameEntity(damage.targetRef)->HealthComponent;
    const bool lastHit = health.healthAmountNext <= 0;
    // With 30 of 120 health left the views get 0.25. A last hit gives exactly 0, even if the
    // health went below it.
    const float left = lastHit ? 0 : health.healthAmountNext.AsFloat() / health.MaxHealthAmount.AsFloat();
    frame.Send(damage.targetRef,
               HitEvent{lastHit, damage.GetDamageType() == DamageType::Special, damage.sourceRef, left});
    frame.Send(damage.sourceRef, DamageSoundEvent{damage});
}

void DamageSystem::SendDamageEventToUI() {
    GameFrame& frame = *game->CurrentFrame;
    // Looks each target up again, so call this while the targets of the recorded hits still hold
    // their slots.
    for (int32_t i = 0; i < damages.Count(); i++) {
        if (frame.GetGameEntity(damages[i].targetRef)->ParametersComponent.HasDamageEvents)
            frame.Send(CharacterDamagedEvent{damages[i]});
    }
    damages.FastClear();
}

}  // namespace battle
