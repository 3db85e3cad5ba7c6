#pragma once

#include <memory>

#include "battle/ai/actions/BaseAction.h"
#include "battle/world/Ptr.h"

namespace battle {

// The stack of a unit's actions. The topmost runs; the default action runs while there is no other.
class CharacterActionMachine {
public:
    // Shared, because Simulate() still needs an action that has removed itself from the machine.
    using Action = std::shared_ptr<BaseAction>;

    void Initialize(Action action);

    // Runs one step of the current action.
    void Simulate(GameFrame& frame);
    void PushAction(GameFrame& frame, Action action);
    // Removes all actions, including the default one.
    void Flush(GameFrame& frame);
    void ResetToDefaultAction(GameFrame& frame);
    void SetDefaultAction(GameFrame& frame, Action action);

    Ptr<BaseAction> GetCurrentAction() const { return Current().get(); }
    // The pushed action that belongs to an effect, or null.
    Ptr<BaseAction> GetAction(const EntityRef& effectRef) const;
    void RestoreVisual() const;

    void Write(IWriter& writer) const;
    // Rebuilds behaviour trees from the unit's configuration, which must have been read before.
    void Read(GameFrame& frame, const EntityRef& unit, IReader& reader);

private:
    static constexpr int32_t limit = 100;

    const Action& Current() const;
    void InsertAction(Action action);
    void CutLimit(GameFrame& frame);
    void RemoveUnContinuousActions(GameFrame& frame);
    void RemoveAll(GameFrame& frame);
    void JoinPreviousAction();

    // The pushed actions, from the bottom of the stack to the top.
    FastList<Action> buffer{3};
    Action previousAction;
    Action defaultAction;
};

}  // namespace battle
