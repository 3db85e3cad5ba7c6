/*
 * Locks the dialog's canvas group while a sign-in runs, and unlocks it when the attempt ends, so
 * that the player can't start a second action in between.
 */
#include "net/social/LoginControl.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "net/link/TCPConnection.h"
#include "net/social/SocialManager.h"

namespace net {

ENGINE_TYPE(LoginControl);

void LoginControl::Allow(bool isAllowed) {
    canvasGroup->SetInteractable(isAllowed);
    canvasGroup->SetBlocksRaycasts(isAllowed);
}

void LoginControl::Ask(const std::string& message) {
    messageText->SetTerm(message);
    Show();
}

void LoginControl::OnShow(bool animated) {
    UIControl::OnShow(animated);
    using enum SocialManager::ServiceEnum;
    const auto services = {gameCenter, googlePlay, googleId, apple, fb, huaweiId};
    if (servicesTitle)
        servicesTitle->SetActive(std::ranges::any_of(services, &SocialManager::AvailableService));
    // GetNewAccount() hides the dialog while it is locked, so it has to be unlocked when it is
    // shown again.
    Allow(true);
}

void LoginControl::OnLoginSuccess() {
    Allow(true);
    Hide();
}

void LoginControl::GetNewAccount() {
    TCPConnection::Instance->SetLoginPassNew();
    Allow(false);
    Hide();
}

}  // namespace net
