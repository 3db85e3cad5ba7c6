#include "battle/ai/BasicLeaves.h"
#include "battle/ai/JumpLeaves.h"
#include "battle/ai/MoveLeaves.h"
#include "battle/ai/TreeBuilder.h"
#include "battle/ai/units/AI_AttackGoldRunner.h"
#include "battle/ai/units/AI_AttackOnMove.h"
#include "battle/ai/units/AI_AttackSequence.h"
#include "battle/ai/units/AI_AttackSequenceWithTurn.h"
#include "battle/ai/units/AI_RangeAttack.h"
#include "battle/ai/units/AI_SendDamagePerTime.h"
#include "battle/ai/units/SpellEntity.h"

namespace battle::AI {
namespace {

// Most mobs rest until they see an enemy, walk to it, and go on to the end of the level when it is gone.
template <class... Attack>
Tree MobTree(const TreeBuilder& unit, std::unique_ptr<Attack>... attacks) {
    auto idle = unit.Make<AI_IdleSequenceOnce>();
    auto moveToEnemy = unit.Make<AI_MoveToEnemySequence>(idle.get());
    return unit.FirstOf(std::move(attacks)..., std::move(moveToEnemy), std::move(idle),
                        unit.Make<AI_MoveToLevelEnd>(true));
}

template <class Leaf>
Tree OnlyLeaf(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return unit.FirstOf(unit.Make<Leaf>());
}

}  // namespace

Tree GetMeleeAttackOnMoveTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return MobTree(unit, unit.Make<AI_AttackOnMoveSequence>(),
                   unit.Make<AI_AttackGoldRunnerOnMoveSequence>());
}

Tree GetRangeAttackTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return MobTree(unit, unit.Make<AI_RangeAttackSequence>(true, true, false),
                   unit.Make<AI_AttackGoldRunnerSequence>());
}

Tree GetMeleeGoldRunnerAttackTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return unit.FirstOf(unit.Make<AI_AlwaysAttackGoldRunnerSequence>(), unit.Make<AI_MoveToLevelEnd>(true));
}

Tree GetRetreatedRangeAttackTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return unit.FirstOf(unit.Make<AI_RetreatedRangeAttack>(), unit.Make<AI_AttackOnMoveSequence>(),
                        unit.Make<AI_AttackGoldRunnerOnMoveSequence>(), unit.Make<AI_IdleSequenceOnce>(),
                        unit.Make<AI_MoveToLevelEnd>(true));
}

Tree GetMeleeAttackOnPlaceTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return MobTree(unit, unit.Make<AI_AttackSequence>(true, true), unit.Make<AI_AttackGoldRunnerSequence>());
}

Tree GetSmallGolemBt(GameFrame& gameFrame, const EntityRef& entityRef) {
    return GetMeleeAttackOnPlaceTree(gameFrame, entityRef);
}

Tree GetRangeAttackOnPlaceTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return unit.FirstOf(unit.Make<AI_RangeAttackSequence>(false, true, true), unit.Make<AI_IdleSequence>());
}

Tree GetBarrelBt(GameFrame& gameFrame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_Idle>(gameFrame, entityRef);
}

Tree GetFrogWarriorTreeNode(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return unit.FirstOf(unit.Make<AI_AttackSequenceWithTurn>(),
                        unit.Make<AI_AttackGoldRunnerOnPlaceSequence>(), unit.Make<AI_JumpSequence>(),
                        unit.Make<AI_IdleSequence>());
}

Tree BurningPuddleTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    const TreeBuilder unit(gameFrame, entityRef);
    return unit.FirstOf(unit.Make<AI_SendDamagePerTime>(), unit.Make<AI_Idle>());
}

Tree FireVortexTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_FireVortex>(gameFrame, entityRef);
}

Tree FrostWallTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_FrostWall>(gameFrame, entityRef);
}

Tree DamageWaveTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_DamageWave>(gameFrame, entityRef);
}

Tree TriggerTree(GameFrame& gameFrame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_TriggerSequence>(gameFrame, entityRef);
}

Tree Dummy0Tree(GameFrame& gameFrame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_Idle>(gameFrame, entityRef);
}

Tree Dummy01Tree(GameFrame& gameFrame, const EntityRef& entityRef) {
    return OnlyLeaf<AI_DummyTree>(gameFrame, entityRef);
}

}  // namespace battle::AI
