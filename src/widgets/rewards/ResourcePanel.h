#pragma once

#include "engine/core/Event.h"
#include "ui/dialogs/DialogSettings.h"

namespace engine {
class Camera;
}

// What moves the bar with the player's resources: the same for the main screen, dialogs, battles and the
// gallery. Where there is no bar nothing happens, and whoever waits for it is called at once.
namespace widgets {

struct ResourceWindowLook {
    // The chest may invite to open it.
    bool openButtonActive = true;
    bool interactable = true;
    bool animated = true;
    // A tap on the chest opens it, if it can be paid.
    bool fastOpen = true;
    // Over the topmost dialog.
    bool changeLayer = false;
};
void ShowResourceWindow(const ResourceWindowLook& look = {});
// It returns to where it lay before the last change, if wanted.
void HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate);

// For a dialog that this camera draws.
void AdjustResourcePanel(const engine::Camera& camera, const ui::DialogSettings& settings);
void AdjustChestPanel(const ui::DialogSettings& settings);
void UpdateChestPanel();
// What invites to open the star chest.
void SetVisibleChestButtons(bool visible, bool animated);
// When no dialog is open.
void ReturnResourcePanel(bool animated);

}  // namespace widgets
