/*
 * Lets other code show, hide and place the resource window without holding it. Changes go through
 * TryToChange(), which looks up the present window and does nothing if there is none. Showing and
 * placing take effect within the call, while hiding ends in a callback after the slide, which
 * looks up the window again, deactivates it and then tells the caller.
 */
#include "widgets/rewards/ResourcePanel.h"

#include "engine/scene/Hooks.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/UIResourceWindow.h"

using ui::VisibilityEnum;

namespace widgets {

namespace {

// Each screen and dialog changes the panel. An error in it must not keep them from opening or closing.
template <class Change>
void TryToChange(const Change& change) {
    if (const auto window = UIResourceWindow::Instance) engine::CallHook(*window, [&] { change(*window); });
}

}  // namespace

void ShowResourceWindow(const ResourceWindowLook& look) {
    TryToChange([&](UIResourceWindow& window) {
        // Over a dialog whose canvas has a depth of 5, the panel gets 5.3, so a canvas at 6 still
        // lies above it.
        if (const auto stack = ui::UIControlStack::GetActive(); stack && look.changeLayer)
            window.SetVisibility(VisibilityEnum::OverLayerAndDisable, stack->GetLastCanvasDepth() + 0.3f);
        // A page may have covered the panel in its place. It slides in over the page, too.
        const bool slides = look.animated && (look.changeLayer || !window.IsInPlace());
        window.GetSceneObject().SetActive(true);
        UIChestPanel& chest = window.ChestPanel();
        chest.IsFastOpen = look.fastOpen;
        window.SetInteractable(look.interactable);
        window.AnimateShow(slides);
        // Leaves before the button's animation, which must not start for a button that was just
        // forced off.
        if (!look.openButtonActive) return chest.OpenButtonForceDisable();
        chest.OpenButtonForceEnable(false);
        chest.AnimateChestButton(true);
    });
}

void HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) {
    const auto& window = UIResourceWindow::Instance;
    // An inactive panel counts as hidden already. Its layer then stays as it is, even if
    // returnLayer is set.
    if (!window || !window->IsActive()) return onComplete();
    const auto complete = [returnLayer, onComplete = std::move(onComplete)] {
        // The window is looked up anew, because it may have been destroyed or replaced since the
        // slide began.
        TryToChange([&](UIResourceWindow& shown) {
            shown.ChestPanel().OpenButtonForceEnable(true);
            shown.GetSceneObject().SetActive(false);
            if (returnLayer) shown.ReturnToPreviousVisibility();
        });
        // Stands outside TryToChange(), which skips its function if there is no window. The caller
        // must hear of the end in that case, too.
        onComplete();
    };
    window->AnimateHide({window.Get(), complete}, animate);
}

void AdjustResourcePanel(const engine::Camera& camera, const ui::DialogSettings& settings) {
    // For such a dialog the panel is left exactly as it is, neither moved nor hidden, whatever
    // HasResources() says.
    if (settings.Visibility == VisibilityEnum::UnderLayer) return;
    TryToChange([&](UIResourceWindow& window) {
        window.GetSceneObject().SetActive(settings.HasResources());
        if (settings.HasResources()) window.SetVisibility(settings.Visibility, camera.depth);
    });
}

void AdjustChestPanel(const ui::DialogSettings& settings) {
    if (settings.HasResources()) UpdateChestPanel();
}

void UpdateChestPanel() {
    TryToChange([](UIResourceWindow& window) { window.ChestPanel().UpdateChestPanel(); });
}

void SetVisibleChestButtons(bool visible, bool animated) {
    TryToChange([&](UIResourceWindow& window) { window.SetVisibleChestButtons(visible, animated); });
}

void ReturnResourcePanel(bool animated) {
    TryToChange([&](UIResourceWindow& window) {
        window.GetSceneObject().SetActive(true);
        window.SetVisibility(VisibilityEnum::OverLayerAndEnable, 1);
        // The panel may have slid out. If it is still sliding, a callback waits for the end of that.
        if (!window.IsSlidingOut()) window.AnimateShow(false);
        UIChestPanel& chest = window.ChestPanel();
        // ShowResourceWindow() may have switched this on for a dialog, and the setting would
        // outlast it.
        chest.IsFastOpen = false;
        chest.OpenButtonForceEnable(false);
        chest.AnimateChestButton(animated);
    });
}

}  // namespace widgets
