#pragma once

#include "engine/scene/Component.h"

namespace shell {

// Keeps the screen bright until nobody has touched it for ten minutes, unless the player leaves that to his
// device.
class ScreenTimeout : public engine::Component {
public:
    static constexpr double SLEEP_TIMEOUT_10_MINUTES = 600;

    // Once for the whole run.
    static void Initialize();

    void OnUpdate() override;

private:
    static inline engine::Ref<ScreenTimeout> screenTimeout;
    double lastInteractionTime = 0;

    ENGINE_CLASS(ScreenTimeout, (engine::Component))
};

}  // namespace shell
