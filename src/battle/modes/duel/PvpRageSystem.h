#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/Ptr.h"

namespace battle {

class DamageEffectsSystem;

// Makes every unit of a long duel hit harder and harder.
class PvpRageSystem : public IEcsSystem, public IEcsSimulateSystem, public base::SerializableState {
public:
    explicit PvpRageSystem(int32_t timeToRage) : timeToRage(timeToRage) {}

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 11); }
    void Inject(Injector& inject) override;
    void Simulate(GameFrame& frame) override;
    bool IsRaging() const { return rage; }

protected:
    void State(base::Archive& ar) override { ar(timeToRage, rage); }

private:
    void EnableRage(GameFrame& frame);

    Ptr<DamageEffectsSystem> damageEffectsSystem;
    // The steps that are left until the rage begins.
    int32_t timeToRage;
    bool rage = false;
};

}  // namespace battle
