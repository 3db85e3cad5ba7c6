#pragma once

#include <memory>

#include "battle/ai/BehaviourTreeNode.h"

namespace battle {

// The trees of all units. Each builder lists what a unit does, the most urgent first.
namespace AI {

using Tree = std::unique_ptr<BehaviourTreeNode>;

// Heroes, gold carriers and pets.
Tree KnightBTree(GameFrame& gameFrame, const EntityRef& entityRef);

// Common mobs.
Tree GetMeleeAttackOnMoveTree(GameFrame& gameFrame, const EntityRef& entityRef);

}  // namespace AI
}  // namespace battle
