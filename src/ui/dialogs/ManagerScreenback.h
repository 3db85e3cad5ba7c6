#pragma once

#include "ui/dialogs/Backscreen.h"
#include "ui/graphics/UILockScreenEx.h"

namespace ui {

class UIControlStackItem;

// Keeps one of two back screens under the top dialog of a stack; the other one takes over when that changes.
class ManagerScreenback : public engine::Component {
public:
    // Without a dialog, or for one that wants no back screen, it gets bright.
    void ShowBack(UIControlStackItem* stackItem, bool isAnimation);
    void HideAll(bool isAnimation);
    // Ends what both are doing at once.
    void Complete();

    // Lets only taps on a target through. The actions run after and before the target's own.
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
