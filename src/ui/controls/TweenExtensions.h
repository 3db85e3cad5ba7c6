#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace ui {

// Show and hide a button or control with the UITween on its object; they throw std::logic_error when there is
// none. By force it can't be seen from this moment on, which needs a canvas group there.
void TweenShow(UIButton& button, bool isAnimation, bool isEnableButton);
void TweenHide(UIButton& button, bool isAnimation, bool isDisableButton, bool isForce);
void TweenShow(UIControl& uiControl, bool isAnimation);
void TweenHide(UIControl& uiControl, bool isAnimation, bool isForce);

}  // namespace ui
