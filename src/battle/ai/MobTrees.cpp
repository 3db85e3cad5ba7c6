/*
 * Builds the behaviour trees of mobs, spell entities, triggers and dummies. FirstOf orders nodes
 * by priority, so a node wins over those below it. MobTree adds the usual walking and resting to a
 * list of attacks, OnlyLeaf wraps a single leaf, and the other trees write their lists out where
 * their nodes or order differ. Some nodes hold the address of another node in the same tree; that
 * other node is made first, and its address is taken before ownership moves into the list.
 */
#include "battle/ai/attacks/AI_AttackOnMoveSequence.h"
#include "battle/ai/attacks/AI_AttackSequence.h"
#include "battle/ai/attacks/AI_AttackSequenceWithTurn.h"
#include "battle/ai/attacks/AI_RangeAttack.h"
#include "battle/ai/attacks/AI_SplashAttackInMotion.h"
#include "battle/ai/bosses/AI_DragonFireAttack.h"
#include "battle/ai/bosses/AI_GenieRangeSplashAttack.h"
#include "battle/ai/bosses/AI_GolemRangeAttack.h"
#include "battle/ai/leaves/AI_Die.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/ai/leaves/JumpLeaves.h"
#include "battle/ai/leaves/MoveLeaves.h"
#include "battle/ai/mobs/AI_AttackGoldRunner.h"
#include "battle/ai/mobs/AI_BeetleFlyAround.h"
#include "battle/ai/mobs/AI_CorpseAttack.h"
#include "battle/ai/mobs/AI_DarkKnightAttack.h"
#include "battle/ai/mobs/AI_FrogMaskAttackSequence.h"
#include "battle/ai/mobs/AI_FrogShamanDeBuffAttack.h"
#include "battle/ai/mobs/AI_GoblinKamikadzeSequence.h"
#include "battle/ai/mobs/AI_GoblinPlaneBombAttack.h"
#include "battle/ai/mobs/AI_GoblinRiderRangeAttack.h"
#include "battle/ai/mobs/AI_GoblinShamanAttack.h"
#include "battle/ai/mobs/AI_JumpAttack.h"
#include "battle/ai/mobs/AI_LavaWyvernRangeAttack.h"
#include "battle/ai/mobs/AI_RollTheBall.h"
#include "battle/ai/mobs/AI_SnowShamanDeBuffAttack.h"
#include "battle/ai/mobs/AI_SuccubusAttack.h"
#include "battle/ai/mobs/AI_SwampSpearManAttack.h"
#include "battle/ai/mobs/AI_SwampSpiderRangeAttack.h"
#include "battle/ai/mobs/AI_SwampSwordManAttack.h"
#include "battle/ai/mobs/AI_portal.h"
#include "battle/ai/mobs/SnowRangeAttacks.h"
#include "battle/ai/spells/AI_FireSphere.h"
#include "battle/ai/spells/AI_SendDamagePerTime.h"
#include "battle/ai/spells/SpellEntity.h"
#include "battle/ai/tree/TreeBuilder.h"

namespace battle::AI {
namespace {

// Most mobs rest until they see an enemy, walk to it, and go on to the end of the level when it is gone.
Tree MobTree(const TreeBuilder& unit, BehaviourTreeNode::List attacks) {
    // idle is made first because AI_MoveToEnemySequence needs its address, which must be taken
    // before idle is moved into the list. The node itself stays in place, so the address remains
    // good.
    auto idle = unit.Make<AI_IdleSequenceOnce>();
    auto moveToEnemy = unit.Make<AI_MoveToEnemySequence>(idle.get());
    auto nodes = std::move(attacks);
    // The attacks keep their places at the top. For GetRangeAttackTree the list becomes: range
    // attack, gold runner attack, walk to the enemy, idle, walk to the end of the level.
    nodes.Add(std::move(moveToEnemy), std::move(idle), unit.Make<AI_MoveToLevelEnd>(true));
    return unit.FirstOf(std::move(nodes));
}

// Even a single leaf is put under a FirstOf root, as in the other trees. The leaf is made without
// arguments.
template <class Leaf>
Tree OnlyLeaf(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<Leaf>()});
}

}  // namespace

Tree GetMeleeAttackOnMoveTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit,
                   {unit.Make<AI_AttackOnMoveSequence>(), unit.Make<AI_AttackGoldRunnerOnMoveSequence>()});
}

Tree GetRangeAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit, {unit.Make<AI_RangeAttackSequence>(true, true, false),
                          unit.Make<AI_AttackGoldRunnerSequence>()});
}

// GoldHero is tested while the tree is built, so the tree keeps its shape if the gold hero comes
// or goes later. A tree rebuilt for a snapshot gets the same shape only if GoldHero is as valid as
// it was before. With a gold hero there are two nodes, the attack on the gold runner and the walk
// to the end of the level, and no idling.
Tree GetMeleeGoldRunnerAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    // Where there is no gold to rob, thieves fight.
    if (!frame.GoldHero.IsValid()) return GetMeleeAttackOnMoveTree(frame, entityRef);
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_AlwaysAttackGoldRunnerSequence>(), unit.Make<AI_MoveToLevelEnd>(true)});
}

