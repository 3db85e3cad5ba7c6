#pragma once

#include "engine/core/Event.h"
#include "ui/dialogs/DialogSettings.h"

namespace engine {
class Camera;
}

// Shows, hides and moves the resource panel, for the main screen, dialogs, battles and the gallery. If there
// is no panel, these functions do nothing and call back immediately.
namespace widgets {

struct ResourceWindowLook {
    // Whether the chest may show a button to open it.
    bool openButtonActive = true;
    bool interactable = true;
    bool animated = true;
    // Whether a tap opens a chest that the player can pay for, instead of the chest shop.
    bool fastOpen = true;
    // Whether the panel moves over the topmost dialog.
    bool changeLayer = false;
};
void ShowResourceWindow(const ResourceWindowLook& look = {});
// returnLayer moves the panel back to where it was before the last change.
void HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate);

// Places the panel as a dialog's settings demand. The camera is the dialog's.
void AdjustResourcePanel(const engine::Camera& camera, const ui::DialogSettings& settings);
void AdjustChestPanel(const ui::DialogSettings& settings);
void UpdateChestPanel();
// Shows or hides the buttons that open the star chest.
void SetVisibleChestButtons(bool visible, bool animated);
// Returns the panel to the main screen when the last dialog has closed.
void ReturnResourcePanel(bool animated);

}  // namespace widgets
