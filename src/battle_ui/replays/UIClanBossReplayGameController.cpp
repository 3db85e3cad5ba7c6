/*
 * Adds a pause button and a damage panel to the replay screen, showing both when the battle starts
 * and hiding them at its end. HideControls() and ShowControls() work as a pair: the first
 * remembers whether the button was active, and the second brings it back only then.
 */
#include "battle_ui/replays/UIClanBossReplayGameController.h"

#include "battle_ui/controls/UIReplayEndControl.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {

ENGINE_TYPE(UIClanBossReplayGameController);

void UIClanBossReplayGameController::OnCreated() {
    UIReplayGameController::OnCreated();
    pauseTween->GetSceneObject().SetActive(false);
    damagePanel->GetSceneObject().SetActive(false);
}

void UIClanBossReplayGameController::HandleGameStarted() {
    UIReplayGameController::HandleGameStarted();
    pauseTween->TryToggle(true, true);
    damagePanel->GetSceneObject().SetActive(true);
    ui::ScreenLoad::HideNow();
}

void UIClanBossReplayGameController::HandleGameComplete() {
    UIReplayGameController::HandleGameComplete();
    pauseTween->Hide(true);
    AskToRewatch<UIDuelsReplayEndControl>();
    damagePanel->GetSceneObject().SetActive(false);
}

void UIClanBossReplayGameController::HideControls(bool isAnimation) {
    UIReplayGameController::HideControls(isAnimation);
    // Has to be read before Hide(), which can change the answer.
    safePauseState = pauseTween->GetSceneObject().IsActive();
    pauseTween->Hide(isAnimation);
    damagePanel->GetSceneObject().SetActive(false);
}

void UIClanBossReplayGameController::ShowControls(bool isAnimation) {
    UIReplayGameController::ShowControls(isAnimation);
    if (safePauseState) pauseTween->Show(isAnimation);
    // The panel needs no saved state: before the battle starts, isGameStarted is false and keeps
    // it hidden.
    damagePanel->GetSceneObject().SetActive(isGameStarted);
}

}  // namespace battle_ui
