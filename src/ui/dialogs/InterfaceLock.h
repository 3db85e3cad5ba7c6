#pragma once

#include "ui/dialogs/UIControlStack.h"

namespace ui {

// Keeps the interface of a stack locked until the dialog on the same object has hidden or is destroyed.
class InterfaceLock : public engine::Component {
public:
    void Hold(UIControlStack& locked, UIControl& control, engine::Event<> before, engine::Event<> after);

    void OnDestroyed() override;

private:
    void Release(UIControl&);

    engine::Ref<UIControlStack> stack;
    engine::Event<> beforeUnlock, afterUnlock;
    bool isReleased = false;

    ENGINE_CLASS(InterfaceLock, (engine::Component))
};

}  // namespace ui
