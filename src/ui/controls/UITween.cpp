/*
 * Runs the show and hide life cycle that concrete animations plug into. In TwoWayTween, Show() and
 * Hide() stop what is running and start a tween, whose completion goes through EndShow() or
 * EndHide(). These set the final state before the event is raised. An animation cut off by
 * disabling is remembered in leftEnd and finished on the next enabling.
 */
#include "ui/controls/UITween.h"

#include <utility>

#include "engine/canvas/Canvas.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UITween);
ENGINE_TYPE(TwoWayTween);

void UITween::Kill(bool complete) {
    showTween.Kill(complete);
    hideTween.Kill(complete);
}

bool UITween::TryToggle(bool isShow, bool isAnimation) {
    // An object that is being hidden counts as not shown, so a show request during a hide goes
    // through.
    if (isShow == IsActiveAndNotHidding()) return false;
    Toggle(isShow, isAnimation);
    return true;
}

void UITween::TryKill(bool complete) {
    if (IsInProgress()) Kill(complete);
}

bool UITween::IsActiveAndNotHidding() const { return GetSceneObject().IsActive() && !IsHiding(); }

engine::Canvas* UITween::GetCanvas() const {
    return GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
}

// The tweens are cleared first, because a handler or OnDisabled() may call Kill().
void UITween::EndShow() {
    showTween = {};
    isShowed = true;
    EventShowComplete();
}

void UITween::EndHide(bool isDisabled) {
    hideTween = {};
    isShowed = false;
    if (isDisabled) GetSceneObject().SetActive(false);
    EventHideComplete();
}

void TwoWayTween::OnEnabled() {
    // leftEnd is cleared before the call, because IsHiding() would otherwise still report a hide.
    if (const auto end = std::exchange(leftEnd, nullptr)) (this->*end)();
}

void TwoWayTween::OnDisabled() {
    // If the object itself was deactivated, it is hidden already. Otherwise OnEnabled() completes the hide.
    const bool isHiding = IsHiding() && GetSceneObject().IsActive();
    // This must come before the kill, after which IsShowing() would be false.
    leftEnd = IsShowing() ? &TwoWayTween::EndShow : isHiding ? &TwoWayTween::EndHide : nullptr;
    UITween::Kill(false);
}

void TwoWayTween::Show(bool isAnimation) {
    // Activating the object below can run OnEnabled(), which would finish the old animation if
    // leftEnd were still set.
    leftEnd = nullptr;
    UITween::Kill(false);
    if (!FindParts()) return;
    GetSceneObject().SetActive(true);
    if (!isAnimation) return EndShow();
    SetStart();
    showTween = AnimateShow().SetDelay(showDelay).OnComplete(this, [this] { EndShow(); });
}

void TwoWayTween::Hide(bool isAnimation) {
    if (!IsActiveAndNotHidding()) return;
    leftEnd = nullptr;
    UITween::Kill(false);
    if (!FindParts()) return;
    if (isAnimation)
        hideTween = AnimateHide().SetDelay(hideDelay).OnComplete(this, [this] { EndHide(); });
    else
        EndHide();
}

void TwoWayTween::EndShow() {
    SetShown();
    UITween::EndShow();
}

void TwoWayTween::EndHide() {
    SetHidden();
    UITween::EndHide(IsDisabledWhenHidden());
}

}  // namespace ui
