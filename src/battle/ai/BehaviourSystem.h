#pragma once

#include <string_view>

#include "battle/ai/actions/CharacterActionMachine.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

// The system that runs the actions of all units. Effects and rules push new actions through it.
class BehaviourSystem : public IEcsSystem, public IEcsSimulateSystem, public IEcsRestoreVisualSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 9); }
    void Inject(Injector& inject) override;

    void Simulate(GameFrame& frame) override;
    void RestoreVisual() override;

    // Whether the unit is running this action. Also true if the unit no longer exists.
    bool IsCurrentAction(const EntityRef& unit, std::string_view actionName) const;
    bool IsHasAction(const EntityRef& unit) const;
    void ResetToDefaultAction(const EntityRef& unit);
    void PushAction(const EntityRef& unit, CharacterActionMachine::Action action);
    // The action that an effect has pushed, or null.
    Ptr<BaseAction> GetAction(const EntityRef& unit, const EntityRef& effectRef) const;

    // Lets a unit die: now, or when it lands if it is being knocked back.
    void OnDeath(const EntityRef& unit);
    void PushDeathAction(const EntityRef& unit);

private:
    Ptr<GameFrame> gameFrame;
};

}  // namespace battle
