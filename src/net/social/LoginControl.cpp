#include "net/social/LoginControl.h"

#include "engine/types/DefineType.h"
#include "net/link/TCPConnection.h"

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
