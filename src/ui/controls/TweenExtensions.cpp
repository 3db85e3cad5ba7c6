/*
 * Shows or hides buttons and controls through the UITween on the same object. The components are
 * looked up anew on each call by Require(), which throws with the given message if one is missing.
 */
#include "ui/controls/TweenExtensions.h"

#include <stdexcept>

#include "engine/canvas/CanvasGroup.h"
#include "ui/controls/UITween.h"

namespace ui {

namespace {

template <class T>
T& Require(const engine::Component& component, const char* message) {
    T* found = component.GetSceneObject().FindComponent<T>();
    if (!found) throw std::logic_error(message);
    return *found;
}

constexpr auto buttonFault = "UIButton don't has UITween component";
constexpr auto controlFault = "UIControl don't has UITween component";

void Hide(const engine::Component& component, bool isAnimation, bool isForce, const char* fault) {
    Require<UITween>(component, fault).Hide(isAnimation);
    // The CanvasGroup is looked up only for a forced hide, after the tween was told to hide. Alpha
    // 0 then applies without waiting for an animation.
    if (isForce)
        Require<engine::CanvasGroup>(component, "UIControl don't has CanvasGroup component").SetAlpha(0);
}

}  // namespace

void TweenShow(UIButton& button, bool isAnimation, bool isEnableButton) {
    Require<UITween>(button, buttonFault).Show(isAnimation);
    // The flag can only enable: false leaves the button as it was.
    if (isEnableButton) button.SetEnabled(true);
}

void TweenHide(UIButton& button, bool isAnimation, bool isDisableButton, bool isForce) {
    Hide(button, isAnimation, isForce, buttonFault);
    if (isDisableButton) button.SetEnabled(false);
}

void TweenShow(UIControl& uiControl, bool isAnimation) {
    Require<UITween>(uiControl, controlFault).Show(isAnimation);
}

void TweenHide(UIControl& uiControl, bool isAnimation, bool isForce) {
    Hide(uiControl, isAnimation, isForce, controlFault);
}

}  // namespace ui
