#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "net/chat/Messages.h"

namespace net {

// One conversation: that of all players, of a clan, or with another player. It outlives the list that shows
// it.
class BaseChannel : public std::enable_shared_from_this<BaseChannel> {
public:
    using EnumTypeChannel = BaseChatMessageModel::EnumTypeChannel;
    using Done = std::function<void()>;

    // Of all players, "m", or of a clan.
    explicit BaseChannel(std::string_view id);
    // With another player. What it brings along is taken by ReadFirst.
    BaseChannel(const base::JsonValue& data, std::string_view idProfile);

    // The messages that come with a conversation. Calls back when they stand in their places.
    void ReadFirst(const base::JsonValue& data, ChatData::Messages::Inserted complete);
    // The marks of both players, and when something last happened.
    void Update(const base::JsonValue& data);

    // Loads what a list needs at first, and puts a line above what is unread. Calls back unless End comes
    // before.
    void Start(Done callback);
    void End();
    bool IsDonePrepare() const { return isDonePrepare; }

    // One page of older messages; not while another is on its way.
    void Loading(Done callback);
    bool IsProcessLoadMore() const { return isProcessLoadMore; }
    // Tells whether the server took it.
    void Send(std::string_view message, std::function<void(bool isSent)> callback,
              std::string_view idReply = {}, std::string_view idPick = {});
    // Somebody has taken it back.
    void RemoveMessage(std::string_view id);
    // Not while another request waits.
    void RequestDeleteItem(const BaseChatMessageModel& model);
    // False when there is nothing to tell.
    bool MarkReadMessagesChannel(const BaseChatMessageModel& item, Done complete);
    bool IsProcessMarkRead() const { return isProcessMarkRead; }
    void Clear();

    // Where a list begins that was opened: above what is unread, once.
    bool IsScrollToUnreadLabel = false;
    int32_t GetIndexScrollToUnreadLabel() const;

    ChatData::Messages& GetMessages() const { return *messages; }
    bool IsPrivate() const { return TypeChannel == EnumTypeChannel::Private; }

    // The marks have changed.
    engine::Event<> UpdateView;

    const std::string ID;
    const EnumTypeChannel TypeChannel;
    // The other player of a conversation.
    const std::string IDProfile;
    base::DateTime DateTime = base::MinDateTime;
    // The last messages that the player has read, and the other one of a conversation has got and read.
    int64_t LastReadMe = 0;
    int64_t LastDeliveredOpponent = 0;
    int64_t LastReadOpponent = 0;
    int32_t UnreadCount = 0;
    // Whether the server may have older ones.
    bool HasMore = true;

private:
    void LoadMore(std::function<void(bool isMore)> callback);
    void Prepare();
    void TryCreateLabelUnread();
    void RemoveLabelUnread();
    void FinishPrepare();

    const std::shared_ptr<ChatData::Messages> messages;
    MessageRow labelUnread;
    Done completeProcessStart;
    int32_t loadMoreCount = 0;
    bool isProcessLoadMore = false;
    bool isProcessMarkRead = false;
    bool isWaitPrepare = false;
    bool isDonePrepare = false;
};

}  // namespace net
