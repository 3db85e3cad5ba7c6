/*
 * Animates a gift in with its sender's avatar; claiming disables the button first, so that a
 * second tap cannot raise the event again.
 */
#include "shell/popups/UIGiftScreen.h"

#include "engine/types/DefineType.h"
#include "net/account/Profile.h"

namespace shell {

ENGINE_TYPE(UIGiftScreen);

void UIGiftScreen::OnStart() {
    for (const auto& tween : tweens) tween->Show(true);
}

void UIGiftScreen::Init(const net::Profile& sender) { avatar->SetAvatar(sender.avatar); }

void UIGiftScreen::ClickClaim() {
    button->SetInteractable(false);
    Hide();
    eventCompleteAndClose();
}

}  // namespace shell
