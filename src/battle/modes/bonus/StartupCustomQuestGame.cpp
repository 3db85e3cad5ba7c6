/*
 * Sets up a bonus battle from the seed of a replay. The generated level first replaces the unit
 * lists of the QuestInfo, then the frame takes its enemies from there, and last the systems are
 * added. The generated level also goes to CustomLevelStorageSystem, which puts it into snapshots
 * and restores the units in groups from it. No starting gold is set, since
 * CustomGameCompletionStatusSystem adds gold as the entities that contain it are destroyed.
 */
#include "battle/modes/bonus/StartupCustomQuestGame.h"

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
#include "battle/modes/CompleteGameByDistanceService.h"
#include "battle/modes/CompleteGameSystem.h"
#include "battle/modes/Constants.h"
#include "battle/modes/GameAgentSystem.h"
#include "battle/modes/GoldAmountSystems.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/modes/TriggerSystem.h"
#include "battle/modes/bonus/CustomGameCompletionStatusSystem.h"
#include "battle/modes/bonus/CustomLevelStorageSystem.h"
#include "battle/modes/bonus/LevelGenerator.h"
#include "battle/movement/MoveSquadSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/movement/SquadPositionSystem.h"
#include "battle/stepping/CommandSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {

void StartupCustomQuestGame::InitializeBonusGame(QuestGame& game, const ReplayInfo& replayInfo,
                                                 bool multithreading) {
    // Not const, unlike in the campaign: the generated units are written into the QuestInfo
    // itself.
    QuestInfo& level = *game.QuestInfo;
    // Throws on unusable chunk counts before anything in the game has changed. The same seed goes
    // to RandomSystem below, so a replay has to keep it to meet the same chunks.
    const Customlevel generated = Constants::GenerateLevel(level, replayInfo.seed);
    level.entities = Copies(generated.enemiesConfigs);
    level.entitiesInGroups = Copies(generated.entitiesInGroups);
    // Has to follow the assignment of level.entities, or the frame would get the units from before
    // the generation.
    game.CurrentFrame->enemies = level.entities;

    // The distance goal is one step more than the number of chunks that ChooseChunks() picks: with
    // a GetLevelDistance() of 8 it is 9 steps. CustomGameCompletionStatusSystem has
    // CustomGoldAmountSystem injected for its maximum, so the two belong together.
    BattleAssembly(game, multithreading)
        .Add<HeroesCooldownSystem>()
        .Add<BoostersSystem>(Constants::EmptyBoosters, Constants::EmptyBoosters, 0)
        .Add<ManaSystem>(EnergyMultiplier(level))
        .Add<CompleteGameByDistanceService>(FP(level.GetLevelDistance() + 1) * Constants::ChunkDistanceStep)
        .Add<CompleteGameSystem>()
        .Add<MobGenerateSystem>()
        .Add<MoveSquadSystem>()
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
        .Add<CustomLevelStorageSystem>(generated)
        .Add<CombatLogSystem>()
        .Add<StreamPlaybackSystem>(replayInfo.replay)
        .Add<GameAbilitySystem>()
        .Add<CustomGameCompletionStatusSystem>()
        .Add<CustomGoldAmountSystem>()
        .Add<CommandSystem>()
        .Add<RandomSystem>(replayInfo.seed, replayInfo.gameSeed, 0)
        .Add<SpellCastSystem>()
        .Add<StartBuffSystem>(replayInfo.playerTalentsData);
}

}  // namespace battle
