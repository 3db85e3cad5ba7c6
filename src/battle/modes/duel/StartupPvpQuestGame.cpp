/*
 * Sets up a duel from the data of a replay info. The opponent's squad and the flags go into the
 * current frame first, then the systems are added with their start values. Unlike in a survival
 * battle, both sides have energy, marching and automatic casting of their own, so these systems
 * come in pairs.
 */
#include "battle/modes/duel/StartupPvpQuestGame.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/CombatLogSystem.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/GameAbilitySystem.h"
#include "battle/combat/abilities/HeroesCooldownSystem.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/BattleAssembly.h"
#include "battle/modes/Constants.h"
#include "battle/modes/TriggerSystem.h"
#include "battle/modes/duel/EnemyManaSystem.h"
#include "battle/modes/duel/PvpAgentSystem.h"
#include "battle/modes/duel/PvpCommandSystem.h"
#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle/modes/duel/PvpMoveSquadSystem.h"
#include "battle/modes/duel/PvpRageSystem.h"
#include "battle/modes/duel/PvpSpellCastSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {
namespace {

// How fast both sides regain energy, whatever the level says.
constexpr FP EnergyMultiplierPvpGame{1.5f};
// One minute, in steps.
constexpr int32_t timeToRage = 1920;

}  // namespace

void StartupPvpQuestGame::InitializeArenaGame(QuestGame& game, const ReplayInfo& replayInfo,
                                              bool multithreading) {
    const PvpReplayInfoPart& duel = replayInfo.pvpPart;
    GameFrame& frame = *game.CurrentFrame;
    // Must be done before the systems are added, because PvpGameCommonSystem takes its snapshot
    // from this list. The positions are still those on the player's side here; that system mirrors
    // them in Initialize.
    frame.enemies = Copies(duel.enemiesConfigs);
    frame.IsPvp = true;
    frame.HasSanta = duel.hasSanta;

    // A duel offers no boosters, but BoostersSystem is still needed, because DuelGameResult reads
    // it without a check. Each paired system has a class of its own, since systems are looked up
    // by class: with a single class for both energies, PvpSpellCastSystem couldn't tell them
    // apart. PvpCommandSystem needs a system that is an ISpellCastEcsSystem, and
    // PvpSpellCastSystem fills that role here.
    BattleAssembly(game, multithreading)
        .Add<HeroesCooldownSystem>()
        .Add<BoostersSystem>(Constants::EmptyBoosters, Constants::EmptyBoosters, 0)
        .Add<ManaSystem>(EnergyMultiplierPvpGame)
        .Add<EnemyManaSystem>(EnergyMultiplierPvpGame)
        .Add<PvpMoveHeroesSquadSystem>(AgentType::Player)
        .Add<PvpMoveEnemiesSquadSystem>(AgentType::Enemy)
        .Add<PvpGameCommonSystem>(frame.enemies, duel.GoldHeroLevel1())
        .AddMoveSystem()
        .Add<DamageEffectsSystem>()
        .Add<BehaviourSystem>()
        .Add<TriggerSystem>()
        .Add<PvpRageSystem>(timeToRage)
        .Add<ProjectileSystem>()
        .Add<SmartSpellCastSystem>(AgentType::Player, false, true)
        .Add<SmartSpellCastEnemySystem>(AgentType::Enemy, true, false)
        .Add<MergeFramesSystem>()
        .Add<PvpAgentSystem>()
        .Add<DamageSystem>()
        .Add<CombatLogSystem>()
        .Add<StreamPlaybackSystem>(replayInfo.replay)
        .Add<GameAbilitySystem>()
        .Add<StartBuffSystem>(replayInfo.playerTalentsData, replayInfo.enemyTalentsData)
        .Add<PvpCommandSystem>()
        .Add<RandomSystem>(replayInfo.seed, replayInfo.gameSeed, 0)
        .Add<PvpSpellCastSystem>();
}

}  // namespace battle
