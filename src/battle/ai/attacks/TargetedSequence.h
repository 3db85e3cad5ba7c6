#pragma once

#include "battle/ai/leaves/ScanLeaves.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// The common form of an attack: check the reload, find a target, maybe turn to it, attack and reload.
//     SetChildren({IfLoaded(), LookFor(range, angle), Make<AI_TurnToTarget>(), Make<Strike>(),
//     Make<AI_Reload>(20)});
template <class Scan>
class TargetedSequence : public BehaviourTreeSequence {
public:
    bool RequestInterrupt() override { return scan->HasEnemy() && CheckReload(); }

protected:
    TargetedSequence(GameFrame& gameFrame, const EntityRef& entityRef)
        : BehaviourTreeSequence(gameFrame, entityRef) {}

    template <class... Arguments>
    std::unique_ptr<Scan> LookFor(Arguments&&... arguments) {
        auto leaf = Make<Scan>(std::forward<Arguments>(arguments)...);
        scan = leaf.get();
        return leaf;
    }

    Ptr<Scan> scan;
};

}  // namespace battle
