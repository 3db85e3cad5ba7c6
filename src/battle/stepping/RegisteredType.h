/*
 * Assigns 16-bit numbers in three groups, which start at 1, 200 and 300. Only the first entry of a
 * group has an explicit number and the others count up from it, so the order of the lines is part
 * of the format. An entry inserted or removed in the middle renumbers those after it in its group.
 */
#pragma once

#include <cstdint>

namespace battle {

// The numbers of the classes in snapshots. Systems are stored without one.
enum class RegisteredType : uint16_t {
    None = 0,

    // Counting on from here makes TriggerSystem 2 and RandomSystem 32.
    MergeFramesSystem = 1,
    TriggerSystem,
    SurvivalLevelGeneratorSystem,
    SurvivalGameContinueSystem,
    SurvivalDistanceSystem,
    SurvivalCompletionStatusSystem,
    PvpSpellCastSystem,
    PvpRageSystem,
    PvpMoveSquadSystem,
    PvpMoveHeroesSquadSystem,
    PvpMoveEnemiesSquadSystem,
    PvpGameCommonSystem,
    EnemyManaSystem,
    PvpCommandSystem,
    PvpAgentSystem,
    ProjectileSystem,
    ParallelMoveSystem,
    NotParallelMoveSystem,
    CustomGoldAmountSystem,
    CustomGameCompletionStatusSystem,
    CompleteGameSystem,
    CompleteGameByTimerSystem,
    CompleteGameByDistanceService,
    ClanBossMoveSquadSystem,
    ClanBossCompletionStatusSystem,
    CampaignGoldAmountSystem,
    CampaignCompletionStatusSystem,
    StreamPlaybackSystem,
    StartBuffSystem,
    SquadPositionSystem,
    SpellCastSystem,
    RandomSystem,
    MoveSquadSystem,
    MobGenerateSystem,
    ManaSystem,
    HeroesCooldownSystem,
    GameAgentSystem,
    GameAbilitySystem,
    DamageSystem,
    DamageEffectsSystem,
    CommandSystem,
    CombatLogSystem,
    BehaviourSystem,
    SmartSpellCastSystem,
    SmartSpellCastEnemySystem,
    NewSurvivalBoostersSystem,
    SurvivalBoostersSystem,
    BoostersSystem,

    // The gap before this group lets the first one grow from 48 up to 199 without moving these
    // numbers.
    ArcherAxemanSpellCastLogic = 200,
    ArbalesterSpellCastLogic,
    FireMageSpellCastLogic,
    FrostMageSpellCastLogic,
    HealerSpellCastLogic,
    KnightSpellCastLogic,
    RogueSpellCastLogic,

    MobActionBehaviourReactive = 300,
    DeathAction,
    DeathColdDamageEffectAction,
    DeathFireDamageEffectAction,
    SuicideDeathAction,
    DeathFreezingDamageEffectAction,
    FrostDeathAction,
    MobActionFreeze,
    MobActionKnockBack,
    MobActionStun,
    SpawnDamagePuddleDeath,
};
// Stops the build when an entry is added or removed ahead of these three. It doesn't notice two
// earlier entries that swap places, nor an entry appended after them.
static_assert(int(RegisteredType::BoostersSystem) == 48 && int(RegisteredType::RogueSpellCastLogic) == 206 &&
              int(RegisteredType::SpawnDamagePuddleDeath) == 310);

}  // namespace battle
