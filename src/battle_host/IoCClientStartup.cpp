#include "battle_host/IoCClientStartup.h"

#include "battle_host/GamePlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace battle_host {

ENGINE_TYPE(IoCClientStartup);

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
}

}  // namespace battle_host
