#pragma once

#include "ui/dialogs/Backscreen.h"
#include "ui/graphics/UILockScreenEx.h"

namespace ui {

class UIControlStackItem;

// Keeps a back screen under the topmost dialog that needs one. Cross-fades between two back screens.
class ManagerScreenback : public engine::Component {
public:
    // Moves the back screen under this dialog, or fades it out if the dialog is null or needs no back screen.
    void ShowBack(UIControlStackItem* stackItem, bool isAnimation);
    void HideAll(bool isAnimation);
    // Jumps to the end of running fades.
    void Complete();

    // Blocks all touches except taps on rtHole. predAction runs before the target's handlers, callback after.
    void SetScreenLock(engine::RectTransform& rtHole, engine::Event<> callback, engine::Event<> predAction);
    void UnsetScreenLock();

private:
    void ShowUnder(UIControlStackItem& stackItem, bool isAnimation);
    void Brighten(bool isAnimation);

    engine::Ref<UILockScreenEx> tutorialLockScreen;
    engine::Ref<engine::Canvas> canvasTutorialLockScreen;
    engine::Ref<Backscreen> backscreen1;  // to be used next
    engine::Ref<Backscreen> backscreen2;  // in use

    ENGINE_CLASS(ManagerScreenback, (engine::Component),
                 (tutorialLockScreen, canvasTutorialLockScreen, backscreen1, backscreen2))
};

}  // namespace ui
