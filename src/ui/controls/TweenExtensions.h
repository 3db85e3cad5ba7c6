#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace ui {

// These show or hide a button or control with the UITween on its object, or throw std::logic_error if there
// is none. isForce hides it immediately, and requires a CanvasGroup.
void TweenShow(UIButton& button, bool isAnimation, bool isEnableButton);
void TweenHide(UIButton& button, bool isAnimation, bool isDisableButton, bool isForce);
void TweenShow(UIControl& uiControl, bool isAnimation);
void TweenHide(UIControl& uiControl, bool isAnimation, bool isForce);

}  // namespace ui
