#include "ui/dialogs/AndroidEscapeKeyHandler.h"

#include "engine/types/DefineType.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/UIControlStack.h"

namespace ui {

ENGINE_TYPE(AndroidEscapeKeyHandler);

void AndroidEscapeKeyHandler::OnStart() {
    foundation::ObjectExtensions::Inject(*this);
    KeyController::RegisterHandlerWithPriority<&AndroidEscapeKeyHandler::Close>(KeyController::escape, this,
                                                                                priority);
}

void AndroidEscapeKeyHandler::OnDestroyed() {
    KeyController::UnregisterHandlerWithPriority<&AndroidEscapeKeyHandler::Close>(KeyController::escape, this,
                                                                                  priority);
}

bool AndroidEscapeKeyHandler::MayClose() const {
    const auto stack = UIControlStack::GetActive();
    const auto* item = GetSceneObject().FindComponentAbove<UIControlStackItem>(engine::Look::InactiveToo);
    return stack && item && item == stack->GetLastItem() && !stack->IsInterfaceLocked() &&
           !(settingsBroker && settingsBroker->IsTutorialActive());
}

// All open dialogs hear of a press, the lowest first, so that none is the top by another one's end.
void AndroidEscapeKeyHandler::Close() {
    auto* control = GetSceneObject().FindComponent<UIControl>();
    if (!control || isHided || !MayClose()) return;
    isHided = true;
    control->Hide();
}

}  // namespace ui
