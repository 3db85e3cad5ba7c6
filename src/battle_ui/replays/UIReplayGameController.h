#pragma once

#include "battle_ui/screens/UIGameControllerBase.h"
#include "ui/dialogs/UIControlStack.h"

namespace battle_ui {

// The base of the screens of replays, which can only be watched, paused, sped up, restarted and left.
class UIReplayGameController : public UIGameControllerBase {
public:
    void ClickTogglePausePlay();
    void UpdateTogglePausePlay();
    void ClickRestart() { gamePlayer->Restart(); }
    void ClickExit() { Return(); }

    void OnStart() override { UpdateTogglePausePlay(); }
    void OnDisabled() override;
    // Pauses the replay until the player resumes it.
    void OnAppPaused(bool paused) override;

protected:
    void HandleGameEnter() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    virtual void Return() { gamePlayer->ExitGame(); }

    // Asks whether to watch the replay again. If the dialog can't be shown, the replay is left.
    template <class Dialog>
    void AskToRewatch(const std::function<void(Dialog&)>& fill = {}) {
        const auto prepare = [&](Dialog& dialog) {
            if (fill) fill(dialog);
            dialog.RewatchClick.Add(this, [this](auto&) { RewatchHandler(); });
            dialog.GoHomeClick.Add(this, [this](auto&) { GoHomeHandler(); });
            dialog.HideEvent.template Add<&UIReplayGameController::HideHandler>(this);
        };
        endControl = ui::UIControlStack::GetActive()->Show<Dialog>(ui::DialogMode::Popup, prepare);
        if (!endControl) Return();
    }

private:
    void RewatchHandler();
    void GoHomeHandler();
    // Leaves the replay if the dialog was closed without an answer.
    void HideHandler(ui::UIControl& dialog, bool animated);

    engine::Ref<UIReplayControl> uiReplayControl;
    engine::Ref<engine::SceneObject> pauseButton, playButton;
    // The end dialog, until the player has answered.
    engine::Ref<ui::UIControl> endControl;

    ENGINE_CLASS(UIReplayGameController, (UIGameControllerBase),
                 (uiReplayControl, pauseButton, playButton, ClickTogglePausePlay, ClickRestart, ClickExit))
};

}  // namespace battle_ui
