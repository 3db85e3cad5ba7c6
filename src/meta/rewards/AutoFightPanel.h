#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"

namespace meta {

// The countdown to the next fight, which then starts by itself. A tap on the button starts it immediately.
class AutoFightPanel : public engine::Component {
public:
    // Starts the countdown, unless it is already running.
    void Begin(engine::Event<> fight);
    // Cancels the countdown when the player leaves or fights again.
    void Stop();
    // While a dialog covers the screen, the countdown is stopped. It then starts again from the beginning.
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
