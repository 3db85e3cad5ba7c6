/*
 * Shows and hides the main canvas for its dialog stack. The two stack callbacks switch the canvas
 * directly and clear bubbles and hints, while OnDisabled() saves its state and OnEnabled()
 * restores it. These four do nothing while there is no main controller.
 */
#include "shell/main/ControlStackMainItem.h"

#include "engine/types/DefineType.h"
#include "shell/main/MainController.h"
#include "ui/controls/BubbleBase.h"
#include "widgets/hints/HintBase.h"

namespace shell {

ENGINE_TYPE(ControlStackMainItem);

namespace {

// Returns null while the main scene is being loaded or closed.
engine::SceneObject* FindCanvas() {
    return MainController::Instance ? &MainController::Instance->Canvas().GetSceneObject() : nullptr;
}

void ClearBubbles() {
    ui::BubbleBase::Clear();
    widgets::HintBase::Clear();
}

}  // namespace

void ControlStackMainItem::OnDisableInStack() {
    engine::SceneObject* const canvas = FindCanvas();
    if (!canvas) return;
    canvas->SetActive(false);
    ClearBubbles();
}

void ControlStackMainItem::OnEnableInStack() {
    engine::SceneObject* const canvas = FindCanvas();
    if (!canvas) return;
    canvas->SetActive(true);
    MainController::Instance->Canvas().GetCamera().depth = 1;
    ClearBubbles();
}

void ControlStackMainItem::AdjustResourcePanel(bool animated) { widgets::ReturnResourcePanel(animated); }

void ControlStackMainItem::OnDisabled() {
    engine::SceneObject* const canvas = FindCanvas();
    if (!canvas) return;
    safeState = true;
    // Read before the canvas is hidden on the next line, otherwise the saved state would be false
    // each time.
    safeWindowState = canvas->IsActive();
    canvas->SetActive(false);
    widgets::HideResourceWindow(false, {}, false);
}

void ControlStackMainItem::OnEnabled() {
    engine::SceneObject* const canvas = FindCanvas();
    // Without an earlier OnDisabled() there is nothing to restore. If a dialog covered the screen
    // then, the saved state is false and the canvas stays hidden.
    if (!canvas || !std::exchange(safeState, false)) return;
    widgets::ShowResourceWindow({.animated = false, .fastOpen = false});
    canvas->SetActive(safeWindowState);
}

}  // namespace shell
