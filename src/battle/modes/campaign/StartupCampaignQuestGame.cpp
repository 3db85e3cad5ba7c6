/*
 * Sets up a campaign battle: the frame gets its enemies and its starting gold from the level,
 * which is only read here, and then the systems are added. The gold starts in full and is lost to
 * thefts, whereas a bonus battle starts without it and collects it. CampaignCompletionStatusSystem
 * works on that stock: it lowers it with each theft, turns what is left into stars, and ends the
 * battle when nothing remains.
 */
#include "battle/modes/campaign/StartupCampaignQuestGame.h"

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
#include "battle/modes/campaign/CampaignCompletionStatusSystem.h"
#include "battle/movement/MoveSquadSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/movement/SquadPositionSystem.h"
#include "battle/stepping/CommandSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {

void StartupCampaignQuestGame::InitializeCampaignGame(QuestGame& game, const ReplayInfo& replayInfo,
                                                      bool multithreading) {
    const QuestInfo& level = *game.QuestInfo;
    // A bonus battle sets damage and health while it generates its units; here the enemies come
    // from ScaledEnemies() instead.
    game.CurrentFrame->enemies = ScaledEnemies(level);
    // CampaignCompletionStatusSystem divides by the same Gold(), so the battle starts at 100
    // percent. If this were left at zero, its FrameStart() would complete the game in the first
    // frame.
    game.CurrentFrame->statistics.goldAmount = level.Gold();

    // CampaignGameResult looks up BoostersSystem and the completion status system without a check,
    // so both have to stay in this list. The distance goal is the level's own levelDistance, and
    // not a number of chunk steps as in the bonus mode.
    BattleAssembly(game, multithreading)
        .Add<HeroesCooldownSystem>()
        .Add<BoostersSystem>(Constants::EmptyBoosters, Constants::EmptyBoosters, 0)
        .Add<ManaSystem>(EnergyMultiplier(level))
        .Add<CompleteGameByDistanceService>(level.levelDistance)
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
        .Add<CampaignCompletionStatusSystem>()
        .Add<CampaignGoldAmountSystem>()
        .Add<CombatLogSystem>()
        .Add<StreamPlaybackSystem>(replayInfo.replay)
        .Add<GameAbilitySystem>()
        .Add<RandomSystem>(replayInfo.seed, replayInfo.gameSeed, 0)
        .Add<SpellCastSystem>()
        .Add<StartBuffSystem>(replayInfo.playerTalentsData)
        .Add<CommandSystem>();
}

}  // namespace battle
