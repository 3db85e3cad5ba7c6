/*
 * Sets up a clan boss battle from the enemies of the level and the limits in the replay. Compared
 * with the campaign, a timer takes the place of the distance goal, and ClanBossMoveSquadSystem
 * that of MoveSquadSystem, so the squad stops at the boss. The stars come from the surviving
 * heroes, which is why neither starting gold nor a gold system is needed.
 */
#include "battle/modes/clan_boss/StartupClanBossQuestGame.h"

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
#include "battle/combat/abilities/SpellCastSystem.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/BattleAssembly.h"
#include "battle/modes/CompleteGameByTimerSystem.h"
#include "battle/modes/CompleteGameSystem.h"
#include "battle/modes/Constants.h"
#include "battle/modes/GameAgentSystem.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/modes/TriggerSystem.h"
#include "battle/modes/clan_boss/ClanBossCompletionStatusSystem.h"
#include "battle/modes/clan_boss/ClanBossMoveSquadSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/movement/SquadPositionSystem.h"
#include "battle/stepping/CommandSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {

void StartupClanBossQuestGame::InitializeClanBossGame(QuestGame& game, const ReplayInfo& replayInfo,
                                                      bool multithreading) {
    const QuestInfo& level = *game.QuestInfo;
    // The ability cooldown and the duration belong to the replay and not to the level, so playing
    // a battle back needs the same clanBossPart.
    const ClanBossReplayInfoPart& limits = replayInfo.clanBossPart;
    game.CurrentFrame->enemies = ScaledEnemies(level);

    // ClanBossGameResult reads the boosters, the stars and the damage from BoostersSystem,
    // ClanBossCompletionStatusSystem and CombatLogSystem without a check, so these have to stay in
    // the list. ClanBossMoveSquadSystem in turn has BehaviourSystem and DamageEffectsSystem
    // injected, and asks them whether the heroes can act.
    BattleAssembly(game, multithreading)
        .Add<HeroesCooldownSystem>(limits.heroAbilityCooldown)
        .Add<BoostersSystem>(Constants::EmptyBoosters, Constants::EmptyBoosters, 0)
        .Add<ManaSystem>(EnergyMultiplier(level))
        .Add<CompleteGameSystem>()
        .Add<CompleteGameByTimerSystem>(limits.gameDurationSeconds)
        .Add<MobGenerateSystem>()
        .Add<ClanBossMoveSquadSystem>()
        .Add<SquadPositionSystem>()
        .AddMoveSystem()
        .Add<DamageEffectsSystem>()
        .Add<BehaviourSystem>()
        .Add<TriggerSystem>()
        .Add<ProjectileSystem>()
        .Add<SmartSpellCastSystem>(AgentType::Player, false, true)
        .Add<MergeFramesSystem>()
        .Add<GameAgentSystem>()
        .Add<DamageSystem>()
        .Add<ClanBossCompletionStatusSystem>()
        .Add<CombatLogSystem>()
        .Add<StreamPlaybackSystem>(replayInfo.replay)
        .Add<GameAbilitySystem>()
        .Add<StartBuffSystem>(replayInfo.playerTalentsData)
        .Add<CommandSystem>()
        .Add<RandomSystem>(replayInfo.seed, replayInfo.gameSeed, 0)
        .Add<SpellCastSystem>();
}

}  // namespace battle
