#include "battle/ai/AiFactory.h"

#include "battle/ai/BasicLeaves.h"
#include "battle/ai/BehaviourTreeRequestSelector.h"

namespace battle::AiFactory {

std::unique_ptr<BehaviourTree> CreateAi(GameFrame& frame, const EntityRef& entityRef, const EntityConfig&) {
    return std::make_unique<BehaviourTree>(std::make_unique<AI_DoNothing>(frame, entityRef));
}

std::unique_ptr<BehaviourTree> CreateStoppedAi(GameFrame& frame, const EntityRef& entityRef) {
    return std::make_unique<BehaviourTree>(std::make_unique<BehaviourTreeRequestSelector>(
        frame, entityRef, BehaviourTreeNode::List(std::make_unique<AI_StopHeroLoop>(frame, entityRef))));
}

}  // namespace battle::AiFactory
