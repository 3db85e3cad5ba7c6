/*
 * Moves the darkening from dialog to dialog by using two back screens in turn. ShowBack() prepares
 * backscreen1 or fades everything out, then swaps the two references, so between calls backscreen2
 * is the one in use. Independently of this, SetScreenLock() and UnsetScreenLock() switch the lock
 * screen of the tutorial on and off.
 */
#include "ui/dialogs/ManagerScreenback.h"

#include <utility>

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/dialogs/UIControlStackItem.h"

namespace ui {

ENGINE_TYPE(ManagerScreenback);

void ManagerScreenback::ShowBack(UIControlStackItem* stackItem, bool isAnimation) {
    stackItem && stackItem->Settings.HasBack() ? ShowUnder(*stackItem, isAnimation) : Brighten(isAnimation);
    std::swap(backscreen1, backscreen2);
}

void ManagerScreenback::ShowUnder(UIControlStackItem& stackItem, bool isAnimation) {
    const DialogSettings& settings = stackItem.Settings;
    // Puts the back screen just below the dialog's camera, at 3.9 for a depth of 4. UIControlStack
    // asks for steps of 2 between dialogs, which leaves room for it.
    backscreen1->SetCanvas(stackItem.GetCanvas()->GetWorldCamera()->depth - 0.1f, 0);
    if (!backscreen2->IsShow()) {
        backscreen1->Show(isAnimation, settings);
    } else if (settings.IsFullscreen()) {
        backscreen1->Show(isAnimation, settings);
        backscreen2->Hide(isAnimation);
        backscreen2->onClick.Clear();
    } else {
        // Both back screens take part here, so the darkness passes from one to the other.
        backscreen1->SwitchFlow(*backscreen2, isAnimation, settings);
    }
    // The old handler has to go even if no new one is set. Otherwise a tap would hide the dialog
    // that used this back screen before.
    backscreen1->onClick.Clear();
    if (settings.HasBackClick())
        backscreen1->onClick.Set(&stackItem, [item = engine::Ref(&stackItem)] { item->Hide(true); });
}

void ManagerScreenback::Brighten(bool isAnimation) {
    // backscreen1 may still be fading out, driven by the tween of backscreen2. Hiding only backscreen2 would
    // stop that tween and leave backscreen1 half dark.
    for (const auto& back : {backscreen1, backscreen2})
        if (back == backscreen2 || back->IsProcess()) back->Hide(isAnimation);
    // A tap during the fade-out must not reach the dialog that the back screen belonged to.
    backscreen2->onClick.Clear();
}

void ManagerScreenback::HideAll(bool isAnimation) {
    backscreen1->Hide(isAnimation);
    backscreen2->Hide(isAnimation);
}

void ManagerScreenback::Complete() {
    backscreen1->Complete();
    backscreen2->Complete();
}

void ManagerScreenback::SetScreenLock(engine::RectTransform& rtHole, engine::Event<> callback,
                                      engine::Event<> predAction) {
    foundation::SetActiveIfNot(&canvasTutorialLockScreen->GetSceneObject(), true);
    foundation::SetActiveIfNot(&tutorialLockScreen->GetSceneObject(), true);
    tutorialLockScreen->Target = &rtHole.GetSceneObject();
    tutorialLockScreen->onPointerClick = std::move(callback);
    tutorialLockScreen->onPredPointerClick = std::move(predAction);
    // If the target is destroyed, a tap anywhere runs the callback. Otherwise nothing could remove the lock.
    tutorialLockScreen->SetFollowRect([hole = engine::Ref(&rtHole)] {
        const engine::Screen& screen = engine::Engine::Get().GetScreen();
        return hole ? RectTransformExtension::GetScreenRectWithPadding(*hole)
                    : engine::Rect(0, 0, static_cast<float>(screen.width), static_cast<float>(screen.height));
    });
}

// Drops the handlers and the target before deactivating, so that nothing of this lock is left for
// the next one.
void ManagerScreenback::UnsetScreenLock() {
    tutorialLockScreen->onPointerClick.Clear();
    tutorialLockScreen->onPredPointerClick.Clear();
    tutorialLockScreen->SetFollowRect(nullptr);
    tutorialLockScreen->Target = nullptr;
    foundation::SetActiveIfNot(&tutorialLockScreen->GetSceneObject(), false);
    foundation::SetActiveIfNot(&canvasTutorialLockScreen->GetSceneObject(), false);
}

}  // namespace ui
