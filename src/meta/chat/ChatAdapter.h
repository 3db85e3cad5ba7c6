#pragma once

#include "engine/scroll/RecyclingList.h"
#include "meta/chat/rows/AttachmentChatHeader.h"
#include "meta/chat/rows/UserMessageVH.h"
#include "net/chat/BaseChannel.h"
#include "ui/controls/UITween.h"

namespace meta {

// The messages of a channel, the newest at the bottom. Loads older ones in advance, reports what was read,
// and follows new messages while it is scrolled to the end.
class ChatAdapter : public engine::RecyclingList {
public:
    using Channel = std::shared_ptr<net::BaseChannel>;

    // Shows a channel as soon as its messages are loaded. Null empties the list.
    void BindChannel(Channel newChannel);
    void UnbindChannel();
    const Channel& GetChannel() const { return channel; }

    // Scrolls smoothly to the newest message.
    void StickToHead();
    // Whether the list follows new messages.
    bool IsStickedToHead() const { return !stickToHeadTween->IsActiveAndNotHidding(); }
    // Translates the message into the player's language, or with withDialog into one that the player selects.
    void Translate(const std::shared_ptr<net::UserMessageModel>& message, bool withDialog);

    engine::Event<BaseMessageVH&, TypeChatClick> MessageClicked;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

protected:
    std::unique_ptr<engine::RowHolder> CreateViewsHolder(int index) override;
    void UpdateViewsHolder(engine::RowHolder& holder) override;
    bool IsRecyclable(const engine::RowHolder& holder, int index) const override;
    float UpdateItemSizeOnTwinPass(engine::RowHolder& holder) override;

private:
    using Change = net::ChatData::Messages::ChangeData;

    const net::MessageRow& RowAt(int index) const;
    BaseMessageVH& FindTemplate(const net::BaseChatMessageModel& row) const;
    void ShowPrepared();
    void SetLoading(bool isLoading);
    void ShowIfEmpty();
    void AddToHead(const Change& change);
    void OnInsert(const Change& change);
    void OnRemoveMessage(const Change& change);
    void Rebuild(const std::vector<net::MessageRow>& rows);
    void RebuildAll();
    void Redraw(int index);
    void FollowDay();
    void ToggleStick();
    void PositionChanged();
    void LoadMore();
    void MarkReadLastVisible();
    // Shows the number of unread messages on the button that leads to the newest one.
    void CountUnread() const;
    void AddTranslation(const std::shared_ptr<net::UserMessageModel>& message, const std::string& language);

    // Older messages are loaded when fewer than this many rows remain above the view.
    int numberOfItemsBelowLastVisible = 30;
    engine::Ref<BaseMessageVH> baseMessagePrefab, myClanWelcomePrefab, spacingMessagePrefab,
        baseEventMessagePrefab, abilityMessagePrefab, cupMessagePrefab;
    engine::Ref<AttachmentChatHeader> attachmentHeader;
    engine::Ref<ui::UITween> stickToHeadTween, waiter;
    engine::Ref<engine::SceneObject> empty;

    Channel channel;
    bool isPositionChanged = false;
    // The day on which the visible dates were written, from Extensions::GetDayKey().
    int32_t today = 0;
    // Seconds until the messages in view are marked as read; 0 if the timer isn't running.
    float readIn = 0;

    ENGINE_CLASS(ChatAdapter, (engine::RecyclingList),
                 (numberOfItemsBelowLastVisible, baseMessagePrefab, myClanWelcomePrefab, spacingMessagePrefab,
                  baseEventMessagePrefab, abilityMessagePrefab, cupMessagePrefab, attachmentHeader,
                  stickToHeadTween, waiter, empty, StickToHead))
};

}  // namespace meta
