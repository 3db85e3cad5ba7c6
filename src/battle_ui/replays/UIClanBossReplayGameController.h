#pragma once

#include "battle_ui/displays/DamagePanel.h"
#include "battle_ui/replays/UIReplayGameController.h"

namespace battle_ui {

// The screen of replayed battles against a clan boss.
class UIClanBossReplayGameController : public UIReplayGameController {
public:
    void ShowControls(bool isAnimation) override;
    void HideControls(bool isAnimation) override;

    void OnCreated() override;
    void OnAppPaused(bool paused) override { UIGameControllerBase::OnAppPaused(paused); }

protected:
    void HandleGameStarted() override;
    void HandleGameComplete() override;

private:
    engine::Ref<DamagePanel> damagePanel;
    engine::Ref<ui::UITween> pauseTween;
    // Whether the pause button was shown before HideControls().
    bool safePauseState = false;

    ENGINE_CLASS(UIClanBossReplayGameController, (UIReplayGameController), (damagePanel, pauseTween))
};

}  // namespace battle_ui
