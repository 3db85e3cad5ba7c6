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
#include "battle/modes/CompleteGameByDistanceService.h"
#include "battle/modes/CompleteGameSystem.h"
#include "battle/modes/Constants.h"
#include "battle/modes/GameAgentSystem.h"
#include "battle/modes/GoldAmountSystems.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/modes/TriggerSystem.h"
#include "battle/modes/campaign/CampaignCompletionStatusSystem.h"
#include "battle/movement/MoveSquadSystem.h"
#include "battle/movement/MoveSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/movement/SquadPositionSystem.h"
#include "battle/stepping/CommandSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {
namespace {

// The level's enemies, made stronger. The description keeps its own as they are.
Configs ScaledEnemies(const QuestInfo& level) {
    Configs enemies;
    for (const auto& enemy : level.entities) enemies.Add(enemy->Clone());
    Constants::UpdateMobsConfig(enemies, level.difficulty);
    return enemies;
}

std::shared_ptr<IEcsSystem> MakeMoveSystem(bool multithreading) {
    if (multithreading) return std::make_shared<ParallelMoveSystem>();
    return std::make_shared<NotParallelMoveSystem>();
}

}  // namespace

void StartupCampaignQuestGame::InitializeCampaignGame(QuestGame& game, const ReplayInfo& replayInfo,
                                                      bool multithreading) {
    const QuestInfo& level = *game.QuestInfo;
    GameFrame& frame = *game.CurrentFrame;
    frame.Multithreading = multithreading;
    frame.enemies = ScaledEnemies(level);
    frame.statistics.goldAmount = level.Gold();

    // Systems of equal priority run in this order.
    frame.EcsSystems.Add(std::make_shared<HeroesCooldownSystem>())
        .Add(std::make_shared<BoostersSystem>(BoosterConfigs(), BoosterConfigs(), 0))
        .Add(std::make_shared<ManaSystem>(FP(level.energyMultiplier) / FP::_100))
        .Add(std::make_shared<CompleteGameByDistanceService>(level.levelDistance))
        .Add(std::make_shared<CompleteGameSystem>())
        .Add(std::make_shared<MobGenerateSystem>())
        .Add(std::make_shared<MoveSquadSystem>())
        .Add(std::make_shared<SquadPositionSystem>())
        .Add(MakeMoveSystem(multithreading))
        .Add(std::make_shared<DamageEffectsSystem>())
        .Add(std::make_shared<BehaviourSystem>())
        .Add(std::make_shared<TriggerSystem>())
        .Add(std::make_shared<ProjectileSystem>())
        .Add(std::make_shared<SmartSpellCastSystem>(AgentType::Player, false, true))
        .Add(std::make_shared<MergeFramesSystem>())
        .Add(std::make_shared<GameAgentSystem>())
        .Add(std::make_shared<DamageSystem>())
        .Add(std::make_shared<CampaignCompletionStatusSystem>())
        .Add(std::make_shared<CampaignGoldAmountSystem>())
        .Add(std::make_shared<CombatLogSystem>())
        .Add(std::make_shared<StreamPlaybackSystem>(replayInfo.replay))
        .Add(std::make_shared<GameAbilitySystem>())
        .Add(std::make_shared<RandomSystem>(replayInfo.seed, replayInfo.gameSeed, 0))
        .Add(std::make_shared<SpellCastSystem>())
        .Add(std::make_shared<StartBuffSystem>(replayInfo.playerTalentsData))
        .Add(std::make_shared<CommandSystem>());
}

}  // namespace battle
