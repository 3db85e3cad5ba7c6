#pragma once

#include "engine/tweens/Tween.h"
#include "meta/chat/ChatAdapter.h"
#include "meta/chat/ChatLists.h"
#include "meta/chat/ChatTopWidget.h"
#include "meta/chat/InputController.h"
#include "ui/controls/UITweens.h"

namespace meta {

// The chat window, with pages for the global channel, the clan, the list of conversations and a conversation.
class ChatControl : public ui::UIControl {
public:
    using Type = net::ChatScreenType;
    using Channel = std::shared_ptr<net::BaseChannel>;
    using Profile = std::shared_ptr<net::Profile>;

    // Before the chat is shown, call Set() or SetPrivateChat(); later, SwitchScreen() or OpenPrivateChat().
    void Set(Type type);
    void SetPrivateChat(const Profile& profile, bool exclusiveMode);
    void SwitchScreen(Type type, bool animated = true, const Profile& profile = nullptr);
    // With exclusiveMode the back button closes the chat instead of showing the list of conversations.
    void OpenPrivateChat(const Profile& profile, bool exclusiveMode, bool animated);

    void OnBackButton();
    void OnRulesButton();
    void OnClickedHeaderPrivate();
    void OnUnlock();
    void OpenBlockList();
    void OpenSearch();

    void OnCreated() override;
    void OnDestroyed() override;
    void OnFocusChanged(bool isActiveFocus) override;

private:
    // ChatControl.cpp: pages, channels and the input bar
    static net::ChatManager& Manager();
    bool IsWithClan() const;
    ChatAdapter* ListOf(Type type) const;
    void SlideTo(Type type, Type before, bool animated);
    void Bind(Type type);
    void UnbindUnused();
    void SaveInputTextInBuffer();
    void SetLockInput();
    void OnSend(const std::string& message);
    static void Send(const engine::Ref<ChatControl>& window, const Channel& channel,
                     const std::string& message);
    void RefreshLayers();
    void UpdatedPrivateChannels();
    void FollowClan();
    void OnShowKeyboard(bool isShown);
    void OnEscape();

    // ChatActions.cpp: handlers for taps on rows and in menus
    void MessageClickHandler(ChatAdapter& list, BaseMessageVH& row, TypeChatClick click);
    void BaseListVhClicked(BaseChatItemHelper::Model player, TypeChatClick click);
    void OpenHintByClickUserMessage(ChatAdapter& list, BaseMessageVH& row);
    void OpenHintByClickEvent(ChatAdapter& list, BaseMessageVH& row, const std::string& actorId);
    void PickNameByProfile(const Profile& profile, const Channel& channel);
    void PickNameByID(const std::string& id, const Channel& channel);
    void UnsubscribePrivateChat(const std::string& idProfile);
    void AddUserInBlockList(const std::string& id);
    void RemoveUserInBlockList(const std::string& id);
    void ClearPrivateChat(const Profile& profile);
    void BanAuthor(const net::UserMessageModel& message);

    engine::Ref<ChatTopWidget> topWidget;
    engine::Ref<engine::RectTransform> chatPanelRT;
    engine::Ref<InputController> inputController;
    engine::Ref<ui::PositionTween> inputChatTween, bottomPanelTween;
    engine::Ref<engine::SceneObject> unlockBottomGO, inputBottomGO;
    engine::Ref<ChatAdapter> channelControl, privateChannelControl;
    engine::Ref<ChatUsers> users;
    engine::Ref<ui::PositionTween> windowMainTween, windowPrivateTween, windowUsersTween;
    engine::Ref<engine::RectTransform> RTInfoButton;
    // These two block touches: on everything while pages slide, and on the rows while the keyboard is open.
    engine::Ref<engine::SceneObject> hitBoxBlock, hitBoxForKeyboardBlock;

    engine::Ref<ChatBlocklistDialog> blocklist;
    engine::Tween seqProcessSwitchWindow;
    Profile currentProfile;
    Channel currentChannel;
    bool exclusiveMode = false;
    // The frame in which the keyboard was last closed. The same press of the back key mustn't close the chat.
    int64_t writingEnd = -1;

    ENGINE_CLASS(ChatControl, (ui::UIControl),
                 (topWidget, chatPanelRT, inputController, inputChatTween, bottomPanelTween, unlockBottomGO,
                  inputBottomGO, channelControl, privateChannelControl, users, windowMainTween,
                  windowPrivateTween, windowUsersTween, RTInfoButton, hitBoxBlock, hitBoxForKeyboardBlock,
                  OnBackButton, OnRulesButton, OnClickedHeaderPrivate, OnUnlock, OpenBlockList, OpenSearch))
};

}  // namespace meta
