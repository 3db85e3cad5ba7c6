#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/world/GameFrame.h"

namespace battle {

// An effect that is queued for removal from a unit.
struct RemoveEffectData {
    EntityRef sourceRef;  // the unit that has the effect
    EntityRef effectRef;

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const RemoveEffectData&, const RemoveEffectData&) = default;
};

template <class Ar>
void Fields(Ar& ar, RemoveEffectData& data) {
    ar(data.sourceRef, data.effectRef);
}

// Owns the units' lists of effects: attaches, steps and removes them.
class DamageEffectsSystem : public IEcsSystem,
                            public IEcsSimulateSystem,
                            public IEcsEntityDestroySystem,
                            public IEcsEntityCleanUpSystem,
                            public IEcsRestoreVisualSystem,
                            public IEcsCompleteGameSystem,
                            public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 8); }
    void Inject(Injector& inject) override;

    // Attaches a new effect to a unit and starts it. Frees the effect instead if the unit is immune, has
    // twelve effects, or has one of the same kind, which isn't prolonged.
    void AddEffect(const EntityRef& unit, const EntityRef& effectRef);
    // Takes the result of a function like CreateStunEffect(). Does nothing if that is null.
    template <class Effect>
    void AddEffect(const EntityRef& unit, Ptr<Effect> effect) {
        if (effect) AddEffect(unit, effect->entity.entityRef);
    }
    void AddEffect(DamageEffectComponent& component, const EntityRef& effectRef);
    // Frees an effect that was never attached.
    static void AbortDamageEffect(GameFrame& frame, const EntityRef& effectRef);

    bool ContainsDamageEffect(const EntityRef& unit, EntityTypes entityType) const;
    template <class Condition>
    static bool ContainsDamageEffect(const DamageEffectComponent& component, Condition condition) {
        return component.activeEffects.Contains(condition);
    }
    // The unit's effect of this type, or null.
    template <class Effect>
    Ptr<Effect> GetDamageEffect(const EntityRef& unit) const;

    // These two queue the effect for removal at the next run of the system.
    void RemoveEffect(const EntityRef& unit, const EntityRef& effectRef);
    void RemoveEffect(const EntityRef& unit, EntityTypes entityType);

    static bool HasImmunity(const DamageEffectComponent& component, EntityTypes entityType);
    // A unit's immunity is fixed when it is created, so these two do nothing.
    void AddImmunity(const EntityRef&, EntityTypes) {}
    void RemoveImmunity(const EntityRef&, EntityTypes) {}
    static bool IsEffect(const EntityRef& effectRef) {
        return effectRef.entityType >= EntityTypes::ArmorTalentEffect;
    }

    // These three let a unit's effects change a hit. Pass a copy of the component, because an effect may
    // attach or remove others.
    void PassSendDamage(const DamageEffectComponent& component, DamageBlock& block);
    void PassReceiveDamage(const DamageEffectComponent& component, DamageBlock& block);
    void PostPassReceiveDamage(const DamageEffectComponent& component, DamageBlock& block);

    void Simulate(GameFrame& frame) override;
    void OnEntityDestroy(const EntityRef& unit) override;
    // Frees effects that a late hit has attached to the dead unit.
    void OnEntityCleanUp(const EntityRef& unit) override { OnEntityDestroy(unit); }
    void CompleteGame() override;
    void RestoreVisual() override;

protected:
    void State(base::Archive& ar) override;

private:
    DamageEffectComponent& ComponentOf(const EntityRef& unit) const;
    // Returns false when the unit has no room for another effect.
    static bool TryAddOrderedDamageEffect(DamageEffectComponent& component, const EntityRef& effectRef);
    void RemoveQueuedEffects();
    void RemoveNow(const RemoveEffectData& data);

    Ptr<GameFrame> currentFrame;
    FastList<RemoveEffectData> effectToRemove{128};
};

template <class Effect>
Ptr<Effect> DamageEffectsSystem::GetDamageEffect(const EntityRef& unit) const {
    auto& pool = currentFrame->PoolOf<Effect>();
    const auto& effects = ComponentOf(unit).activeEffects;
    const int32_t index =
        effects.IndexOf([&](const EntityRef& effect) { return effect.entityType == pool.kind; });
    return index < 0 ? nullptr : &pool(effects.Get(index).index);
}

}  // namespace battle
