#pragma once

#include "engine/scene/Component.h"

namespace shell {

// Keeps the screen on until ten minutes after the last input, unless the device's own timeout is chosen.
class ScreenTimeout : public engine::Component {
public:
    static constexpr double SLEEP_TIMEOUT_10_MINUTES = 600;

    // Creates the component once per run.
    static void Initialize();

    void OnUpdate() override;

private:
    static inline engine::Ref<ScreenTimeout> screenTimeout;
    double lastInteractionTime = 0;

    ENGINE_CLASS(ScreenTimeout, (engine::Component))
};

}  // namespace shell
