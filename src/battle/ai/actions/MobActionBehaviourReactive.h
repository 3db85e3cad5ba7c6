#pragma once

#include <memory>

#include "battle/ai/actions/BaseAction.h"
#include "battle/ai/tree/BehaviourTree.h"

namespace battle {

// Runs a unit's behaviour tree. This is the default action of every unit.
class MobActionBehaviourReactive : public BaseAction {
public:
    MobActionBehaviourReactive(const EntityRef& entityRef, std::unique_ptr<BehaviourTree> tree,
                               int32_t priority);

    bool Simulate(GameFrame& frame) override;
    void OnStartRunning(GameFrame&) override { tree->Restore(); }
    void OnStopRunning(GameFrame&) override { tree->Save(); }
    void OnDamageReceive(const DamageBlock& damage) override { tree->OnDamageReceive(damage); }
    void RestoreVisual() override { tree->RestoreVisual(); }

    // The tree is stored after the action's own fields. Reading rebuilds it from the unit's configuration.
    void WriteTree(IWriter& writer) const;
    void ReadTree(GameFrame& frame, IReader& reader);

protected:
    void State(base::Archive& ar) override;

private:
    std::unique_ptr<BehaviourTree> tree;
};

}  // namespace battle
