#include "meta/chat/ChatControl.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/time/Clock.h"
#include "meta/chat/ChatDialogs.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/account/Profile.h"
#include "net/chat/Extensions.h"
#include "net/shell/OpenedPush.h"
#include "ui/controls/BubbleBase.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/AndroidEscapeKeyHandler.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/hints/HintBase.h"

namespace meta {

using enum net::ChatScreenType;

ENGINE_TYPE(ChatControl);

net::ChatManager& ChatControl::Manager() { return *net::Account::Instance->chatManager; }

bool ChatControl::IsWithClan() const { return Manager().GetOwnClanChannel() != nullptr; }

void ChatControl::OnCreated() {
    net::OpenedPush::Clean();
    // GetTimeText() is slow at its first call for a language, so call it before any message is shown.
    net::Extensions::GetTimeText(foundation::Now());
    topWidget->onValueChanged.Add(this, [this](Type type) { SwitchScreen(type); });
    inputController->onLayoutChanged.Add<&ChatControl::RefreshLayers>(this);
    inputController->onSend.Add<&ChatControl::OnSend>(this);
    inputController->onShowKeyboard.Add<&ChatControl::OnShowKeyboard>(this);
    for (const auto& list : {channelControl, privateChannelControl})
        list->MessageClicked.Add(this, [this, list](BaseMessageVH& row, TypeChatClick click) {
            MessageClickHandler(*list, row, click);
        });
    users->Clicked.Add<&ChatControl::BaseListVhClicked>(this);
    Manager().UpdatedPrivateChannels.Add<&ChatControl::UpdatedPrivateChannels>(this);
    net::Events::EventAccountUpdated.Add<&ChatControl::FollowClan>(this);
    // With a lower priority, a screen below the chat could handle the back key instead.
    ui::KeyController::RegisterHandlerWithPriority<&ChatControl::OnEscape>(ui::KeyController::escape, this,
                                                                           ui::KeyController::MAX_PRIORITY);
}

void ChatControl::OnDestroyed() {
    seqProcessSwitchWindow.Kill();
    ui::KeyController::UnregisterHandlerWithPriority<&ChatControl::OnEscape>(ui::KeyController::escape, this,
                                                                             ui::KeyController::MAX_PRIORITY);
    if (net::Account::Instance) {
        SaveInputTextInBuffer();
        Manager().isInChat = false;
    }
    UIControl::OnDestroyed();
}

void ChatControl::Set(Type type) {
    Manager().isInChat = true;
    if (type == ClanChannel && !IsWithClan()) type = MainChannel;
    topWidget->InitSlider(IsWithClan(), type);
    RefreshLayers();
    SwitchScreen(type, false);
}

void ChatControl::SetPrivateChat(const Profile& profile, bool isExclusive) {
    Manager().isInChat = true;
    exclusiveMode = isExclusive;
    topWidget->InitSlider(IsWithClan(), UsersList);
    RefreshLayers();
    SwitchScreen(UserChannel, false, profile);
}

void ChatControl::OpenPrivateChat(const Profile& profile, bool isExclusive, bool animated) {
    exclusiveMode = isExclusive;
    SwitchScreen(UserChannel, animated, profile);
}

// ---- Pages.

void ChatControl::SwitchScreen(Type type, bool animated, const Profile& profile) {
    const Type before = Manager().currentScreen;
    ui::BubbleBase::Clear();
    widgets::HintBase::Clear();
    SaveInputTextInBuffer();
    Manager().currentScreen = type;
    currentProfile = profile;
    topWidget->Set(type, animated, !exclusiveMode);
    if (profile) topWidget->SetHeader(*profile);
    SlideTo(type, before, animated);
    Bind(type);
    // The page that slides out keeps its rows until it is out of sight.
    seqProcessSwitchWindow.Kill();
    if (!animated || ListOf(before) == ListOf(type)) return UnbindUnused();
    constexpr float slide = 0.35f;
    hitBoxBlock->SetActive(true);
    seqProcessSwitchWindow = engine::CallLater(
        this, slide, [this] { UnbindUnused(); }, true);
}

void ChatControl::UnbindUnused() {
    hitBoxBlock->SetActive(false);
    for (const auto& list : {channelControl, privateChannelControl})
        if (list.Get() != ListOf(Manager().currentScreen)) list->UnbindChannel();
}

void ChatControl::SlideTo(Type type, Type before, bool animated) {
    using ui::Side;
    // The pages are arranged from left to right: channels, list of conversations, conversation.
    const bool isBesideConversation = type == UserChannel || before == UserChannel;
    windowUsersTween->SetSide(isBesideConversation ? Side::FromLeft : Side::FromRight);
    windowMainTween->TryToggle(type == MainChannel || type == ClanChannel, animated);
    windowUsersTween->TryToggle(type == UsersList, animated);
    windowPrivateTween->TryToggle(type == UserChannel, animated);
    inputChatTween->SetSide(isBesideConversation ? Side::FromRight : Side::FromLeft);
    bottomPanelTween->SetSide(isBesideConversation ? Side::FromLeft : Side::FromRight);
    inputChatTween->TryToggle(type != UsersList, animated);
    bottomPanelTween->TryToggle(type == UsersList, animated);
    inputController->HideKeyboard();
}

ChatAdapter* ChatControl::ListOf(Type type) const {
    if (type == UsersList) return nullptr;
    return type == UserChannel ? privateChannelControl.Get() : channelControl.Get();
}

void ChatControl::Bind(Type type) {
    net::ChatManager& manager = Manager();
    currentChannel = type == MainChannel   ? manager.GetReadyGlobalChannel()
                     : type == ClanChannel ? manager.GetOwnClanChannel()
                     : type == UserChannel && currentProfile
                         ? manager.GetReadyPrivateChannel(currentProfile->id)
                         : nullptr;
    manager.currentChannel = currentChannel;
    if (type == UsersList) {
        // Clear the input: its bar grows with the text, and a high bar would leave a gap below the list.
        inputController->SetInput("");
        return users->ShowContent();
    }
    ListOf(type)->BindChannel(currentChannel);
    inputController->SetInput(currentChannel ? manager.bufferInputContainer.GetBuffer(currentChannel->ID)
                                             : std::string());
    SetLockInput();
}

// Stores the unsent text with its channel.
void ChatControl::SaveInputTextInBuffer() {
    if (currentChannel)
        Manager().bufferInputContainer.SetBuffer(currentChannel->ID, inputController->GetText());
}

void ChatControl::SetLockInput() {
    const bool isBlocked = currentProfile && Manager().IsInBlocklist(currentProfile->id);
    unlockBottomGO->SetActive(isBlocked);
    inputBottomGO->SetActive(!isBlocked);
}

void ChatControl::UpdatedPrivateChannels() {
    const Type type = Manager().currentScreen;
    if (type == UsersList) return users->ShowContent();
    if (type != UserChannel || currentChannel || !currentProfile) return;
    // The other player may have created the conversation by writing first. Show it, but keep the typed text.
    if (!Manager().GetReadyPrivateChannel(currentProfile->id)) return;
    const std::string text = inputController->GetText();
    Bind(type);
    inputController->SetInput(text);
}

// Updates the tabs when the player joins or leaves a clan while the chat is open.
void ChatControl::FollowClan() {
    if (!net::Account::Instance || topWidget->IsWithClan() == IsWithClan()) return;
    const Type type = Manager().currentScreen;
    topWidget->InitSlider(IsWithClan(), type);
    if (type == ClanChannel && !IsWithClan()) SwitchScreen(MainChannel);
}

// ---- Sending.

void ChatControl::OnSend(const std::string& message) {
    net::ChatManager& manager = Manager();
    if (manager.currentScreen == UserChannel && !currentChannel && currentProfile) {
        const auto send = [window = engine::Ref(this), message](const Channel& opened) {
            if (opened) return Send(window, opened, message);
            ui::FlowTooltip::ShowHint("CHAT_UNAVAILABLE");
        };
        return manager.RequestCreatePrivateChannel(currentProfile->id, {nullptr, send});
    }
    if (!currentChannel) return;
    // For a banned player the input is cleared as if the message had been sent, but nobody receives it.
    const bool isBanned = currentChannel->ID == "m" && net::Account::Instance->profile->IsBan();
    if (isBanned) return inputController->SetInput("");
    Send(engine::Ref(this), currentChannel, message);
}

// Sends the message even if the window has been closed, or shows another channel by now.
void ChatControl::Send(const engine::Ref<ChatControl>& window, const Channel& channel,
                       const std::string& message) {
    const auto isShown = [window, channel] { return window && window->currentChannel == channel; };
    Manager().bufferInputContainer.ClearBuffer(channel->ID);
    if (isShown()) {
        // Remove only the sent message, because the player may have typed on since.
        const std::string& text = window->inputController->GetText();
        if (text.starts_with(message)) window->inputController->SetInput(text.substr(message.size()));
        window->ListOf(Manager().currentScreen)->StickToHead();
    }
    // A message that couldn't be sent becomes the channel's unsent text again.
    const auto refuse = [window, channel, message, isShown](net::ChatManager& chat) {
        if (window) ui::FlowTooltip::ShowHint("CHAT_UNAVAILABLE");
        if (isShown()) window->SaveInputTextInBuffer();
        if (!chat.bufferInputContainer.GetBuffer(channel->ID).empty()) return;
        chat.bufferInputContainer.SetBuffer(channel->ID, message);
        if (isShown()) window->inputController->SetInput(message);
    };
    channel->Send(message, [refuse, chat = Manager().weak_from_this()](bool isSent) {
        if (const auto kept = chat.lock(); kept && !isSent) refuse(*kept);
    });
}

// Makes the lists end at the top of the input bar.
void ChatControl::RefreshLayers() {
    ui::BubbleBase::Clear();
    const engine::RectTransform& bar = inputController->GetRect();
    chatPanelRT->SetOffsetMin({chatPanelRT->GetOffsetMin().x, bar.GetAnchoredPosition().y + bar.GetSize().y});
}

void ChatControl::OnFocusChanged(bool isActiveFocus) {
    UIControl::OnFocusChanged(isActiveFocus);
    inputController->SetFocus(isActiveFocus);
}

// ---- Back button.

void ChatControl::OnBackButton() {
    if (Manager().currentScreen != UserChannel || exclusiveMode) return Hide();
    SwitchScreen(UsersList);
}

// While the keyboard is open, a tap on a row only closes the keyboard.
void ChatControl::OnShowKeyboard(bool isShown) {
    hitBoxForKeyboardBlock->SetActive(isShown);
    if (!isShown) writingEnd = engine::Engine::Get().time.frames;
}

void ChatControl::OnEscape() {
    const auto stack = ui::UIControlStack::GetActive();
    const auto* const top = stack ? stack->GetLastItem() : nullptr;
    if (!top || top->Owner.Get() != this || !ui::IsBackKeyFor(*top)) return;
    // The input field handles the same key press. If that has closed the keyboard, the chat stays open.
    if (writingEnd == engine::Engine::Get().time.frames) return;
    OnBackButton();
}

void ChatControl::OnRulesButton() {
    ui::UIControlStack::GetActive()->Create<ChatRulesDialog>(ui::DialogMode::Popup);
}

}  // namespace meta
