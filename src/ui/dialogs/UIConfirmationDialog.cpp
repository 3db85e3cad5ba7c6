/*
 * Fills in the question and remembers the answer until the dialog has hidden. Ok() sets result,
 * and OnHideComplete() chooses the handler by it, so closing the dialog in another way leads to
 * cancelHandler.
 */
#include "ui/dialogs/UIConfirmationDialog.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIConfirmationDialog);

void UIConfirmationDialog::Init(const std::string& message, engine::Event<> ok, engine::Event<> cancel,
                                const std::optional<std::string>& title,
                                const std::optional<std::string>& buttonLabel, ButtonColor buttonColor) {
    okHandler = std::move(ok);
    cancelHandler = std::move(cancel);
    messageText->SetText(message);
    if (title) titleText->SetText(*title);
    if (buttonLabel) buttonText->SetText(*buttonLabel);
    // Must keep the order of ButtonColor: Yellow is 2 and gets yellowSprite. A number out of range
    // gets the green sprite.
    const engine::Ref<engine::Sprite>* const sprites[] = {
        &greenSprite, &redSprite, &yellowSprite, &blueSprite, &legendSprite, &purpSprite, &violetSprite};
    const auto color = static_cast<size_t>(buttonColor);
    buttonImage->SetSprite(sprites[color < std::size(sprites) ? color : 0]->Get());
}

void UIConfirmationDialog::Ok() {
    // A tap after the dialog was closed must not turn a "no" into a "yes".
    if (IsHidden()) return;
    result = true;
    okClicked ? okClicked() : Hide();
}

void UIConfirmationDialog::Cancel() { cancelClicked ? cancelClicked() : Hide(); }

void UIConfirmationDialog::OnHideComplete(bool animated) {
    UIControl::OnHideComplete(animated);
    result ? okHandler() : cancelHandler();
}

}  // namespace ui
