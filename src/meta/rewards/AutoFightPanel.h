#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"

namespace meta {

// Counts down to the next fight, which then begins by itself. A tap on its button begins it at once.
class AutoFightPanel : public engine::Component {
public:
    // Nothing while it counts already.
    void Begin(engine::Event<> fight);
    // For whoever leaves or restarts: no fight follows any more.
    void Stop();
    // It waits while something lies over the screen, and begins anew then.
    void OnFocusChanged(bool isActiveFocus);
    void OnAutoFightTimerClick();

    void OnUpdate() override;

private:
    int32_t autoFightTimerSeconds = 5;
    engine::Ref<ui::UIButton> autoFightPanelTween;
    engine::Ref<engine::Text> autoFightPanelText;

    engine::Event<> beginFight;
    float secondsLeft = 0;
    bool isPaused = false;

    ENGINE_CLASS(AutoFightPanel, (engine::Component),
                 (autoFightTimerSeconds, autoFightPanelTween, autoFightPanelText, OnAutoFightTimerClick))
};

}  // namespace meta
