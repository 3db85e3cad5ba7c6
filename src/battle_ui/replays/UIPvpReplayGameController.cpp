/*
 * Frames a replayed duel with one banner for each of the two players. The banners are hidden when
 * the screen starts, and are filled and shown once the battle has started. They follow the base
 * class's controls when these are hidden or shown, and the end of the battle brings up the
 * question whether to watch again.
 */
#include "battle_ui/replays/UIPvpReplayGameController.h"

#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle_ui/controls/UIReplayEndControl.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {

ENGINE_TYPE(UIPvpReplayGameController);

void UIPvpReplayGameController::OnStart() {
    UIReplayGameController::OnStart();
    ToggleBanners(false, true);
}

void UIPvpReplayGameController::HandleGameEnter() {
    UIReplayGameController::HandleGameEnter();
    ui::ScreenLoad::HideNow();
}

void UIPvpReplayGameController::HandleGameStarted() {
    UIReplayGameController::HandleGameStarted();
    // Both banners get their data before they are shown, so that they don't appear with old or
    // empty contents.
    const auto duel = game->GetSystem<battle::PvpGameCommonSystem>();
    banner0->SetData(duel->Player0);
    banner1->SetData(duel->Player1);
    ToggleBanners(true, true);
}

void UIPvpReplayGameController::HandleGameComplete() {
    UIReplayGameController::HandleGameComplete();
    AskToRewatch<UIDuelsReplayEndControl>();
}

void UIPvpReplayGameController::ToggleBanners(bool isShown, bool isAnimation) {
    for (const auto& banner : {banner0Tween, banner1Tween}) banner->Toggle(isShown, isAnimation);
}

void UIPvpReplayGameController::HideControls(bool isAnimation) {
    UIReplayGameController::HideControls(isAnimation);
    ToggleBanners(false, isAnimation);
}

void UIPvpReplayGameController::ShowControls(bool isAnimation) {
    UIReplayGameController::ShowControls(isAnimation);
    ToggleBanners(true, isAnimation);
}

}  // namespace battle_ui
