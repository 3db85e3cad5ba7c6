#pragma once

#include "base/FunctionRef.h"
#include "battle/ai/death/BaseDeathAction.h"
#include "battle/world/AgentController.h"

namespace battle {

// An explosion that hurts every unit near it, friends too.
class SuicideDeathAction : public BaseDeathAction {
public:
    explicit SuicideDeathAction(const EntityRef& entityRef)
        : SuicideDeathAction(RegisteredType::SuicideDeathAction, entityRef) {}

    void OnStartRunning(GameFrame& frame) override;
    bool Simulate(GameFrame& frame) override;

protected:
    SuicideDeathAction(RegisteredType type, const EntityRef& entityRef)
        : BaseDeathAction(type, "SuicideDeath", entityRef) {}

    virtual void ApplyDamage(GameFrame& frame);

    using CreateEffect = base::FunctionRef<EntityRef(const EntityRef& target)>;
    // Damages friends, enemies or all units near the explosion. createEffect may return an effect for each.
    void Hit(GameFrame& frame, AllegianceType allegianceType, CreateEffect createEffect);

    void State(base::Archive& ar) override;

    FP explosionRadius;
    FP damage;
    bool explosion = false;
    bool hideVisual = false;

private:
    bool Reaches(GameFrame& frame, const EntityRef& target) const;
};

}  // namespace battle
