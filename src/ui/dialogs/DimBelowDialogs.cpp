/*
 * Moves the alpha of a group a little each frame, towards 0 while the active stack has a dialog
 * and towards 1 otherwise.
 */
#include "ui/dialogs/DimBelowDialogs.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/dialogs/UIControlStackItem.h"

namespace ui {

ENGINE_TYPE(DimBelowDialogs);

void DimBelowDialogs::OnEnabled() {
    isOfDialog =
        GetSceneObject().FindComponentAbove<UIControlStackItem>(engine::Look::InactiveToo) != nullptr;
    // Starts at the final alpha, so that a badge enabled below an open dialog doesn't flash.
    group->SetAlpha(IsBelow() ? 0 : 1);
}

bool DimBelowDialogs::IsBelow() const {
    const auto stack = UIControlStack::GetActive();
    return !isOfDialog && stack && !stack->IsEmpty();
}

void DimBelowDialogs::OnUpdate() {
    constexpr float seconds = 0.3f;
    const float change = engine::Engine::Get().time.frame / seconds;
    const float alpha = std::clamp(group->GetAlpha() + (IsBelow() ? -change : change), 0.0f, 1.0f);
    if (alpha != group->GetAlpha()) group->SetAlpha(alpha);
}

}  // namespace ui
