#pragma once

#include <optional>

#include "engine/tweens/Tween.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Covers the screen while something is waited for, but not for ever.
class UIStandbyScreen : public ui::UIControl {
public:
    static constexpr float DEFAULT_TIMEOUT = 20;

    // Calls back and hides after so many seconds.
    void Init(std::optional<float> timeoutSeconds, engine::Event<> timeoutCallback);
    // What was waited for has come.
    void Break();

    void OnStart() override;

private:
    engine::Ref<engine::SceneObject> pauseItem;
    engine::Tween sequence;

    ENGINE_CLASS(UIStandbyScreen, (ui::UIControl), (pauseItem, Break))
};

// Has no behaviour of its own.
class MaintenanceScreen : public ui::UIControl {
    ENGINE_CLASS(MaintenanceScreen, (ui::UIControl))
};

}  // namespace shell
