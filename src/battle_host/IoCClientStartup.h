#pragma once

#include "presentation/QualityManager.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace foundation {
class IoCContainer;
}

namespace battle_host {

// Registers the services that battles share with the loading screen. Call this before showing that screen.
void RegisterBrokers(foundation::IoCContainer& services);

// Registers all other services of battles when the main scene opens. Add it to the same object as GamePlayer.
class IoCClientStartup : public engine::Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Ref<presentation::VirtualCameraManager> cameraManager;
    std::unique_ptr<presentation::QualityManager> qualityManager;

    ENGINE_CLASS(IoCClientStartup, (engine::Component), (cameraManager))
};

}  // namespace battle_host