// Close to MobTree with on-move attacks, but without AI_MoveToEnemySequence, so no other node
// needs the address of the idle node.
Tree GetRetreatedRangeAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_RetreatedRangeAttack>(), unit.Make<AI_AttackOnMoveSequence>(),
                         unit.Make<AI_AttackGoldRunnerOnMoveSequence>(), unit.Make<AI_IdleSequenceOnce>(),
                         unit.Make<AI_MoveToLevelEnd>(true)});
}

Tree GetMeleeAttackOnPlaceTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit,
                   {unit.Make<AI_AttackSequence>(true, true), unit.Make<AI_AttackGoldRunnerSequence>()});
}

// Small golems share the on-place melee tree, so a change there changes them too.
Tree GetSmallGolemBt(GameFrame& frame, const EntityRef& entityRef) {
    return GetMeleeAttackOnPlaceTree(frame, entityRef);
}

// MobTree isn't used because it would add two walks; this unit shoots or idles.
Tree GetRangeAttackOnPlaceTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_RangeAttackSequence>(false, true, true), unit.Make<AI_IdleSequence>()});
}

// The range attack outranks melee. Below it the list is that of GetMeleeAttackOnPlaceTree.
Tree GetBigGolemBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit, {unit.Make<AI_GolemRangeAttackSequence>(), unit.Make<AI_AttackSequence>(true, true),
                          unit.Make<AI_AttackGoldRunnerSequence>()});
}

Tree GetGoblinRiderRangeAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_GoblinRiderRangeAttackSequence>(), unit.Make<AI_Idle>()});
}

Tree GetGoblinPlaneBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_GoblinPlaneAttackSequence>(), unit.Make<AI_MoveToLevelEnd>(true)});
}

Tree GetGoblinShamanBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    // One constant feeds both the range attack and the walk to the enemy, so the two can't
    // disagree.
    constexpr FP nearest = 7;
    // The shaman doesn't walk to the end of the level until AI_MoveToEnemySequence has seen an enemy.
    auto moveToLevelEnd = unit.Make<AI_MoveToLevelEnd>(false);
    // The address goes to the walk to the enemy, in the place where MobTree passes an idle node.
    // Through it that walk can release moveToLevelEnd, which is made with false and so starts held
    // back.
    const Ptr<AI_MoveToLevelEnd> levelEnd = moveToLevelEnd.get();
    return unit.FirstOf({unit.Make<AI_AttackSequence>(true, false),
                         unit.Make<AI_GoblinShamanRangeAttackSequence>(nearest),
                         unit.Make<AI_MoveToEnemySequence>(levelEnd, nearest), std::move(moveToLevelEnd)});
}

Tree GetSimpleDragonBehaviourTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_DragonAttackSequence>(), unit.Make<AI_Idle>()});
}

Tree GetGenieBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_GenieSplashAttackSequence>(), unit.Make<AI_IdleSequence>()});
}

Tree GetGoblinSuicideBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_GoblinKamikadzeSequence>(), unit.Make<AI_IdleSequence>()});
}

Tree GetSwampSpiderTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_SwampSpiderRangeAttackSequence>(), unit.Make<AI_MoveToLevelEnd>(true)});
}

// The jump attack takes the place that AI_AttackOnMoveSequence has in GetMeleeAttackOnMoveTree;
// the rest is the same.
Tree ScofferTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit,
                   {unit.Make<AI_JumpAttackSequence>(), unit.Make<AI_AttackGoldRunnerOnMoveSequence>()});
}

// No gold runner attack is passed, and MobTree adds none.
Tree GetCorpseTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit, {unit.Make<AI_CorpseAttackSequence>(true, true)});
}

Tree GetPortalTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.InTurn({unit.Make<AI_portal>()})});
}

Tree GetSnowGoblin1Tree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(
        unit, {unit.Make<AI_SplashAttackOnMoveSequence>(), unit.Make<AI_AttackGoldRunnerOnMoveSequence>()});
}

// The flags are those of GetRangeAttackOnPlaceTree, but here a walk to the end of the level stands
// between the attack and idling.
Tree GetSnowGoblin2Tree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_SnowGoblinRangeAttackSequence>(false, true, true),
                         unit.Make<AI_MoveToLevelEndOnce>(), unit.Make<AI_IdleSequence>()});
}

Tree GetSnowWyvernRangeAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit, {unit.Make<AI_SnowWyvernRangeAttackSequence>(true, true, false)});
}

Tree GetSnowShamanTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_SnowShamanDeBuffAttackSequence>(), unit.Make<AI_Idle>()});
}

