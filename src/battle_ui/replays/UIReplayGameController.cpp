/*
 * Lets a replay be paused, resumed, restarted and left, and handles the answer to the end dialog.
 * The reference endControl marks an open question: the handler that takes it first decides what
 * happens, and the others then do nothing.
 */
#include "battle_ui/replays/UIReplayGameController.h"

#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"

namespace battle_ui {

ENGINE_TYPE(UIReplayGameController);

void UIReplayGameController::OnDisabled() {
    endControl = nullptr;
    UIGameControllerBase::OnDisabled();
}

void UIReplayGameController::ClickTogglePausePlay() {
    game->SetPaused(!game->IsPaused());
    UpdateTogglePausePlay();
}

void UIReplayGameController::UpdateTogglePausePlay() {
    pauseButton->SetActive(!game->IsPaused());
    playButton->SetActive(game->IsPaused());
}

void UIReplayGameController::OnAppPaused(bool paused) {
    // Without the second check, the toggle would resume a replay that the player had already
    // paused.
    if (paused && !game->IsPaused()) ClickTogglePausePlay();
}

void UIReplayGameController::HandleGameEnter() {
    UIGameControllerBase::HandleGameEnter();
    uiReplayControl->SetActive(false);
}

void UIReplayGameController::HandleGameStarted() {
    UIGameControllerBase::HandleGameStarted();
    uiReplayControl->SetActive(true);
    if (auto* sounds = foundation::SoundManager::GetInstance()) {
        sounds->PlayGameStarted();
        sounds->PlayBattleMusic();
    }
}

void UIReplayGameController::HandleGameComplete() {
    UIGameControllerBase::HandleGameComplete();
    uiReplayControl->SetActive(false);
}

void UIReplayGameController::RewatchHandler() {
    if (!endControl) return;
    // The reference is cleared before Hide(), so that HideHandler() finds it null and doesn't
    // leave the replay that is about to restart.
    std::exchange(endControl, nullptr)->Hide();
    gamePlayer->Restart();
}

void UIReplayGameController::GoHomeHandler() {
    if (!endControl) return;
    std::exchange(endControl, nullptr)->Hide();
    Return();
}

void UIReplayGameController::HideHandler(ui::UIControl&, bool) {
    if (std::exchange(endControl, nullptr)) Return();
}

}  // namespace battle_ui
