#pragma once

#include <optional>

#include "engine/tweens/Tween.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Covers the screen while the game waits for something, until a timeout.
class UIStandbyScreen : public ui::UIControl {
public:
    static constexpr float DEFAULT_TIMEOUT = 20;

    // Starts the timeout, after which the screen calls back and hides.
    void Init(std::optional<float> timeoutSeconds, engine::Event<> timeoutCallback);
    // Hides the screen before the timeout, without calling back.
    void Break();

    void OnStart() override;

private:
    engine::Ref<engine::SceneObject> pauseItem;
    engine::Tween sequence;

    ENGINE_CLASS(UIStandbyScreen, (ui::UIControl), (pauseItem, Break))
};

// Tells the player that the server is under maintenance. Nothing opens this screen.
class MaintenanceScreen : public ui::UIControl {
    ENGINE_CLASS(MaintenanceScreen, (ui::UIControl))
};

}  // namespace shell
