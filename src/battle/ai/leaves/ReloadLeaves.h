#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// Starts its sequence's reload.
class AI_Reload : public BehaviourTreeNode {
public:
    AI_Reload(GameFrame& gameFrame, const EntityRef& entityRef, int32_t timeout)
        : BehaviourTreeNode(gameFrame, entityRef), timeout(timeout) {}

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    int32_t timeout;
};

// Starts its sequence's reload at the first visit, and again at the first one after Restart().
class AI_ReloadOnce : public BehaviourTreeNode {
public:
    AI_ReloadOnce(GameFrame& gameFrame, const EntityRef& entityRef, int32_t timeout)
        : BehaviourTreeNode(gameFrame, entityRef), timeout(timeout) {}

    void Visit() override;
    void Restart() { was = false; }

protected:
    void State(base::Archive& ar) override;

private:
    int32_t timeout;
    bool was = false;
};

// Starts its sequence's reload at every (punchCount - 1)th visit, because it counts from 1.
class AI_Count : public BehaviourTreeNode {
public:
    AI_Count(GameFrame& gameFrame, const EntityRef& entityRef, int32_t timeout, int32_t punchCount)
        : BehaviourTreeNode(gameFrame, entityRef), punchCount(punchCount), timeout(timeout) {}

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    int32_t punchCount;
    int32_t timeout;
    int32_t count = 1;
};

}  // namespace battle
