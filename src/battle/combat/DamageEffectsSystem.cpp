/*
 * Manages the effects attached to units, from admission through simulation to removal. AddEffect()
 * either starts an effect and puts it in the unit's ordered list, or deactivates it. Simulate()
 * runs the listed effects once per step and queues those that have finished, while RemoveEffect()
 * queues others; the queue is emptied after all units have had their turn. The damage passes hand
 * a damage block to each of a unit's effects in list order. OnEntityDestroy() and CompleteGame()
 * end effects at once instead of waiting for the next step.
 */
#include "battle/combat/DamageEffectsSystem.h"

#include "battle/combat/EffectsExtension.h"

namespace battle {
namespace {

auto Is(EntityTypes type) {
    return [type](const EntityRef& effect) { return effect.entityType == type; };
}

auto Is(const EntityRef& ref) {
    return [ref](const EntityRef& effect) { return effect == ref; };
}

// Returns the header of an effect, or null if the effect has ended, even if its record was reused.
Ptr<Entity> FindEffect(GameFrame& frame, const EntityRef& effectRef) {
    const auto entity = effectRef.IsValid() ? frame.GetEntity(effectRef) : nullptr;
    // An index alone doesn't identify an effect, since its record can be reused. Comparing the
    // whole reference rejects an old reference to a record that now holds another effect.
    return entity && entity->Active && entity->entityRef == effectRef ? entity : nullptr;
}

// The unit that an effect acts on, or null if effects of this kind don't store it.
const EntityRef* TargetOf(Entities& entities, const EntityRef& effectRef) {
    const EntityRef* target = nullptr;
    entities.ForEachPool([&](auto& pool) {
        // Only pools whose records have a targetRef compile the branch below; for the other kinds
        // the result stays null.
        if constexpr (requires { pool(0).targetRef; }) {
            if (pool.kind == effectRef.entityType) target = &pool(effectRef.index).targetRef;
        }
    });
    return target;
}

}  // namespace

void DamageEffectsSystem::Inject(Injector& inject) { inject(currentFrame); }

DamageEffectComponent& DamageEffectsSystem::ComponentOf(const EntityRef& unit) const {
    return currentFrame->GetGameEntity(unit)->DamageEffectComponent;
}

void DamageEffectsSystem::AddEffect(const EntityRef& unit, const EntityRef& effectRef) {
    AddEffect(ComponentOf(unit), effectRef);
}

void DamageEffectsSystem::AddEffect(DamageEffectComponent& component, const EntityRef& effectRef) {
    if (!effectRef.IsValid() || !IsEffect(effectRef)) return;
    GameFrame& frame = *currentFrame;
    const bool repeated = component.activeEffects.Contains(Is(effectRef.entityType));
    // The order matters: TryAddOrderedDamageEffect() changes the list, so it runs only after the
    // tests for immunity and repetition have passed.
    if (!HasImmunity(component, effectRef.entityType) && !repeated &&
        TryAddOrderedDamageEffect(component, effectRef)) {
        EffectsExtension::StartEffect(frame, effectRef);
        return;
    }
    // The caller has already created the effect, so a refused one must be deactivated.
    AbortDamageEffect(frame, effectRef);
    // This refreshes the refused effect, not the active one, so repeating an effect never prolongs it.
    if (repeated) EffectsExtension::Refresh(frame, effectRef);
}

bool DamageEffectsSystem::TryAddOrderedDamageEffect(DamageEffectComponent& component,
                                                    const EntityRef& effectRef) {
    auto& effects = component.activeEffects;
    // A full list refuses the effect, and AddEffect() then deactivates it.
    if (effects.Count >= effects.MaxSize) return false;
    const PriorityAttribute priority = EffectsExtension::GetPriority(effectRef.entityType);
    // Among effects of equal priority, the newest comes first.
    const int32_t next = effects.IndexOf([&](const EntityRef& effect) {
        return EffectsExtension::GetPriority(effect.entityType) >= priority;
    });
    // Given priorities 1, 3 and 5, none of them the default, a new 3 goes to index 1, before the
    // old 3, and a new 6 goes to the end. An effect with the default priority goes to the end
    // regardless of the others.
    const bool last = next < 0 || priority == PriorityAttribute();
    effects.Insert(last ? effects.Count : next, effectRef);
    return true;
}

void DamageEffectsSystem::AbortDamageEffect(GameFrame& frame, const EntityRef& effectRef) {
    // Only clears the flag. Effects that have been started also need StopEffect().
    if (const auto effect = FindEffect(frame, effectRef)) effect->Active = false;
}

bool DamageEffectsSystem::ContainsDamageEffect(const EntityRef& unit, EntityTypes entityType) const {
    return ContainsDamageEffect(ComponentOf(unit), Is(entityType));
}

void DamageEffectsSystem::RemoveEffect(const EntityRef& unit, const EntityRef& effectRef) {
    const RemoveEffectData data{unit, effectRef};
    // Only queues the effect, which stays in the list and keeps acting until the queue is emptied.
    // An effect that the unit doesn't have is ignored.
    if (ContainsDamageEffect(ComponentOf(unit), Is(effectRef)) && !effectToRemove.Contains(data))
        effectToRemove.Add(data);
}

void DamageEffectsSystem::RemoveEffect(const EntityRef& unit, EntityTypes entityType) {
    const auto& effects = ComponentOf(unit).activeEffects;
    const int32_t index = effects.IndexOf(Is(entityType));
    // Finding one is enough, because AddEffect() refuses a second effect of the same type.
    if (index >= 0) effectToRemove.Add({unit, effects.Get(index)});
}

bool DamageEffectsSystem::HasImmunity(const DamageEffectComponent& component, EntityTypes entityType) {
    // The component stores immunities as the numbers of entity types. One applies to its own type,
    // and the two helpers can extend it to further freezing or stun effects.
    return component.immunity.Contains([&](int32_t number) {
        const EntityTypes immunity{number};
        return immunity == entityType || EffectsExtension::IsFreezingImmunity(immunity, entityType) ||
               EffectsExtension::IsStunImmunity(immunity, entityType);
    });
}

void DamageEffectsSystem::PassSendDamage(const DamageEffectComponent& component, DamageBlock& block) {
    for (int32_t i = 0; i < component.activeEffects.Count; i++)
        EffectsExtension::PassSendDamage(*currentFrame, component.activeEffects.Get(i), block);
}

void DamageEffectsSystem::PassReceiveDamage(const DamageEffectComponent& component, DamageBlock& block) {
    for (int32_t i = 0; i < component.activeEffects.Count; i++)
        EffectsExtension::PassReceiveDamage(*currentFrame, component.activeEffects.Get(i), block);
}

void DamageEffectsSystem::PostPassReceiveDamage(const DamageEffectComponent& component, DamageBlock& block) {
    for (int32_t i = 0; i < component.activeEffects.Count; i++)
        EffectsExtension::PostPassReceiveDamage(*currentFrame, component.activeEffects.Get(i), block);
}

void DamageEffectsSystem::Simulate(GameFrame& frame) {
    for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++) {
        const EntityRef unit = frame.CurrentEntities[i];
        // A copy, because an effect may attach others. Those first run in the next step.
        const auto effects = ComponentOf(unit).activeEffects;
        for (int32_t j = 0; j < effects.Count; j++) {
            const EntityRef effect = effects.Get(j);
            // Removal waits until all units are done, so an effect that finishes here is still
            // listed while later units are simulated.
            if (EffectsExtension::Simulate(frame, effect)) effectToRemove.Add({unit, effect});
        }
    }
    RemoveQueuedEffects();
}

