/*
 * Counts visits from 0 up to the length given at construction; the count is all that this node
 * adds to the stored state of its base class.
 */
#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// Charges a fireball while facing the target.
class AI_GenieSplashCast : public BehaviourTreeNode {
public:
    AI_GenieSplashCast(GameFrame& gameFrame, const EntityRef& entityRef, int32_t time)
        : BehaviourTreeNode(gameFrame, entityRef), time(time) {}

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();

    int32_t time;
    int32_t currentTime = 0;
};

}  // namespace battle
