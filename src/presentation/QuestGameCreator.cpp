/*
 * Builds battles that can be shown, by giving a game the systems for its views, effects, camera
 * and landscape. CreateGame() makes the game from a replay and passes it through AddVisuals(),
 * which hands the list from CreateVisuals() to StartupGame. The kind of quest decides which extra
 * systems join the common ones. The pool and effect systems come from the caller, and the others
 * are made anew for each game.
 */
#include "presentation/QuestGameCreator.h"

#include "battle/levels/QuestInfo.h"
#include "battle/modes/StartupGame.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/bodies/VisualMovingSystem.h"
#include "presentation/camera/VirtualCameraSystem.h"
#include "presentation/effects/DragonShadowSystem.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/effects/HitSystem.h"
#include "presentation/effects/ResourcesStorageSystem.h"
#include "presentation/landscape/CommonEnvironmentSystem.h"
#include "presentation/landscape/CustomGameEnvironmentSystem.h"
#include "presentation/landscape/SurvivalEnvironmentSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "presentation/views/AnimationsSystem.h"
#include "presentation/views/AudioCheckSystem.h"
#include "presentation/views/HeroSpellAvailableSystem.h"
#include "presentation/views/ReplayPlayerSystem.h"

namespace presentation::QuestGameCreator {

Systems CreateVisuals(battle::QuestGame& game, std::shared_ptr<PoolSystem> poolSystem,
                      std::shared_ptr<FXSystem> fxSystem, TimeScaleSystem::Action timeScaleAction) {
    const battle::QuestInfo& quest = *game.QuestInfo;
    // A quest for which none of the checks below holds gets the 13 common systems. A quest that is
    // only a survival quest gets 14, with SurvivalEnvironmentSystem at the front.
    Systems systems;
    // Appends at the end, so the order of the calls below is the order of the list. It matters
    // among systems of the same priority, so a new system has to be inserted where its turn is.
    const auto add = [&](const Systems& added) { systems.insert(systems.end(), added.begin(), added.end()); };
    // Added first, so that it places the track before other systems of the same priority run.
    if (quest.IsSurvivalQuest()) add({std::make_shared<SurvivalEnvironmentSystem>()});
    // Done while the list is still being built, so the pool is attached to this game before
    // StartupGame receives the systems.
    poolSystem->AttachToGame(game);
    add({
        poolSystem,
        fxSystem,
        std::make_shared<HeroSpellAvailableSystem>(),
        std::make_shared<VisualFactorySystem>(),
        std::make_shared<VisualMovingSystem>(),
        std::make_shared<ReplayPlayerSystem>(),
        std::make_shared<ResourcesStorageSystem>(),
        std::make_shared<AudioCheckSystem>(),
        std::make_shared<CommonEnvironmentSystem>(),
    });
    if (quest.IsBonusQuest()) add({std::make_shared<CustomGameEnvironmentSystem>()});
    add({
        std::make_shared<TimeScaleSystem>(std::move(timeScaleAction)),
        std::make_shared<AnimationsSystem>(),
        std::make_shared<HitSystem>(),
        std::make_shared<VirtualCameraSystem>(),
    });
    if (quest.IsCampaignQuest() || quest.IsAdventureQuest()) add({std::make_shared<DragonShadowSystem>()});
    return systems;
}

void AddVisuals(battle::QuestGame& game, std::shared_ptr<PoolSystem> poolSystem,
                std::shared_ptr<FXSystem> fxSystem, TimeScaleSystem::Action timeScaleAction) {
    // The game needs its QuestInfo by now, because CreateVisuals() chooses the systems by it.
    battle::StartupGame::InitializeVisual(
        game, CreateVisuals(game, poolSystem, fxSystem, std::move(timeScaleAction)));
}

std::shared_ptr<battle::QuestGame> CreateGame(const battle::ReplayInfo& replayInfo,
                                              TimeScaleSystem::Action timeScaleAction,
                                              std::shared_ptr<PoolSystem> poolSystem,
                                              std::shared_ptr<FXSystem> fxSystem, bool multithreading) {
    auto game = battle::StartupGame::Create(replayInfo.questInfo);
    // Only this step depends on "multithreading"; the visuals are put together the same way with
    // or without it.
    battle::StartupGame::Fill(*game, replayInfo, multithreading);
    AddVisuals(*game, poolSystem, fxSystem, std::move(timeScaleAction));
    return game;
}

}  // namespace presentation::QuestGameCreator
