/*
 * Builds the behaviour trees of the bosses. A TreeBuilder bound to the frame and the unit makes
 * the nodes, and FirstOf joins them in order of priority, so a node's place in the list decides
 * which behaviour wins when several could run. Damage and health bounds are worked out while the
 * tree is built and handed to the nodes as finished numbers. The unit's config must therefore be
 * in the frame by then.
 */
#include "battle/ai/attacks/AI_SplashAttack.h"
#include "battle/ai/bosses/AILavaGolemStats.h"
#include "battle/ai/bosses/AI_BossGolemMeleeAttack.h"
#include "battle/ai/bosses/AI_BossOgreMeleeAttack.h"
#include "battle/ai/bosses/AI_BossOgreSpecialAttack.h"
#include "battle/ai/bosses/AI_Charge.h"
#include "battle/ai/bosses/AI_DragonFireAttack.h"
#include "battle/ai/bosses/AI_DragonGroundAttack.h"
#include "battle/ai/bosses/AI_GenieRangeSplashAttack.h"
#include "battle/ai/bosses/AI_GolemRangeAttack.h"
#include "battle/ai/bosses/AI_KelgonMeleeAttack.h"
#include "battle/ai/bosses/AI_KelgonSplashAttack.h"
#include "battle/ai/bosses/AI_Landing.h"
#include "battle/ai/bosses/AI_RavagerAbility1.h"
#include "battle/ai/bosses/AI_RavagerAbility3.h"
#include "battle/ai/bosses/AI_Spawn.h"
#include "battle/ai/bosses/AI_SpawnAnimation.h"
#include "battle/ai/bosses/AI_SplashAttackByDistance.h"
#include "battle/ai/bosses/AI_SwampMonsterSpell.h"
#include "battle/ai/bosses/AI_YetiMeleeAttack.h"
#include "battle/ai/bosses/AI_YetiSplashAttack.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/ai/leaves/MoveLeaves.h"
#include "battle/ai/mobs/AI_AttackGoldRunner.h"
#include "battle/ai/tree/TreeBuilder.h"
#include "battle/world/GameFrame.h"

namespace battle::AI {
namespace {

// The delay of the first splash attack in steps: about ten seconds.
constexpr int32_t firstSplash = 320;

// The damage of a splash attack: the boss's damage per second, times the duration of the attack.
FP SplashDamage(GameFrame& frame, const EntityRef& entityRef) {
    // The pointer is followed without a test, so the unit must have a config before its tree is
    // built.
    const EntityConfig& config = *frame.GetConfig(entityRef);
    return config.GetDamageFP(FP(config.GetSplashAttackRate(0)));
}

}  // namespace

// The splash attack stands above both other attacks, so once it is due, melee and range attacks
// don't hold it back. The first one waits 320 steps. Walking and idling come last, for when no
// attack applies.
Tree GetBossGolemBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_BossAttackGoldRunnerSequence>(), unit.Make<AI_SeeEnemySequence>(),
                         unit.Make<AI_SpawnAnimationSequence>(),
                         unit.Make<AI_SplashAttackSequence>(SplashDamage(frame, entityRef), firstSplash),
                         unit.Make<AI_GolemBossMeleeAttackSequence>(true),
                         unit.Make<AI_GolemBossRangeAttackSequence>(), unit.Make<AI_MoveToLevelEndOnce>(),
                         unit.Make<AI_Idle>()});
}

Tree GetRedDragonTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    auto fire = unit.Make<AI_DragonFireAttackSequence>();
    // Zeros take the place of the damage and first delay that the golem passes.
    auto splash = unit.Make<AI_SplashAttackSequence>(0, 0);
    // Landing is made last but listed first. It needs the addresses of the fire and splash nodes,
    // and these have to be taken here, because std::move in the list below empties both variables.
    // The nodes themselves stay in place, so the addresses remain good.
    auto landing = unit.Make<AI_LandingSequence>(fire.get(), splash.get());
    return unit.FirstOf({std::move(landing), unit.Make<AI_BossAttackGoldRunnerSequence>(),
                         unit.Make<AI_SpawnAnimationSequence>(), std::move(fire), std::move(splash),
                         unit.Make<AI_DragonGroundAttackSequence>()});
}

// Landing gets no fire or splash node here, because this tree has neither. Blue dragons share this
// tree.
Tree GetGreenDragonTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_LandingSequence>(), unit.Make<AI_BossAttackGoldRunnerSequence>(),
                         unit.Make<AI_SpawnAnimationSequence>(), unit.Make<AI_DragonGroundAttackSequence>()});
}

