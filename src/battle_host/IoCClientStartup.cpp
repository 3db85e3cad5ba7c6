/*
 * Fills the service container that battle code looks its dependencies up in, in two stages.
 * RegisterBrokers() adds the brokers that must exist before the main scene. OnCreated() runs when
 * that scene's component is created, and adds what needs scene objects or belongs to battles
 * alone, such as the camera manager, the pools and the player. The quality manager stays outside
 * the container: this component owns it and shuts it down in OnDestroyed().
 */
#include "battle_host/IoCClientStartup.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/brokers/NetworkBroker.h"
#include "battle_host/brokers/SettingsBroker.h"
#include "battle_host/brokers/UIBroker.h"
#include "battle_host/injections/AdEnergyInjection.h"
#include "battle_host/injections/CampaignGameControlInjection.h"
#include "battle_host/injections/ClanBossControlInjection.h"
#include "battle_host/injections/PvpGameControlInjection.h"
#include "battle_host/injections/SurvivalGameControlInjection.h"
#include "battle_host/saving/PositionSaver.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

using namespace battle_ui;

namespace battle_host {

ENGINE_TYPE(IoCClientStartup);

// The container is a parameter here, while OnCreated() fetches it itself. GetGlobalEvents() is
// called on the class, so no GamePlayer object has to exist yet.
void RegisterBrokers(foundation::IoCContainer& services) {
    services.RegisterSingleton<foundation::ISettingsBroker, SettingsBroker>();
    services.RegisterSingleton<IAnalyticsManagerBroker, AnalyticsManagerBroker>();
    services.RegisterSingleton(GamePlayer::GetGlobalEvents());
    services.RegisterSingleton<foundation::IAdsManagerBroker, AdsManagerBroker>();
    services.RegisterSingleton<INetworkBroker, NetworkBroker>();
}

void IoCClientStartup::OnCreated() {
    const auto& services = foundation::ObjectExtensions::GetIoC();
    // Without a container nothing is registered, and qualityManager stays null.
    if (!services) return;
    const auto pools = std::make_shared<presentation::PoolSystem>();
    // Pools and effects need each other. The effects take the pools in their constructor, and the
    // pools receive the effects afterwards through Initialize(), so this order can't be swapped.
    const auto effects = std::make_shared<presentation::FXSystem>(*pools);
    pools->Initialize(*effects);
    services->RegisterSingleton(*cameraManager);
    services->RegisterSingleton(pools);
    services->RegisterSingleton(effects);
    // The result of the search is dereferenced at once, so GamePlayer has to be on this scene
    // object already.
    services->RegisterSingleton<foundation::IGamePlayer>(*GetSceneObject().FindComponent<GamePlayer>());
    services->RegisterSingleton<IPositionSaver, PositionSaver>();
    services->RegisterSingleton<ui::IUIBroker, UIBroker>();
    services->RegisterSingleton<IEnableInvulnerableRequest, MockupEnableInvulnerable>();
    services->RegisterSingleton<IBonusGameControlInjection, BonusGameControlInjection>();
    services->Register<ICampaignGameControlInjection, CampaignGameControlInjection>();
    services->Register<IAdEnergyInjection, AdEnergyInjection>();
    services->Register<IPvpGameControlInjection, PvpGameControlInjection>();
    services->Register<IClanBossControlInjection, ClanBossControlInjection>();
    services->Register<ISurvivalGameControlInjection, SurvivalGameControlInjection>();
    qualityManager = std::make_unique<presentation::QualityManager>();
}

void IoCClientStartup::OnDestroyed() {
    // Null if OnCreated() returned early for lack of a container.
    if (qualityManager) qualityManager->Destroy();
}

}  // namespace battle_host
