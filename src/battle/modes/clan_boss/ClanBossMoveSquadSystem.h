#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/world/GameFrame.h"

namespace battle {

class BehaviourSystem;
class DamageEffectsSystem;

// Lets the squad march up to the clan boss, as long as one of its members can act.
class ClanBossMoveSquadSystem : public IEcsSystem, public IEcsSimulateSystem, public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 5); }
    void Inject(Injector& inject) override;

    void Simulate(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override { ar(bossRef); }

private:
    void FindBoss(GameFrame& frame);
    bool ReachesBoss(GameFrame& frame) const;
    // Whether every hero is stunned, frozen or being pushed.
    bool SquadInControl(const FastList<EntityRef>& heroes) const;

    Ptr<BehaviourSystem> behaviourSystem;
    Ptr<DamageEffectsSystem> damageEffectsSystem;
    // Set by FindBoss(), and not cleared when the boss dies.
    EntityRef bossRef;
};

}  // namespace battle
