#pragma once

#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/QualityManager.h"

namespace foundation {
class IoCContainer;
}

namespace battle_host {

// What also the loading screen asks for: each start of the client registers it before it shows one.
void RegisterBrokers(foundation::IoCContainer& services);

// Registers what battles and their screens ask for, when the main scene opens. It lies on the object of the
// host.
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
