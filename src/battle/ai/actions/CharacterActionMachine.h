#pragma once

#include <memory>

#include "battle/ai/actions/BaseAction.h"
#include "battle/world/Ptr.h"

namespace battle {

// The stack of a unit's actions. The topmost runs; the default action runs while there is no other.
class CharacterActionMachine {
public:
    // The machine shares an action with nobody but a call that is running it: it may end inside its own
    // start.
    using Action = std::shared_ptr<BaseAction>;

    void Initialize(Action action);

    // One step of the current action.
    void Simulate(GameFrame& frame);
    void PushAction(GameFrame& frame, Action action);
    // Ends everything. The unit is gone.
    void Flush(GameFrame& frame);
    void ResetToDefaultAction(GameFrame& frame);
    void SetDefaultAction(GameFrame& frame, Action action);

    Ptr<BaseAction> GetCurrentAction() const { return Current().get(); }
    // The pushed action that belongs to an effect.
    Ptr<BaseAction> GetAction(const EntityRef& effectRef) const;
    void RestoreVisual() const;

    void Write(IWriter& writer) const;
    // Builds a behaviour anew from its unit's configuration, which must have been read before.
    void Read(GameFrame& frame, const EntityRef& unit, IReader& reader);

private:
    static constexpr int32_t limit = 100;

    const Action& Current() const;
    void InsertAction(Action action);
    void CutLimit(GameFrame& frame);
    void RemoveUnContinuousActions(GameFrame& frame);
    void RemoveAll(GameFrame& frame);
    void JoinPreviousAction();

    // From the bottom to the top.
    FastList<Action> buffer{3};
    Action previousAction;
    Action defaultAction;
};

}  // namespace battle
