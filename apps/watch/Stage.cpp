/*
 * Sets up the engine, its assets and the services that a battle needs, and takes them down again.
 * The order matters: the services are active and registered before the scene of battles loads.
 * After the host was told to begin a battle, AwaitBattle steps the engine until it is ready.
 */
#include "Stage.h"

#include <filesystem>

#include "../shared/Assets.h"
#include "battle/playing/Refuse.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/GameScreens.h"
#include "battle_host/IoCClientStartup.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/scene/Scene.h"
#include "foundation/settings/ApplicationSettings.h"
#include "presentation/pools/PoolSystem.h"
#include "ui/dialogs/ScreenLoad.h"

using battle_host::GamePlayer;

Stage::Stage(const WatchOptions& options) {
    engine.SetScreen({options.size.x, options.size.y});
    OpenAssets();
    std::filesystem::create_directories(options.folder);
    foundation::ObjectExtensions::SetActive(services);
    battle_host::RegisterBrokers(*services);
    foundation::ApplicationSettings::IsUltraQuality.SetValue(options.isUltra);
    engine.scenes.Load("Battles");
    engine::DestroyNow(battle_host::GameScreens::Instance);
}

Stage::~Stage() {
    engine.renderer.SetDevice(nullptr);
    engine.scenes.Load("Empty");
    foundation::ObjectExtensions::SetActive(nullptr);
}

void Stage::AwaitBattle() {
    engine.renderer.drawsFrames = false;
    while (GamePlayer::Instance->IsBusy()) engine.Step(0);
    // Callers use GetGame() without a check after this, so a failed load has to end here.
    if (!GamePlayer::Instance->GetGame()) battle::Refuse("The battle can't be shown");
    ui::ScreenLoad::HideNow();
}

presentation::PoolSystem& Stage::GetPools() const { return *services->Resolve<presentation::PoolSystem>(); }
