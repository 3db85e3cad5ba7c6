#pragma once

#include "base/serialization/Archive.h"
#include "battle/movement/Projectiles.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

class DamageSystem;

// A shot on its way, and the effect that its target gets with the hit.
struct ProjectileInfo {
    EntityRef projectileRef;
    EntityRef damageEffect;

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }
};

template <class Ar>
void Fields(Ar& ar, ProjectileInfo& info) {
    ar(info.projectileRef, info.damageEffect);
    const EntityTypes type = info.projectileRef.entityType;
    ar.Require(type == EntityTypes::HomingProjectile || type == EntityTypes::PositionalProjectile,
               "A shot refers to no projectile");
}

// Moves the projectiles, and deals their damage when they arrive.
class ProjectileSystem : public IEcsSystem,
                         public IEcsSimulateSystem,
                         public IEcsDeactivateSystem,
                         public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 12); }
    void Inject(Injector& inject) override;

    // Launches a projectile that GameFrame has created. It moves in this step already, because units act
    // before this system.
    void Shoot(const EntityRef& projectileRef, const EntityRef& damageEffect = {});

    void Simulate(GameFrame& frame) override;
    void Deactivate() override;

    // These two compute one step of a projectile.
    static void SimulateHomingProjectile(HomingProjectile& projectile);
    static void SimulatePositionalProjectile(PositionalProjectile& projectile);

protected:
    void State(base::Archive& ar) override;

private:
    void Hit(GameFrame& frame, const HomingProjectile& projectile, const EntityRef& effect);
    void Hit(GameFrame& frame, const PositionalProjectile& projectile, const EntityRef& effect);

    Ptr<DamageSystem> damageSystem;
    // In the order of their launch.
    FastList<ProjectileInfo> projectiles{32};
};

}  // namespace battle
