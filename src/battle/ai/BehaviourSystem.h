#pragma once

#include <string_view>

#include "battle/ai/actions/CharacterActionMachine.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

// Lets every unit act, one after the other, and takes the actions that effects and rules push onto them.
class BehaviourSystem : public IEcsSystem, public IEcsSimulateSystem, public IEcsRestoreVisualSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 9); }
    void Inject(Injector& inject) override;

    void Simulate(GameFrame& frame) override;
    void RestoreVisual() override;

    // True also for a unit without actions.
    bool IsCurrentAction(const EntityRef& unit, std::string_view actionName) const;
    bool IsHasAction(const EntityRef& unit) const;
    void ResetToDefaultAction(const EntityRef& unit);
    void PushAction(const EntityRef& unit, CharacterActionMachine::Action action);
    // The action that belongs to an effect.
    Ptr<BaseAction> GetAction(const EntityRef& unit, const EntityRef& effectRef) const;

    // The unit's health is gone. It dies once, or when it lands if it is being knocked back.
    void OnDeath(const EntityRef& unit);
    void PushDeathAction(const EntityRef& unit);

private:
    Ptr<GameFrame> gameFrame;
};

}  // namespace battle
