#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// Runs its children one after the other, until one fails.
class BehaviourTreeSequence : public BehaviourTreeNode {
public:
    BehaviourTreeSequence(GameFrame& gameFrame, const EntityRef& entityRef, List childNodes = {});

    void Visit() override;
    void Stop() override;
    void Reset() override;

protected:
    void State(base::Archive& ar) override;

    // Nodes to put first: IfLoaded() fails during a reload, IfWanted() if RequestInterrupt() returns false.
    std::unique_ptr<BehaviourTreeNode> IfLoaded();
    std::unique_ptr<BehaviourTreeNode> IfWanted();

    // Called when the sequence starts for the first time, or again after Stop().
    virtual void OnStarted() {}

    bool isStarted = false;
    int32_t idx = 0;
    // The child visited last, -1 for none.
    int32_t lastIndex = -1;
};

}  // namespace battle