Tree GetSnowTrollTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    auto idle = unit.Make<AI_IdleSequenceOnce>();
    // The address is copied now because the elements of a braced list are evaluated from left to
    // right. By the time AI_MoveToEnemySequence is made, std::move(idle) has already emptied idle,
    // and idle.get() would give null.
    const Ptr<AI_IdleSequenceOnce> rest = idle.get();
    // Only the throw interrupts the troll's idling, because idling comes before the other attacks.
    return unit.FirstOf({unit.Make<AI_RollTheBallSequence>(), std::move(idle),
                         unit.Make<AI_AttackSequence>(true, true), unit.Make<AI_AttackGoldRunnerSequence>(),
                         unit.Make<AI_MoveToEnemySequence>(rest), unit.Make<AI_MoveToLevelEnd>(true)});
}

Tree GetSnowballTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    // InTurn keeps the order: the snowball moves first, and AI_Die follows when the move has
    // succeeded. Swapped, it would die before it rolled.
    return unit.FirstOf({unit.InTurn({unit.Make<AI_SnowballMove>(), unit.Make<AI_Die>()})});
}

// The on-move attack outranks the range attack, so the wyvern shoots when the first doesn't apply.
Tree LavaWyvernTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit, {unit.Make<AI_AttackOnMoveSequence>(),
                          unit.Make<AI_LavaWyvernRangeAttackSequence>(true, false, false),
                          unit.Make<AI_AttackGoldRunnerSequence>()});
}

Tree GetBarrelBt(GameFrame& frame, const EntityRef& entityRef) { return OnlyLeaf<AI_Idle>(frame, entityRef); }

// AI_JumpSequence stands where other mobs walk: the list has no walk to an enemy or to the end of
// the level.
Tree GetFrogWarriorTreeNode(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_AttackSequenceWithTurn>(),
                         unit.Make<AI_AttackGoldRunnerOnPlaceSequence>(), unit.Make<AI_JumpSequence>(),
                         unit.Make<AI_IdleSequence>()});
}

Tree GetFrogMaskAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_FrogMaskAttackSequence>(), unit.Make<AI_MoveToLevelEnd>(true)});
}

Tree GetFrogShamanAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_FrogShamanDeBuffAttackSequence>(), unit.Make<AI_Idle>()});
}

// Idling stands below the walk, the reverse of MobTree, so the unit rests when the walk doesn't
// apply instead of resting until it sees an enemy.
Tree GetSwampSwordManTreeNode(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_SwampSwordManAttackSequence>(), unit.Make<AI_MoveToLevelEndSequence>(),
                         unit.Make<AI_IdleSequenceOnce>()});
}

// This tree and GetSwampSpearMan1TreeNode differ in the attack node alone, so a change to the walk
// belongs in both. Neither has an idle node.
Tree GetSwampSpearMan0TreeNode(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf(
        {unit.Make<AI_SwampSpearManAttack0Sequence>(), unit.Make<AI_MoveToLevelEndSequence>()});
}

Tree GetSwampSpearMan1TreeNode(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf(
        {unit.Make<AI_SwampSpearManAttack1Sequence>(), unit.Make<AI_MoveToLevelEndSequence>()});
}

// Unlike GetSwampBeetleTreeV1, this beetle goes on to the end of the level when it has nothing to
// fly around.
Tree GetSwampBeetleTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_SwampBeetleFlyAroundSequence>(), unit.Make<AI_MoveToLevelEnd>(true)});
}

// This beetle never idles, and stays where it is when no enemy is left.
Tree GetSwampBeetleTreeV1(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    // The null pointer has the type of an idle node, the kind of argument MobTree passes.
    // AI_MoveToEnemySequence also accepts an AI_MoveToLevelEnd, as in GetGoblinShamanBt, and a
    // bare nullptr wouldn't say which is meant.
    const Ptr<AI_IdleSequenceOnce> noIdle = nullptr;
    return unit.FirstOf(
        {unit.Make<AI_SwampBeetleFlyAroundSequence>(), unit.Make<AI_MoveToEnemySequence>(noIdle)});
}

Tree GetDarkKnightTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_DarkKnightAttackSequence>(), unit.Make<AI_Idle>()});
}

Tree GetSuccubusAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_SuccubusAttackSequence>(), unit.Make<AI_MoveToLevelEnd>(true)});
}

Tree BurningPuddleTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_SendDamagePerTime>(), unit.Make<AI_Idle>()});
}

// Nothing stands beside the leaf, so when it stops there is no idle node to fall back on, unlike
// in BurningPuddleTree.
Tree FireVortexTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_FireVortex>(frame, entityRef);
}

Tree FrostWallTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_FrostWall>(frame, entityRef);
}

Tree DamageWaveTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_DamageWave>(frame, entityRef);
}

Tree FireSphereTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_FireSphere>(frame, entityRef);
}

Tree BossFireSphereTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_BossFireSphere>(frame, entityRef);
}

Tree TriggerTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_TriggerSequence>(frame, entityRef);
}

// The same tree as a barrel's: idling and nothing else.
Tree Dummy0Tree(GameFrame& frame, const EntityRef& entityRef) { return OnlyLeaf<AI_Idle>(frame, entityRef); }

Tree Dummy01Tree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_DummyTree>(frame, entityRef);
}

}  // namespace battle::AI
