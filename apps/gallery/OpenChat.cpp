/*
 * Opens the chat at the start, then waits frame by frame until the current channel is prepared,
 * because the translations can only be attached to messages that exist.
 */
#include "OpenChat.h"

#include "engine/types/DefineType.h"
#include "meta/chat/ChatControl.h"
#include "net/account/Account.h"
#include "net/chat/UserMessageModel.h"
#include "ui/dialogs/UIControlStack.h"

ENGINE_TYPE(OpenChat);

void OpenChat::OnStart() {
    const auto profile = net::Account::Instance->sharedProfiles->GetProfileByID(player);
    // A profile found for the player wins over the page, which counts only when there is none.
    ui::UIControlStack::GetActive()->Show<meta::ChatControl>(
        ui::DialogMode::Fullscreen,
        [&](meta::ChatControl& chat) { profile ? chat.SetPrivateChat(profile, false) : chat.Set(page); });
}

// Adds the scene's translations to the messages once these are loaded.
void OpenChat::OnUpdate() {
    const auto channel = net::Account::Instance->chatManager->currentChannel.lock();
    // An empty map also means that the work is done: it is cleared below, so this runs once.
    if (translations.empty() || !channel || !channel->IsDonePrepare()) return;
    for (const auto& row : channel->GetMessages().Data()) {
        const auto text = translations.find(row->ID);
        const auto message = std::dynamic_pointer_cast<net::UserMessageModel>(row);
        if (message && text != translations.end()) message->SetTranslated(text->second);
    }
    translations.clear();
    channel->UpdateView();
}
