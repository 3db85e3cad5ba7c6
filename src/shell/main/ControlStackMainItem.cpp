#include "shell/main/ControlStackMainItem.h"

#include "engine/types/DefineType.h"
#include "shell/main/MainController.h"
#include "ui/controls/BubbleBase.h"

namespace shell {

ENGINE_TYPE(ControlStackMainItem);

namespace {

// None while the scene opens or closes.
engine::SceneObject* FindCanvas() {
    return MainController::Instance ? &MainController::Instance->Canvas().GetSceneObject() : nullptr;
}

}  // namespace

void ControlStackMainItem::OnDisableInStack() {
    engine::SceneObject* const canvas = FindCanvas();
    if (!canvas) return;
    canvas->SetActive(false);
    ui::BubbleBase::Clear();
}

void ControlStackMainItem::OnEnableInStack() {
    engine::SceneObject* const canvas = FindCanvas();
    if (!canvas) return;
    canvas->SetActive(true);
    MainController::Instance->Canvas().GetCamera().depth = 1;
    ui::BubbleBase::Clear();
}

void ControlStackMainItem::AdjustResourcePanel(bool animated) { widgets::ReturnResourcePanel(animated); }

void ControlStackMainItem::OnDisabled() {
    engine::SceneObject* const canvas = FindCanvas();
    if (!canvas) return;
    safeState = true;
    safeWindowState = canvas->IsActive();
    canvas->SetActive(false);
    widgets::HideResourceWindow(false, {}, false);
}

void ControlStackMainItem::OnEnabled() {
    engine::SceneObject* const canvas = FindCanvas();
    if (!canvas || !std::exchange(safeState, false)) return;
    widgets::ShowResourceWindow({.animated = false, .fastOpen = false});
    canvas->SetActive(safeWindowState);
}

}  // namespace shell
