#include "shell/popups/UIGameUpdateRewardScreen.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/requests/ChestRequests.h"

namespace shell {

ENGINE_TYPE(UIGameUpdateRewardScreen);

void UIGameUpdateRewardScreen::OnStart() {
    gems->SetText(std::to_string(net::Account::Instance->newVersionGems));
}

void UIGameUpdateRewardScreen::ClickClaim() {
    if (IsHidden()) return;
    Hide();
    net::ServerRequest::GetVersionReward();
}

}  // namespace shell
