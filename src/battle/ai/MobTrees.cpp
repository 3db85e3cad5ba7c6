#include "battle/ai/attacks/AI_AttackOnMoveSequence.h"
#include "battle/ai/attacks/AI_AttackSequence.h"
#include "battle/ai/attacks/AI_AttackSequenceWithTurn.h"
#include "battle/ai/attacks/AI_RangeAttack.h"
#include "battle/ai/bosses/AI_GolemRangeAttack.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/ai/leaves/JumpLeaves.h"
#include "battle/ai/leaves/MoveLeaves.h"
#include "battle/ai/mobs/AI_AttackGoldRunner.h"
#include "battle/ai/mobs/AI_GoblinShamanAttack.h"
#include "battle/ai/mobs/AI_LavaWyvernRangeAttack.h"
#include "battle/ai/spells/AI_SendDamagePerTime.h"
#include "battle/ai/spells/SpellEntity.h"
#include "battle/ai/tree/TreeBuilder.h"

namespace battle::AI {
namespace {

// Most mobs rest until they see an enemy, walk to it, and go on to the end of the level when it is gone.
Tree MobTree(const TreeBuilder& unit, BehaviourTreeNode::List attacks) {
    auto idle = unit.Make<AI_IdleSequenceOnce>();
    auto moveToEnemy = unit.Make<AI_MoveToEnemySequence>(idle.get());
    auto nodes = std::move(attacks);
    nodes.Add(std::move(moveToEnemy), std::move(idle), unit.Make<AI_MoveToLevelEnd>(true));
    return unit.FirstOf(std::move(nodes));
}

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

Tree GetMeleeGoldRunnerAttackTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_AlwaysAttackGoldRunnerSequence>(), unit.Make<AI_MoveToLevelEnd>(true)});
}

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

Tree GetSmallGolemBt(GameFrame& frame, const EntityRef& entityRef) {
    return GetMeleeAttackOnPlaceTree(frame, entityRef);
}

Tree GetRangeAttackOnPlaceTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_RangeAttackSequence>(false, true, true), unit.Make<AI_IdleSequence>()});
}

Tree GetBigGolemBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit, {unit.Make<AI_GolemRangeAttackSequence>(), unit.Make<AI_AttackSequence>(true, true),
                          unit.Make<AI_AttackGoldRunnerSequence>()});
}

Tree GetGoblinShamanBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    constexpr FP nearest = 7;
    // Goes on to the end of the level once it has seen an enemy.
    auto moveToLevelEnd = unit.Make<AI_MoveToLevelEnd>(false);
    const Ptr<AI_MoveToLevelEnd> levelEnd = moveToLevelEnd.get();
    return unit.FirstOf({unit.Make<AI_AttackSequence>(true, false),
                         unit.Make<AI_GoblinShamanRangeAttackSequence>(nearest),
                         unit.Make<AI_MoveToEnemySequence>(levelEnd, nearest), std::move(moveToLevelEnd)});
}

Tree LavaWyvernTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return MobTree(unit, {unit.Make<AI_AttackOnMoveSequence>(),
                          unit.Make<AI_LavaWyvernRangeAttackSequence>(true, false, false),
                          unit.Make<AI_AttackGoldRunnerSequence>()});
}

Tree GetBarrelBt(GameFrame& frame, const EntityRef& entityRef) { return OnlyLeaf<AI_Idle>(frame, entityRef); }

Tree GetFrogWarriorTreeNode(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_AttackSequenceWithTurn>(),
                         unit.Make<AI_AttackGoldRunnerOnPlaceSequence>(), unit.Make<AI_JumpSequence>(),
                         unit.Make<AI_IdleSequence>()});
}

Tree BurningPuddleTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_SendDamagePerTime>(), unit.Make<AI_Idle>()});
}

Tree FireVortexTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_FireVortex>(frame, entityRef);
}

Tree FrostWallTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_FrostWall>(frame, entityRef);
}

Tree DamageWaveTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_DamageWave>(frame, entityRef);
}

Tree TriggerTree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_TriggerSequence>(frame, entityRef);
}

Tree Dummy0Tree(GameFrame& frame, const EntityRef& entityRef) { return OnlyLeaf<AI_Idle>(frame, entityRef); }

Tree Dummy01Tree(GameFrame& frame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_DummyTree>(frame, entityRef);
}

}  // namespace battle::AI
