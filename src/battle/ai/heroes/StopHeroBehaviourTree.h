#pragma once

#include "battle/ai/tree/BehaviourTree.h"

namespace battle::AI {

// Holds a hero still.
std::unique_ptr<BehaviourTree> StopHeroBehaviourTree(GameFrame& frame, const EntityRef& entityRef);

}  // namespace battle::AI
