#include "ui/dialogs/InterfaceLock.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(InterfaceLock);

void InterfaceLock::Hold(UIControlStack& locked, UIControl& control, engine::Event<> before,
                         engine::Event<> after) {
    stack = &locked;
    beforeUnlock = std::move(before);
    afterUnlock = std::move(after);
    control.HideCompleteEvent.Add<&InterfaceLock::Release>(this);
}

void InterfaceLock::Release(UIControl&) {
    isReleased = true;
    beforeUnlock();
    if (stack) stack->UnlockInterface();
    afterUnlock();
}

void InterfaceLock::OnDestroyed() {
    // Don't unlock twice: since the hide, another dialog may have locked the interface.
    if (!isReleased && stack) stack->UnlockInterface();
}

}  // namespace ui
