/*
 * Moves the review dialog while the player types, and sends the review when the dialog hides.
 * WaitForKeyboard() and HandleEndEdit() form a loop: editing slides the dialog to its typing
 * position, the end of editing slides it back, and then the waiting starts again.
 */
#include "shell/popups/UIReviewDialog.h"

#include <utility>

#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/requests/ProfileRequests.h"
#include "ui/controls/FlowTooltip.h"

namespace shell {

ENGINE_TYPE(UIReviewDialog);

namespace {

constexpr float INIT_POS_Y = -3;

}  // namespace

void UIReviewDialog::OnStart() {
    inputField->changed.Add<&UIReviewDialog::HandleValueChanged>(this);
    inputField->ended.Add<&UIReviewDialog::HandleEndEdit>(this);
    engine::StartRoutine(*this, WaitForKeyboard());
}

void UIReviewDialog::OnDestroyed() {
    keyboardTween.Kill();
    UIControl::OnDestroyed();
}

// Moves the dialog as soon as the player begins to write.
engine::Routine UIReviewDialog::WaitForKeyboard() {
    co_await engine::Until([this] { return inputField->IsBeingEdited(); });
    const float screen = buttonImage->GetCanvas()->GetRootCanvas().GetRect().GetSize().y;
    // A dialog 600 high on a canvas 1920 high gives 300 + 100 - 960 = -560. With centred pivots,
    // its lower edge is then 100 above the bottom of the canvas.
    SlideTo(GetRect().GetSize().y / 2 + 100 - screen / 2);
    // Only the first edit clears the field, so the player's own text survives later ones.
    if (std::exchange(isFirstTimeInput, false)) inputField->SetText("");
}

void UIReviewDialog::SlideTo(float height, const engine::Event<>& complete) {
    keyboardTween.Kill();
    keyboardTween =
        engine::TweenLocalPosition(&GetRect(), 1, height, 0.7f).OnComplete(this, [complete] { complete(); });
}

void UIReviewDialog::HandleValueChanged(const std::string& text) {
    if (text.empty()) return;
    buttonImage->SetMaterial(nullptr);
    uiButton->SetInteractable(true);
}

void UIReviewDialog::HandleEndEdit(const std::string&) {
    SlideTo(INIT_POS_Y, {this, [this] { engine::StartRoutine(*this, WaitForKeyboard()); }});
    inputField->Deactivate();
}

void UIReviewDialog::Send() {
    // Set before Hide(), because OnHide() sends the review only if it finds this flag. Closing the
    // dialog in another way sends nothing.
    isSent = true;
    Hide();
}

void UIReviewDialog::OnHide(bool animated) {
    UIControl::OnHide(animated);
    if (!std::exchange(isSent, false)) return;
    net::ServerRequest::SendReview(inputField->GetText(), Rate);
    ui::FlowTooltip::ShowHint("HINTS/THANKS_FOR_REVIEW");
}

}  // namespace shell
