/*
 * Decides who may react to the back key and closes a dialog with it. While enabled, the component
 * is registered with KeyController, whose call to Close() hides the UIControl on the same object
 * if MayClose() agrees. The two free functions read the active UIControlStack, and without one
 * they refuse the key.
 */
#include "ui/dialogs/AndroidEscapeKeyHandler.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/InterfaceLock.h"
#include "ui/dialogs/OverLoading.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIControlStack.h"

namespace ui {

ENGINE_TYPE(AndroidEscapeKeyHandler);

bool IsBackKeyFree() {
    const auto stack = UIControlStack::GetActive();
    return stack && stack->IsEmpty() && !stack->IsInterfaceLocked() && !ScreenLoad::IsLoading();
}

bool IsBackKeyFor(const UIControlStackItem& dialog) {
    const auto stack = UIControlStack::GetActive();
    // Don't close a dialog below the loading screen, because it may still have to hide that screen.
    if (!stack || stack->GetLastItem() != &dialog || ScreenLoad::IsActive()) return false;
    // A dialog holds the lock if its Owner has an InterfaceLock.
    const auto isHolding = [](const engine::Ref<UIControlStackItem>& item) {
        return item->Owner && item->Owner->GetSceneObject().FindComponent<InterfaceLock>();
    };
    // If dialog A holds the lock and B lies on top, B may close. A may not close while it is on
    // top itself, nor may a dialog if the lock comes from outside the stack.
    return !stack->IsInterfaceLocked() ||
           (!isHolding(stack->GetLastItem()) && std::ranges::any_of(stack->GetStack(true), isHolding));
}

void AndroidEscapeKeyHandler::OnEnabled() {
    foundation::ObjectExtensions::Inject(*this);
    KeyController::RegisterHandlerWithPriority<&AndroidEscapeKeyHandler::Close>(KeyController::escape, this,
                                                                                priority);
}

void AndroidEscapeKeyHandler::OnDisabled() {
    KeyController::UnregisterHandlerWithPriority<&AndroidEscapeKeyHandler::Close>(KeyController::escape, this,
                                                                                  priority);
}

bool AndroidEscapeKeyHandler::MayClose() const {
    // Below an OverLoading, neither the stack nor the tutorial is consulted.
    if (GetSceneObject().FindComponentAbove<OverLoading>()) return true;
    const auto* item = GetSceneObject().FindComponentAbove<UIControlStackItem>(engine::Look::InactiveToo);
    return item && IsBackKeyFor(*item) && !(settingsBroker && settingsBroker->IsTutorialActive());
}

// KeyController calls this for all dialogs, the lowest first. In the opposite order, each closing dialog
// would let the next one close, too.
void AndroidEscapeKeyHandler::Close() {
    auto* control = GetSceneObject().FindComponent<UIControl>();
    if (!control || isHided || !mayBeLeft || !MayClose()) return;
    // Set before hiding, so that another key press during the hide animation doesn't call Hide()
    // again.
    isHided = true;
    control->Hide();
}

}  // namespace ui
