#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"
#include "ui/controls/UIControl.h"

namespace shell {

// The play tab: the list of modes, or the page of one of them.
class ModeWindow : public ui::UIControl {
public:
    enum class ScreenMode { MAIN, DUELS, CAMPAIGN, SURVIVAL };

    // Until the first set, the one of the last run.
    ScreenMode GetMode();
    void SetMode(ScreenMode mode);
    void ShowMain() { SetMode(ScreenMode::MAIN); }
    void ShowCampaign() { SetMode(ScreenMode::CAMPAIGN); }
    void ShowDuels() { SetMode(ScreenMode::DUELS); }
    void ShowSurvival() { SetMode(ScreenMode::SURVIVAL); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void HandleEscape();

    engine::Ref<engine::SceneObject> playModeControl, mapControl, duelsControl, survivalControl;
    std::optional<ScreenMode> mode;

    ENGINE_CLASS(ModeWindow, (ui::UIControl),
                 (playModeControl, mapControl, duelsControl, survivalControl, ShowMain, ShowCampaign,
                  ShowDuels, ShowSurvival))
};

}  // namespace shell
