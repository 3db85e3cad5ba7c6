#include "widgets/rewards/ResourcePanel.h"

#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/UIResourceWindow.h"

using ui::VisibilityEnum;

namespace widgets {

void ShowResourceWindow(const ResourceWindowLook& look) {
    const auto& window = UIResourceWindow::Instance;
    if (!window) return;
    if (const auto stack = ui::UIControlStack::GetActive(); stack && look.changeLayer)
        window->SetVisibility(VisibilityEnum::OverLayerAndDisable, stack->GetLastCanvasDepth() + 0.3f);
    const bool slides = look.animated && !window->IsInPlace();
    window->GetSceneObject().SetActive(true);
    UIChestPanel& chest = window->ChestPanel();
    chest.IsFastOpen = look.fastOpen;
    window->SetInteractable(look.interactable);
    window->AnimateShow(slides);
    if (!look.openButtonActive) return chest.OpenButtonForceDisable();
    chest.OpenButtonForceEnable(false);
    chest.AnimateChestButton(true);
}

void HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) {
    const auto& window = UIResourceWindow::Instance;
    if (!window || !window->IsActive()) return onComplete();
    const auto complete = [window, returnLayer, onComplete = std::move(onComplete)] {
        window->ChestPanel().OpenButtonForceEnable(true);
        window->GetSceneObject().SetActive(false);
        if (returnLayer) window->ReturnToPreviousVisibility();
        onComplete();
    };
    window->AnimateHide({window.Get(), complete}, animate);
}

void AdjustResourcePanel(const engine::Camera& camera, const ui::DialogSettings& settings) {
    const auto& window = UIResourceWindow::Instance;
    if (!window || settings.Visibility == VisibilityEnum::UnderLayer) return;
    window->GetSceneObject().SetActive(settings.HasResources());
    if (settings.HasResources()) window->SetVisibility(settings.Visibility, camera.depth);
}

void AdjustChestPanel(const ui::DialogSettings& settings) {
    if (settings.HasResources()) UpdateChestPanel();
}

void UpdateChestPanel() {
    if (const auto& window = UIResourceWindow::Instance) window->ChestPanel().UpdateChestPanel();
}

void SetVisibleChestButtons(bool visible, bool animated) {
    if (const auto& window = UIResourceWindow::Instance) window->SetVisibleChestButtons(visible, animated);
}

void ReturnResourcePanel(bool animated) {
    const auto& window = UIResourceWindow::Instance;
    if (!window) return;
    window->GetSceneObject().SetActive(true);
    window->SetVisibility(VisibilityEnum::OverLayerAndEnable, 1);
    UIChestPanel& chest = window->ChestPanel();
    chest.IsFastOpen = false;
    chest.OpenButtonForceEnable(false);
    chest.AnimateChestButton(animated);
}

}  // namespace widgets
