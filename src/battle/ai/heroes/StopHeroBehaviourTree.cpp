/*
 * Builds a tree whose selector has a single child, the loop that holds the unit still, so no other
 * behaviour competes with it.
 */
#include "battle/ai/heroes/StopHeroBehaviourTree.h"

#include "battle/ai/heroes/HeroMoveLeaves.h"
#include "battle/ai/tree/BehaviourTreeRequestSelector.h"

namespace battle::AI {

std::unique_ptr<BehaviourTree> StopHeroBehaviourTree(GameFrame& frame, const EntityRef& entityRef) {
    return std::make_unique<BehaviourTree>(std::make_unique<BehaviourTreeRequestSelector>(
        frame, entityRef, BehaviourTreeNode::List(std::make_unique<AI_StopHeroLoop>(frame, entityRef))));
}

}  // namespace battle::AI
