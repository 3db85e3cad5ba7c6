/*
 * Declares the duel replay screen, which extends the common replay screen with two player banners
 * that appear and disappear together.
 */
#pragma once

#include "battle_ui/displays/UIPvpPlayerBanner.h"
#include "battle_ui/replays/UIReplayGameController.h"

namespace battle_ui {

// The screen of replayed duels.
class UIPvpReplayGameController : public UIReplayGameController {
public:
    void ShowControls(bool isAnimation) override;
    void HideControls(bool isAnimation) override;

    void OnStart() override;

protected:
    void HandleGameEnter() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;

private:
    void ToggleBanners(bool isShown, bool isAnimation);

    // Each player has a banner for the contents and a tween that moves it, so the pairs must match
    // in the scene.
    engine::Ref<UIPvpPlayerBanner> banner0, banner1;
    engine::Ref<ui::UITween> banner0Tween, banner1Tween;

    ENGINE_CLASS(UIPvpReplayGameController, (UIReplayGameController),
                 (banner0, banner1, banner0Tween, banner1Tween))
};

}  // namespace battle_ui
