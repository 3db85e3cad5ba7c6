#include "net/social/UIUnlinkAccountDialog.h"

#include "engine/types/DefineType.h"
#include "net/link/TCPConnection.h"
#include "net/shell/IAnalytics.h"
#include "net/social/SocialManager.h"

namespace net {

ENGINE_TYPE(UIUnlinkAccountDialog);

void UIUnlinkAccountDialog::OnConfrim() {
    REPORT(ExitAccount);
    SocialManager::SignOutAll();
    TCPConnection::Instance->ConnectWithNewAccount();
}

}  // namespace net
