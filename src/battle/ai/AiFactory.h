#pragma once

#include <memory>

#include "battle/ai/BehaviourTree.h"

namespace battle {

class EntityConfig;

// The one place where a unit gets its behaviour. The choice depends on its configuration alone, so that a
// restored unit gets the same one.
namespace AiFactory {

using Builder = std::unique_ptr<BehaviourTreeNode> (*)(GameFrame& frame, const EntityRef& entityRef);

std::unique_ptr<BehaviourTree> CreateAi(GameFrame& frame, const EntityRef& entityRef,
                                        const EntityConfig& config);
// The tree that holds a hero still.
std::unique_ptr<BehaviourTree> CreateStoppedAi(GameFrame& frame, const EntityRef& entityRef);

}  // namespace AiFactory
}  // namespace battle
