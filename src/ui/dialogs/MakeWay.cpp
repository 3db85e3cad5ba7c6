/*
 * Hides everything if the active stack has a root item, and otherwise all dialogs but the lowest.
 */
#include "ui/dialogs/MakeWay.h"

#include "ui/dialogs/UIControlStack.h"

namespace ui {

void MakeWay() {
    const auto stack = UIControlStack::GetActive();
    if (!stack) return;
    if (stack->GetRootItem()) return stack->HideAll(true);
    for (const auto& item : stack->GetStack(true))
        if (item && item != stack->GetFirstItem()) item->Hide(false);
}

}  // namespace ui