void DamageEffectsSystem::RemoveQueuedEffects() {
    for (int32_t i = 0; i < effectToRemove.Count(); i++) RemoveNow(effectToRemove[i]);
    effectToRemove.FastClear();
}

void DamageEffectsSystem::RemoveNow(const RemoveEffectData& data) {
    // Null when the effect was queued twice, or when its unit is gone and the record was reused.
    const auto effect = FindEffect(*currentFrame, data.effectRef);
    if (effect) EffectsExtension::StopEffect(*currentFrame, data.effectRef);
    // Runs even if the effect is gone, so that no stale entry stays in the list. It compares the
    // whole reference, so a newer effect in the same record is kept.
    ComponentOf(data.sourceRef).activeEffects.Remove(Is(data.effectRef));
    if (effect) effect->Active = false;
}

// Ends the unit's effects directly. Entries for them that are still queued find no active effect
// later, so RemoveNow() doesn't stop them again.
void DamageEffectsSystem::OnEntityDestroy(const EntityRef& unit) {
    auto& effects = ComponentOf(unit).activeEffects;
    for (int32_t i = effects.Count - 1; i >= 0; i--) {
        EffectsExtension::StopEffect(*currentFrame, effects.Get(i));
        AbortDamageEffect(*currentFrame, effects.Get(i));
    }
    effects.Clear();
}

void DamageEffectsSystem::CompleteGame() {
    RemoveQueuedEffects();
    const FastList<EntityRef>& units = currentFrame->CurrentEntities;
    for (int32_t i = 0; i < units.Count(); i++) {
        // A copy, because RemoveNow() shortens the unit's own list. Without it, removing A from A,
        // B, C would move B to index 0, and the loop would go on with C.
        const auto effects = ComponentOf(units[i]).activeEffects;
        for (int32_t j = 0; j < effects.Count; j++) RemoveNow({units[i], effects.Get(j)});
    }
}

void DamageEffectsSystem::RestoreVisual() {
    const FastList<EntityRef>& units = currentFrame->CurrentEntities;
    for (int32_t i = 0; i < units.Count(); i++) {
        const auto effects = ComponentOf(units[i]).activeEffects;
        for (int32_t j = 0; j < effects.Count; j++)
            EffectsExtension::RestoreEffect(*currentFrame, effects.Get(j));
    }
}

void DamageEffectsSystem::State(base::Archive& ar) {
    // Only the removal queue belongs to this system; the lists of effects are part of the units.
    ar(effectToRemove);
    if (!ar.Reading()) return;
    for (const RemoveEffectData& data : effectToRemove) {
        // RemoveNow() looks up the source as a unit, so any other kind of entity must be rejected
        // here.
        ar.Require(data.sourceRef.entityType == EntityTypes::GameEntity && IsEffect(data.effectRef),
                   "An entry of the removal queue is no effect of a unit");
    }
    // The units and effects are read before the systems, so they can be checked here.
    for (auto unit = currentFrame->Entities.Entity.Iterator(); unit.NextActive();) {
        const auto& effects = unit.Current->DamageEffectComponent.activeEffects;
        for (int32_t i = 0; i < effects.Count; i++) {
            // This check must precede TargetOf(), which uses the effect's index to access its
            // pool.
            ar.Require(IsEffect(effects.Get(i)) && FindEffect(*currentFrame, effects.Get(i)),
                       "A unit has an effect that doesn't exist");
            const EntityRef* target = TargetOf(currentFrame->Entities, effects.Get(i));
            // A null target means that this kind of effect stores none, which is valid.
            ar.Require(!target || currentFrame->GetConfig(*target), "The target of an effect doesn't exist");
        }
    }
}

}  // namespace battle
