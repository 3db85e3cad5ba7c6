/*
 * Sets up a survival battle from the level and the survival part of a replay info. The boosters
 * are prepared first, because the booster system receives them when it is created. The level then
 * decides which booster system is used, and the remaining systems are the same for every run.
 */
#include "battle/modes/survival/StartupSurvivalGame.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/CombatLogSystem.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/combat/abilities/GameAbilitySystem.h"
#include "battle/combat/abilities/HeroesCooldownSystem.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/combat/abilities/NewSurvivalBoostersSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/combat/abilities/SpellCastSystem.h"
#include "battle/combat/abilities/SurvivalBoostersSystem.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/BattleAssembly.h"
#include "battle/modes/CompleteGameSystem.h"
#include "battle/modes/Constants.h"
#include "battle/modes/GameAgentSystem.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/modes/TriggerSystem.h"
#include "battle/modes/survival/BoosterAISystem.h"
#include "battle/modes/survival/SurvivalCompletionStatusSystem.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/modes/survival/SurvivalGameContinueSystem.h"
#include "battle/modes/survival/SurvivalLevelGeneratorSystem.h"
#include "battle/movement/MoveSquadSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/movement/SquadPositionSystem.h"
#include "battle/stepping/CommandSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {

void StartupSurvivalGame::InitializeSurvivalGame(QuestGame& game, const ReplayInfo& replayInfo,
                                                 bool multithreading) {
    const QuestInfo& level = *game.QuestInfo;
    const SurvivalReplayInfoPart& run = replayInfo.survivalPart;
    // Talents only strengthen this copy. run.boosters keeps the original powers for the battle's record.
    BoosterConfigs boosters = run.boosters;
    // Has to come before the booster system is added, as that system is given both lists: the
    // strengthened one and the original.
    Constants::UpdateBoostersValues(boosters, replayInfo.playerTalentsData);

    // Kept in a variable, unlike in the duel, because the choice of the booster system interrupts
    // the chain of calls.
    BattleAssembly systems(game, multithreading);
    systems.Add<HeroesCooldownSystem>();
    // Exactly one of the two is added, with the same arguments in the same order. A change to the
    // arguments has to be made in both branches.
    if (level.newBoosterSystem) {
        systems.Add<NewSurvivalBoostersSystem>(boosters, run.boosters, level.bonusEnableDistance,
                                               run.isTournament);
    } else {
        systems.Add<SurvivalBoostersSystem>(boosters, run.boosters, level.bonusEnableDistance,
                                            run.isTournament);
    }
    // Only the player has energy and automatic casting here, so one ManaSystem and one
    // SmartSpellCastSystem are enough, and the energy rate comes from the level instead of a fixed
    // value. BoosterAISystem depends on that SmartSpellCastSystem: it reads its AutoCast in every
    // step, so the two have to stay together. RandomSystem gets the run's battleSeed as its third
    // value, where a duel passes 0. StartBuffSystem receives just the player's talents, as there
    // is no opposing player.
    systems.Add<SurvivalLevelGeneratorSystem>()
        .Add<ManaSystem>(EnergyMultiplier(level))
        .Add<SurvivalDistanceSystem>(run.checkpoint, run.survivalInfo)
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
        .Add<BoosterAISystem>()
        .Add<MergeFramesSystem>()
        .Add<GameAgentSystem>()
        .Add<DamageSystem>()
        .Add<SurvivalCompletionStatusSystem>()
        .Add<CombatLogSystem>()
        .Add<StreamPlaybackSystem>(replayInfo.replay)
        .Add<GameAbilitySystem>()
        .Add<RandomSystem>(replayInfo.seed, replayInfo.gameSeed, run.battleSeed)
        .Add<SpellCastSystem>()
        .Add<CommandSystem>()
        .Add<StartBuffSystem>(replayInfo.playerTalentsData)
        .Add<SurvivalGameContinueSystem>(run.isGemResurrect);
}

}  // namespace battle
