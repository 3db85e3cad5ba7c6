/*
 * Connects the text field to the send button, the translator and the on-screen keyboard. Each
 * change of the text decides whether the send button is shown, and the button's slide in turn sets
 * the width of the input. The bar's own position follows the keyboard. Whatever moves or resizes
 * the bar ends in onLayoutChanged, so that listeners can fit their content to it.
 */
#include "meta/chat/InputController.h"

#include <algorithm>

#include "engine/Display.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/EventSystem.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenPoints.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/chat/MachineTranslator.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/ChangeLanguageDialog.h"

namespace meta {

ENGINE_TYPE(InputController);

void InputController::OnCreated() {
    field->SetValidator(ui::MessageValidator);
    field->changed.Add(this, [this](const std::string& text) { ShowSendButton(!text.empty(), true); });
    field->activated.Add(this, [this] { onShowKeyboard(true); });
    field->ended.Add(this, [this](const std::string&) { onShowKeyboard(false); });
    field->heightChanged.Add(this, [this](float) { onLayoutChanged(); });
    engine::Engine::Get().display.keyboardChanged.Add<&InputController::FollowKeyboard>(this);
    ShowSendButton(false, false);
    translateButton->GetSceneObject().SetActive(net::Account::IsAdmin());
    // The translate button is active for admins only, so only for them does the input start
    // further right.
    if (net::Account::IsAdmin()) inputRect->SetOffsetMin({150, inputRect->GetOffsetMin().y});
}

void InputController::SetFocus(bool isFocused) {
    field->SetInteractable(isFocused);
    // The bar's place depends on whether the field is interactable, so it has to be worked out
    // again after the change.
    FollowKeyboard();
}

void InputController::OnSend() {
    // Don't send a message that contains only spaces and line breaks.
    if (GetText().find_first_not_of(" \n") != std::string::npos) onSend(std::string(GetText()));
}

void InputController::ShowSendButton(bool isShown, bool animated) {
    // Typing a second letter asks for the same state again, which must not restart the slide. A
    // call without animation gets through, so OnCreated can place the button although isSendShown
    // is already false.
    if (animated && isShown == isSendShown) return;
    isSendShown = isShown;
    constexpr float room = 150, seconds = 0.25f;
    sendButtonTween.Kill();
    engine::RectTransform& button = sendButton->GetRect();
    // Starting at the current position lets a slide that is reversed halfway turn back without a
    // jump.
    const float from = button.GetAnchoredPosition().x, to = isShown ? -15.0f : room;
    const auto show = [this](float place) {
        // The share is 0 at place 150 and 1 at -15. At 67.5 it is 82.5 / 165 = 0.5, which gives
        // half the opacity and a right offset of -95 for the input.
        const float share = std::clamp((room - place) / (room + 15), 0.0f, 1.0f);
        sendButton->GetRect().SetAnchoredPosition({place, sendButton->GetRect().GetAnchoredPosition().y});
        sendGroup->SetAlpha(share);
        inputRect->SetOffsetMax({-room * share - 20, inputRect->GetOffsetMax().y});
        // The text may wrap differently at the new width, so the height is updated at each step.
        field->UpdateHeight();
    };
    if (!animated) return show(to);
    sendButtonTween = engine::TweenValue(this, from, to, seconds, show).SetEase(engine::Ease::OutCubic);
}

void InputController::UITranslateClick() {
    const auto fill = [this](widgets::ChangeLanguageDialog& dialog) {
        dialog.Locale = engine::Engine::Get().localization.GetLanguage();
        dialog.onOkButtonClickedEvent.Set(this, [this](const std::string& language) { Translate(language); });
    };
    ui::UIControlStack::GetActive()->Show<widgets::ChangeLanguageDialog>(ui::DialogMode::Popup, fill);
}

void InputController::Translate(const std::string& language) {
    if (GetText().empty()) return;
    translateButton->SetWaiterActive(true);
    // Keeps this button from starting a second request before the answer to the first.
    translateButton->SetInteractable(false);
    // By the time the translation arrives, the input may hold another text, which must stay.
    net::MachineTranslator::Instance().AddTranslationRequestAuto(
        GetText(), language, {this, [this, text = GetText()](const net::TranslationArguments& result) {
                                  if (result.IsSuccess && GetText() == text) SetInput(result.TransladedText);
                                  // The button is freed after a failure or a changed text too, not
                                  // just when the translation is used.
                                  translateButton->SetWaiterActive(false);
                                  translateButton->SetInteractable(true);
                              }});
}

void InputController::FollowKeyboard() {
    engine::RectTransform& rect = GetRect();
    const auto* const canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    // The keyboard may belong to another screen, in which case the bar stays at the bottom.
    const float height = field->IsInteractable() ? engine::Engine::Get().display.GetKeyboard() : 0;
    float place = 0;
    if (height > 0 && canvas) {
        const engine::RectTransform& parent = *rect.GetParentRect();
        const auto point = ScreenPointToLocal(parent, {0, height}, canvas->GetWorldCamera());
        // The keyboard's upper edge, converted to the parent's coordinates, is measured from the
        // parent's own edge. With that edge at -960 and the point at -400, the bar moves up by
        // 560. A negative distance counts as 0.
        if (point) place = std::max(point->y - parent.GetRect().y, 0.0f);
    }
    rect.SetAnchoredPosition({rect.GetAnchoredPosition().x, place});
    onLayoutChanged();
}

void InputController::OnAppPaused(bool isPaused) {
    if (isPaused) HideKeyboard();
}

}  // namespace meta
