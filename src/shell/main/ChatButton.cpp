/*
 * Refreshes the chat icon: one or more unread private messages replace the normal image with the
 * private one, never showing both.
 */
#include "shell/main/ChatButton.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/chat/ChatManager.h"

namespace shell {

ENGINE_TYPE(ChatButton);

void ChatButton::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const bool isPrivate = net::Account::Instance->chatManager->UnreadPrivateCount > 0;
    imageChat->SetActive(!isPrivate);
    imagePrivate->SetActive(isPrivate);
}

}  // namespace shell
