#pragma once

#include "battle/stepping/EcsSystems.h"
#include "battle/world/GameEntity.h"
#include "math/serialization/Archive.h"

namespace battle {

// Owns the units' lists of effects: attaches, steps and removes them.
class DamageEffectsSystem : public IEcsSystem,
                            public IEcsSimulateSystem,
                            public IEcsEntityDestroySystem,
                            public IEcsRestoreVisualSystem,
                            public IEcsCompleteGameSystem,
                            public math::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 8); }
    void Inject(Injector& inject) override;

    // Attaches a created effect to a unit and starts it, or frees it when the unit refuses it.
    void AddEffect(const EntityRef& unit, const EntityRef& effectRef);
    // Frees an effect that was never attached.
    static void AbortDamageEffect(GameFrame& frame, const EntityRef& effectRef);

    bool ContainsDamageEffect(const EntityRef& unit, EntityTypes entityType) const;
    // The first effect of that kind on a unit.
    template <class Effect>
    Ptr<Effect> GetDamageEffect(const EntityRef& unit) const;

    // Both take the effect off at the next run.
    void RemoveEffect(const EntityRef& unit, const EntityRef& effectRef);
    void RemoveEffect(const EntityRef& unit, EntityTypes entityType);

    static bool HasImmunity(const DamageEffectComponent& component, EntityTypes entityType);
    static bool IsEffect(const EntityRef& effectRef) { return effectRef.entityType > EntityTypes{99}; }

    void PassSendDamage(const DamageEffectComponent& component, DamageBlock& block);
    void PassReceiveDamage(const DamageEffectComponent& component, DamageBlock& block);
    void PostPassReceiveDamage(const DamageEffectComponent& component, DamageBlock& block);

    void Simulate(GameFrame& frame) override;
    void OnEntityDestroy(const EntityRef& unit) override;
    void CompleteGame() override;
    void RestoreVisual() override;

protected:
    void State(math::Archive& ar) override;

private:
    struct RemoveEffectData {
        EntityRef sourceRef;
        EntityRef effectRef;

        void Write(IWriter& writer) const;
        void Read(IReader& reader);
        friend bool operator==(const RemoveEffectData&, const RemoveEffectData&) = default;
    };

    Ptr<GameFrame> currentFrame;
    FastList<RemoveEffectData> effectToRemove{128};
};

}  // namespace battle
