#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/InputField.h"
#include "engine/tweens/Tween.h"
#include "ui/controls/UIButton.h"

namespace meta {

// The input bar for messages. It grows with the text, stays above the on-screen keyboard, and shows the send
// button when there is text.
class InputController : public engine::RectComponent {
public:
    const std::string& GetText() const { return field->GetText(); }
    void SetInput(const std::string& text) { field->SetText(text); }
    void Focus() { field->Activate(); }
    // Ends the input, which also closes the keyboard.
    void HideKeyboard() { field->Deactivate(); }
    void SetFocus(bool isFocused);

    void OnSend();
    // Asks the player for a language and translates the unsent text into it.
    void UITranslateClick();

    engine::Event<const std::string&> onSend;
    // Raised with true when the input begins, and with false when it ends.
    engine::Event<bool> onShowKeyboard;
    // Raised when the position or height of the bar has changed.
    engine::Event<> onLayoutChanged;

    void OnCreated() override;
    void OnAppPaused(bool isPaused) override;

private:
    void ShowSendButton(bool isShown, bool animated);
    void Translate(const std::string& language);
    void FollowKeyboard();

    engine::Ref<engine::InputField> field;
    engine::Ref<engine::RectTransform> inputRect;
    engine::Ref<ui::UIButton> sendButton, translateButton;
    engine::Ref<engine::CanvasGroup> sendGroup;
    engine::Tween sendButtonTween;
    bool isSendShown = false;

    ENGINE_CLASS(InputController, (engine::RectComponent),
                 (field, inputRect, sendButton, translateButton, sendGroup, OnSend, UITranslateClick))
};

}  // namespace meta
