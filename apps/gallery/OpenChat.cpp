#include "OpenChat.h"

#include "engine/types/DefineType.h"
#include "meta/chat/ChatControl.h"
#include "net/account/Account.h"
#include "ui/dialogs/UIControlStack.h"

ENGINE_TYPE(OpenChat);

void OpenChat::OnStart() {
    auto& chat = ui::UIControlStack::GetActive()->Create<meta::ChatControl>(ui::DialogMode::Fullscreen, false);
    const auto profile = net::Account::Instance->sharedProfiles->GetProfileByID(player);
    profile ? chat.SetPrivateChat(profile, false) : chat.Set(page);
    chat.Show();
}
