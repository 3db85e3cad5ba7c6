#pragma once

#include "presentation/camera/VirtualCameraManager.h"

namespace battle_host {

// Registers what battles and their screens ask for, when the main scene opens. It lies on the object of the
// host.
class IoCClientStartup : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Ref<presentation::VirtualCameraManager> cameraManager;

    ENGINE_CLASS(IoCClientStartup, (engine::Component), (cameraManager))
};

}  // namespace battle_host
