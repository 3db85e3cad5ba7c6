#include "battle_ui/screens/UIGameControllerBase.h"

#include "engine/canvas/Canvas.h"
#include "engine/types/DefineType.h"
#include "ui/controls/KeyController.h"

using ui::KeyController;

namespace battle_ui {

ENGINE_TYPE(UIGameControllerBase);

engine::Canvas& UIGameControllerBase::RootCanvas() const {
    return GetSceneObject().FindComponentAbove<engine::Canvas>()->GetRootCanvas();
}

void UIGameControllerBase::OnEnabled() {
    UIControl::OnEnabled();
    hub.Add<&UIGameControllerBase::HandleGameEnter>(globalEvents->gameEnter, this);
    hub.Add<&UIGameControllerBase::HandleGameExit>(globalEvents->gameExit, this);
    hub.Add<&UIGameControllerBase::HandleGamePrepare>(globalEvents->gamePrepare, this);
    hub.Add<&UIGameControllerBase::HandleGameStarted>(globalEvents->GameStarted, this);
    hub.Add<&UIGameControllerBase::HandleGameComplete>(globalEvents->GameComplete, this);
    hub.Add<&UIGameControllerBase::HandleGameRestored>(globalEvents->GameRestored, this);
    hub.Add<&UIGameControllerBase::HandleTrigger>(globalEvents->GameTrigger, this);
    KeyController::RegisterHandlerWithPriority<&UIGameControllerBase::UIReturnToMapClick>(
        KeyController::escape, this, 0);
}

void UIGameControllerBase::OnDisabled() {
    hub.Clear();
    KeyController::UnregisterHandlerWithPriority<&UIGameControllerBase::UIReturnToMapClick>(
        KeyController::escape, this, 0);
    UIControl::OnDisabled();
}

void UIGameControllerBase::HandleGameExit() {
    if (!IsDestroyed()) engine::Destroy(&GetSceneObject());
}

void UIGameControllerBase::HandleGamePrepare() { uiBroker->HideResourceWindow(false, {}, false); }

void UIGameControllerBase::UIReturnToMapClick() {
    if (game->GamePlaying && !game->IsComplete()) return;
    Hide();
    gamePlayer->ExitGame();
}

}  // namespace battle_ui
