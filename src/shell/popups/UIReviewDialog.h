#pragma once

#include "engine/canvas/Image.h"
#include "engine/routines/Routine.h"
#include "engine/text/InputField.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Lets the player write a review of the game. Slides down while they type.
class UIReviewDialog : public ui::UIControl {
public:
    // The rating that is sent with the text. Set it before Send().
    int Rate = 0;

    void Send();

    void OnStart() override;
    void OnDestroyed() override;

protected:
    void OnHide(bool animated) override;

private:
    engine::Routine WaitForKeyboard();
    void SlideTo(float height, const engine::Event<>& complete = {});
    void HandleValueChanged(const std::string& text);
    void HandleEndEdit(const std::string&);

    engine::Ref<engine::InputField> inputField;
    engine::Ref<engine::Image> buttonImage;
    engine::Ref<ui::UIButton> uiButton;
    bool isFirstTimeInput = true;
    bool isSent = false;
    engine::Tween keyboardTween;

    ENGINE_CLASS(UIReviewDialog, (ui::UIControl), (Rate, inputField, buttonImage, uiButton, Send))
};

}  // namespace shell
