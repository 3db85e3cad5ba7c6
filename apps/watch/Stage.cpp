#include "Stage.h"

#include "../shared/Assets.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "foundation/CommonConstants.h"
#include "foundation/audio/SoundManager.h"
#include "presentation/QuestGameCreator.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/BattlePreload.h"
#include "presentation/pools/PoolSystem.h"

using namespace presentation;
using foundation::SoundManager;

Stage::Stage(bool isUltra) {
    engine::Engine& engine = engine::Engine::Get();
    OpenAssets();
    foundation::ObjectExtensions::SetActive(services);
    services->RegisterSingleton(globalEvents);
    engine.scenes.Load("Battle");
    for (const auto& root : engine.scenes.GetLast().GetRoots())
        if (!camera) camera = root->FindComponent<VirtualCameraManager>();
    services->RegisterSingleton(*camera);
    poolSystem = std::make_shared<PoolSystem>();
    fxSystem = std::make_shared<FXSystem>(*poolSystem);
    poolSystem->Initialize(*fxSystem);
    services->RegisterSingleton(poolSystem);
    services->RegisterSingleton(fxSystem);
    foundation::CommonConstants::isFastShadow = !isUltra;
    SoundManager::GetInstance();
}

void Stage::AddVisuals(battle::QuestGame& game) {
    engine::Engine& engine = engine::Engine::Get();
    const std::string wanted = game.QuestInfo->mapName.value_or("");
    if (wanted != map) {
        map = wanted;
        if (!engine.resources.Has("Scenes/" + map) || !engine.scenes.Load(map, engine::SceneMode::Beside))
            engine::LogWarning("There is no map " + map);
    }
    QuestGameCreator::AddVisuals(game, poolSystem, fxSystem,
                                 [](battle::FP rate) { engine::Engine::Get().time.scale = rate.AsFloat(); });
}

void Stage::Enter(battle::QuestGame& game) {
    BattlePreload preload(*poolSystem, *game.QuestInfo);
    for (const auto& units :
         {game.CurrentFrame->heroes, game.QuestInfo->GetAllEnemies(), game.QuestInfo->entitiesInGroups})
        for (const auto& unit : units) preload.LoadUnit(*unit);
    battle::GameMediator& bus = game.Mediator();
    subscriptions.AddView<&Stage::OnGlobalSound>(bus, this);
    subscriptions.AddView<&Stage::OnBossMusic>(bus, this);
    subscriptions.AddView<&Stage::OnBattleMusic>(bus, this);
    game.Send(battle::UI_GameEnterEvent{});
    if (game.Restored) game.RestoreVisual();
    // Only a live battle says so itself.
    if (game.Restored || game.IsReplay) game.Send(battle::PlayGameEvent{});
    globalEvents->gamePrepare();
    if (SoundManager* sounds = SoundManager::GetInstance()) {
        sounds->PlayGameStarted();
        sounds->PlayBattleMusic();
    }
}

void Stage::Leave(battle::QuestGame& game, bool isRestart) {
    subscriptions.Clear();
    poolSystem->Restarted = isRestart;
    game.Destroy();
}

void Stage::OnGlobalSound(const PlayGlobalSoundEvent& event) {
    SoundManager::PlayGamePlaySound(event.preset.Get(), event.priority);
}

void Stage::OnBossMusic(const PlayBossMusicEvent& event) {
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlayBossMusic(event.key);
}

void Stage::OnBattleMusic(const PlayBattleMusicEvent&) {
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlayBattleMusic();
}
