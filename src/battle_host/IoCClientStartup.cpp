#include "battle_host/IoCClientStartup.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/brokers/NetworkBroker.h"
#include "battle_host/brokers/SettingsBroker.h"
#include "battle_host/brokers/UIBroker.h"
#include "battle_host/injections/CampaignGameControlInjection.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace battle_host {

ENGINE_TYPE(IoCClientStartup);

void RegisterBrokers(foundation::IoCContainer& services) {
    services.RegisterSingleton<foundation::ISettingsBroker, SettingsBroker>();
    services.RegisterSingleton<battle_ui::IAnalyticsManagerBroker, AnalyticsManagerBroker>();
    services.RegisterSingleton(GamePlayer::GetGlobalEvents());
    services.RegisterSingleton<foundation::IAdsManagerBroker, AdsManagerBroker>();
    services.RegisterSingleton<battle_ui::INetworkBroker, NetworkBroker>();
}

void IoCClientStartup::OnCreated() {
    const auto& services = foundation::ObjectExtensions::GetIoC();
    if (!services) return;
    const auto pools = std::make_shared<presentation::PoolSystem>();
    const auto effects = std::make_shared<presentation::FXSystem>(*pools);
    pools->Initialize(*effects);
    services->RegisterSingleton(*cameraManager);
    services->RegisterSingleton(pools);
    services->RegisterSingleton(effects);
    services->RegisterSingleton<foundation::IGamePlayer>(*GetSceneObject().FindComponent<GamePlayer>());
    services->RegisterSingleton<ui::IUIBroker, UIBroker>();
    services->RegisterSingleton<battle_ui::IEnableInvulnerableRequest, MockupEnableInvulnerable>();
    services->RegisterSingleton<battle_ui::IBonusGameControlInjection, BonusGameControlInjection>();
    services->Register<battle_ui::ICampaignGameControlInjection, CampaignGameControlInjection>();
}

}  // namespace battle_host
