#include "presentation/QuestGameCreator.h"

#include "battle/modes/StartupGame.h"
#include "battle/modes/campaign/StartupCampaignQuestGame.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/bodies/VisualMovingSystem.h"
#include "presentation/camera/VirtualCameraSystem.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/effects/HitSystem.h"
#include "presentation/effects/ResourcesStorageSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "presentation/views/AudioCheckSystem.h"

namespace presentation::QuestGameCreator {

Systems CreateVisuals(battle::QuestGame& game, std::shared_ptr<PoolSystem> poolSystem,
                      std::shared_ptr<FXSystem> fxSystem, TimeScaleSystem::Action timeScaleAction) {
    poolSystem->AttachToGame(game);
    return {
        poolSystem,
        fxSystem,
        std::make_shared<VisualFactorySystem>(),
        std::make_shared<VisualMovingSystem>(),
        std::make_shared<ResourcesStorageSystem>(),
        std::make_shared<AudioCheckSystem>(),
        std::make_shared<TimeScaleSystem>(std::move(timeScaleAction)),
        std::make_shared<HitSystem>(),
        std::make_shared<VirtualCameraSystem>(),
    };
}

std::shared_ptr<battle::QuestGame> CreateCampaignGame(const battle::ReplayInfo& replayInfo,
                                                      TimeScaleSystem::Action timeScaleAction,
                                                      std::shared_ptr<PoolSystem> poolSystem,
                                                      std::shared_ptr<FXSystem> fxSystem,
                                                      bool multithreading) {
    auto game = battle::StartupGame::Create(replayInfo.questInfo);
    battle::StartupCampaignQuestGame::InitializeCampaignGame(*game, replayInfo, multithreading);
    const Systems visuals = CreateVisuals(*game, poolSystem, fxSystem, std::move(timeScaleAction));
    battle::StartupGame::InitializeVisual(*game, visuals);
    return game;
}

}  // namespace presentation::QuestGameCreator
