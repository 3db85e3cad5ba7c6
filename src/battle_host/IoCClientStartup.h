#pragma once

#include "presentation/QualityManager.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace foundation {
class IoCContainer;
}

namespace battle_host {

// Registers the services that the loading screen needs, too. Has to be called before it is first shown.
void RegisterBrokers(foundation::IoCContainer& services);

// Registers what battles and their screens need when the main scene opens. Belongs on GamePlayer's object.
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
