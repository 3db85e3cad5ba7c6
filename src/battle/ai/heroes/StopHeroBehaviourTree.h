#pragma once

#include "battle/ai/tree/BehaviourTree.h"

namespace battle::AI {

// Returns a tree that holds a hero still.
std::unique_ptr<BehaviourTree> StopHeroBehaviourTree(GameFrame& frame, const EntityRef& entityRef);

}  // namespace battle::AI
