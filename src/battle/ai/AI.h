/*
 * Declares the builders that AiFactory lists in its tables: the first group is found by HeroEnum,
 * the others by AiType. They all have the signature of AiFactory::Builder, a plain function
 * pointer, so changing the parameters of one breaks its table row. A call returns the root node,
 * which the caller owns; AiFactory passes it straight to a new BehaviourTree. Declaring a builder
 * here isn't enough to put it to use: without a row in a table, its kind of unit gets
 * AI_DoNothing.
 */
#pragma once

#include <memory>

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// These functions build the behaviour trees of all units. Each lists what a unit does, the most urgent first.
// Snapshots only contain the nodes' state, so the same configuration must always give the same tree.
namespace AI {

using Tree = std::unique_ptr<BehaviourTreeNode>;

// ---- Heroes, gold carriers and pets.
Tree KnightBTree(GameFrame& frame, const EntityRef& entityRef);
// CreateHeroBehaviourTree looks heroes up by HeroClass(), so a change to the tree of a class
// reaches every hero of that class.
Tree AxemanBTree(GameFrame& frame, const EntityRef& entityRef);
Tree RogueBTree(GameFrame& frame, const EntityRef& entityRef);
Tree HealerBTree(GameFrame& frame, const EntityRef& entityRef);
Tree ArcherBTree(GameFrame& frame, const EntityRef& entityRef);
Tree ArbalesterBTree(GameFrame& frame, const EntityRef& entityRef);
Tree FireMageBTree(GameFrame& frame, const EntityRef& entityRef);
Tree FrostMageBTree(GameFrame& frame, const EntityRef& entityRef);
// Pets and gold staff pass HasHeroTree as well, so their builders stand in the hero table and not
// among the mobs.
Tree GoldHeroBTree(GameFrame& frame, const EntityRef& entityRef);
Tree GoldRunnerBTree(GameFrame& frame, const EntityRef& entityRef);
// Serves two rows of the hero table, Santa and Snowman, so a change affects both.
Tree SantaBTree(GameFrame& frame, const EntityRef& entityRef);
// Found by HeroEnum::SuccubChan. The mob AiType::Succubus has a separate builder,
// GetSuccubusAttackTree.
Tree SuccubChanBTree(GameFrame& frame, const EntityRef& entityRef);

// ---- Mobs.
Tree GetMeleeAttackOnMoveTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetRangeAttackTree(GameFrame& frame, const EntityRef& entityRef);
// The row for AiType::GoldThief. HeroEnum::GoldRunner uses GoldRunnerBTree instead.
Tree GetMeleeGoldRunnerAttackTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetRetreatedRangeAttackTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetMeleeAttackOnPlaceTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetRangeAttackOnPlaceTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSmallGolemBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetBarrelBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetFrogWarriorTreeNode(GameFrame& frame, const EntityRef& entityRef);
Tree GetFrogMaskAttackTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetFrogShamanAttackTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSwampSwordManTreeNode(GameFrame& frame, const EntityRef& entityRef);
Tree GetSwampSpearMan0TreeNode(GameFrame& frame, const EntityRef& entityRef);
// SwampSpearMan0 and SwampSpearMan1 are separate AiType values, 25 and 31, each with its own
// builder.
Tree GetSwampSpearMan1TreeNode(GameFrame& frame, const EntityRef& entityRef);
Tree GetSwampBeetleTree(GameFrame& frame, const EntityRef& entityRef);
// The row for AiType::CirclingBeetle, 291, while AiType::SwampBeetle, 29, uses GetSwampBeetleTree.
Tree GetSwampBeetleTreeV1(GameFrame& frame, const EntityRef& entityRef);
Tree GetDarkKnightTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSuccubusAttackTree(GameFrame& frame, const EntityRef& entityRef);

Tree GetBigGolemBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetGoblinRiderRangeAttackTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetGoblinPlaneBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetGoblinShamanBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetSimpleDragonBehaviourTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetGenieBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetGoblinSuicideBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetSwampSpiderTree(GameFrame& frame, const EntityRef& entityRef);
Tree ScofferTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetCorpseTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetPortalTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSnowGoblin1Tree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSnowGoblin2Tree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSnowWyvernRangeAttackTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSnowShamanTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSnowTrollTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetSnowballTree(GameFrame& frame, const EntityRef& entityRef);
Tree LavaWyvernTree(GameFrame& frame, const EntityRef& entityRef);

// ---- Bosses.
Tree GetBossGolemBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetRedDragonTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetGreenDragonTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetBlueDragonTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetGenieBossBt(GameFrame& frame, const EntityRef& entityRef);
Tree GetKelgonBossTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetOgreBoss1Bt(GameFrame& frame, const EntityRef& entityRef);
// AiType numbers the ogre bosses 1 and 3; it has no OgreBoss2.
Tree GetOgreBoss3Bt(GameFrame& frame, const EntityRef& entityRef);
Tree GetSwampMonsterTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetYetiTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetRavagerTree(GameFrame& frame, const EntityRef& entityRef);
Tree GetLavaGolemBossTree(GameFrame& frame, const EntityRef& entityRef);

// ---- Spells, puddles, triggers and dummies.
Tree BurningPuddleTree(GameFrame& frame, const EntityRef& entityRef);
// The units of this group have AiType values too, so CreateMobBehaviourTree builds them in the
// same way as mobs.
Tree FireVortexTree(GameFrame& frame, const EntityRef& entityRef);
Tree FrostWallTree(GameFrame& frame, const EntityRef& entityRef);
Tree DamageWaveTree(GameFrame& frame, const EntityRef& entityRef);
Tree FireSphereTree(GameFrame& frame, const EntityRef& entityRef);
Tree BossFireSphereTree(GameFrame& frame, const EntityRef& entityRef);
Tree TriggerTree(GameFrame& frame, const EntityRef& entityRef);
// The row for AiType::Idle, 1000; the next builder is for AiType::Dummy, 1001.
Tree Dummy0Tree(GameFrame& frame, const EntityRef& entityRef);
Tree Dummy01Tree(GameFrame& frame, const EntityRef& entityRef);

}  // namespace AI
}  // namespace battle