Tree GetBlueDragonTree(GameFrame& frame, const EntityRef& entityRef) {
    return GetGreenDragonTree(frame, entityRef);
}

Tree GetGenieBossBt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_BossAttackGoldRunnerSequence>(),
                         unit.Make<AI_GenieBossSplashAttackSequence>(), unit.Make<AI_IdleSequence>()});
}

// The charge outranks both attacks. The splash node takes the first delay but, unlike the golem's,
// no damage.
Tree GetKelgonBossTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_ChargeSequence>(),
                         unit.Make<AI_KelgonSplashAttackSequence>(firstSplash),
                         unit.Make<AI_KelgonMeleeAttackSequence>(true), unit.Make<AI_Idle>()});
}

// Melee stands above splash, the reverse of the golem's order, so the splash attack gets its turn
// when melee doesn't apply.
Tree GetOgreBoss1Bt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_BossAttackGoldRunnerSequence>(), unit.Make<AI_SeeEnemySequence>(),
                         unit.Make<AI_SpawnAnimationSequence>(),
                         unit.Make<AI_BossOgreMeleeAttackSequence>(true),
                         unit.Make<AI_BossOgreSplashAttackSequence>(SplashDamage(frame, entityRef)),
                         unit.Make<AI_MoveToLevelEndOnce>(), unit.Make<AI_Idle>()});
}

// The list of GetOgreBoss1Bt with the special attack added below the other two. A change to the
// common nodes has to be made in both functions.
Tree GetOgreBoss3Bt(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_BossAttackGoldRunnerSequence>(), unit.Make<AI_SeeEnemySequence>(),
                         unit.Make<AI_SpawnAnimationSequence>(),
                         unit.Make<AI_BossOgreMeleeAttackSequence>(true),
                         unit.Make<AI_BossOgreSplashAttackSequence>(SplashDamage(frame, entityRef)),
                         unit.Make<AI_BossOgreSpecialAttackSequence>(), unit.Make<AI_MoveToLevelEndOnce>(),
                         unit.Make<AI_Idle>()});
}

// Nothing stands below the walk to the end of the level: there is no idle node to fall back on.
Tree GetSwampMonsterTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_BossAttackGoldRunnerSequence>(), unit.Make<AI_SeeEnemySequence>(),
                         unit.Make<AI_SpawnAnimationSequence>(), unit.Make<AI_SwampMonsterSpellSequence>(),
                         unit.Make<AI_SwampMonsterMeleeAttackSequence>(),
                         unit.Make<AI_SwampMonsterSplashAttackSequence>(),
                         unit.Make<AI_MoveToLevelEndOnce>()});
}

Tree GetYetiTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_AppearSequence>(), unit.Make<AI_BossAttackGoldRunnerSequence>(),
                         unit.Make<AI_SeeEnemySequence>(), unit.Make<AI_YetiSpawnAnimationSequence>(),
                         unit.Make<AI_YetiSplashAttackSequence>(), unit.Make<AI_YetiMeleeAttackSequence>(),
                         unit.Make<AI_Idle>()});
}

// The abilities are listed from the third down to the first, with the yeti's melee attack below
// them.
Tree GetRavagerTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    const EntityConfig& config = *frame.GetConfig(entityRef);
    // The two bounds feed two separate nodes of the same ability. They are read once, here, so a
    // later change in the config doesn't reach a tree already built.
    const int32_t firstBound = config.GetIntValue(Parameter::ability1_hp_bound_1, 0);
    const int32_t secondBound = config.GetIntValue(Parameter::ability1_hp_bound_2, 0);
    return unit.FirstOf({unit.Make<AI_AppearSequence>(), unit.Make<AI_BossAttackGoldRunnerSequence>(),
                         unit.Make<AI_RavagerAbility3Sequence>(), unit.Make<AI_RavagerAbility2Sequence>(),
                         unit.Make<AI_RavagerAbility1Sequence>(firstBound),
                         unit.Make<AI_RavagerAbility1Sequence>(secondBound),
                         unit.Make<AI_YetiMeleeAttackSequence>(), unit.Make<AI_Idle>()});
}

// No list is assembled here: an AILavaGolemStats, made from the frame and the unit, is itself the
// root.
Tree GetLavaGolemBossTree(GameFrame& frame, const EntityRef& entityRef) {
    return std::make_unique<AILavaGolemStats>(frame, entityRef);
}

}  // namespace battle::AI
