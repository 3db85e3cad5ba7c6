#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// Runs the first child that doesn't fail. An earlier child may interrupt the running one.
class BehaviourTreeRequestSelector : public BehaviourTreeNode {
public:
    BehaviourTreeRequestSelector(GameFrame& gameFrame, const EntityRef& entityRef, List childNodes);

    void Visit() override;
    void Stop() override;
    void Reset() override;

protected:
    void State(base::Archive& ar) override;

    int32_t idx = 0;

private:
    void LetEarlierChildInterrupt();
};

}  // namespace battle
