#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/InputField.h"
#include "engine/tweens/Tween.h"
#include "ui/controls/UIButton.h"

namespace meta {

// Where a message is written. It grows with the text, stands on the keyboard, and offers to send as soon as
// there is something to say.
class InputController : public engine::RectComponent {
public:
    const std::string& GetText() const { return field->GetText(); }
    void SetInput(const std::string& text) { field->SetText(text); }
    void Focus() { field->Activate(); }
    // Ends the writing, and the keyboard goes.
    void HideKeyboard() { field->Deactivate(); }
    void SetFocus(bool isFocused);

    void OnSend();
    // Asks for a language, and has what is written translated before it is sent.
    void UITranslateClick();

    engine::Event<const std::string&> onSend;
    // The writing has begun, or ended.
    engine::Event<bool> onShowKeyboard;
    // It covers another part of the screen.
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
