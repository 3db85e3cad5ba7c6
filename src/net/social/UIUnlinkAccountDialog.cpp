/*
 * Once the player confirms, reports the exit, signs out through SocialManager and only then has
 * the TCP connection continue with a new account.
 */
#include "net/social/UIUnlinkAccountDialog.h"

#include "engine/types/DefineType.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/link/TCPConnection.h"
#include "net/social/SocialManager.h"

namespace net {

ENGINE_TYPE(UIUnlinkAccountDialog);

void UIUnlinkAccountDialog::OnConfrim() {
    REPORT(ExitAccount);
    SocialManager::SignOutAll();
    TCPConnection::Instance->ConnectWithNewAccount();
}

}  // namespace net
