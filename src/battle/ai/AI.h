#pragma once

#include <memory>

#include "battle/ai/BehaviourTreeNode.h"

namespace battle {

// The trees of all units. Each builder lists what a unit does, the most urgent first. A snapshot is read into
// the tree that its builder makes, so the same configuration must always give the same nodes.
namespace AI {

using Tree = std::unique_ptr<BehaviourTreeNode>;

// Heroes, gold carriers and pets.
Tree KnightBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree AxemanBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree RogueBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree HealerBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree ArcherBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree ArbalesterBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree FireMageBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree FrostMageBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GoldHeroBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GoldRunnerBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree SantaBTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree SuccubChanBTree(GameFrame& gameFrame, const EntityRef& entityRef);

// Mobs.
Tree GetMeleeAttackOnMoveTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GetRangeAttackTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GetMeleeGoldRunnerAttackTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GetRetreatedRangeAttackTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GetMeleeAttackOnPlaceTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GetRangeAttackOnPlaceTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GetSmallGolemBt(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GetBarrelBt(GameFrame& gameFrame, const EntityRef& entityRef);
Tree GetFrogWarriorTreeNode(GameFrame& gameFrame, const EntityRef& entityRef);

// What spells and deaths leave behind, and what isn't a fighter.
Tree BurningPuddleTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree FireVortexTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree FrostWallTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree DamageWaveTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree TriggerTree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree Dummy0Tree(GameFrame& gameFrame, const EntityRef& entityRef);
Tree Dummy01Tree(GameFrame& gameFrame, const EntityRef& entityRef);

}  // namespace AI
}  // namespace battle
