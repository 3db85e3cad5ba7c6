#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "net/chat/Messages.h"

namespace net {

// A channel of the chat: that of all players, that of a clan, or a conversation with another player. It
// outlives the list that shows it.
class BaseChannel : public std::enable_shared_from_this<BaseChannel> {
public:
    using EnumTypeChannel = BaseChatMessageModel::EnumTypeChannel;
    using Done = std::function<void()>;

    // Creates the channel of all players, whose id is "m", or the channel of a clan.
    explicit BaseChannel(std::string_view id);
    // Creates a conversation with another player. Call ReadFirst() to add the messages in the data.
    BaseChannel(const base::JsonValue& data, std::string_view idProfile);

    // Reads the messages that come with a new conversation. Calls back when they have been added.
    void ReadFirst(const base::JsonValue& data, ChatData::Messages::Inserted complete);
    // Updates the time of the last activity, and how far both players have read.
    void Update(const base::JsonValue& data);

    // Loads enough messages to fill the list, adds the "unread" label and calls back. If End() is called
    // before that, there is no callback.
    void Start(Done callback);
    void End();
    bool IsDonePrepare() const { return isDonePrepare; }

    // Loads a page of older messages. Don't call it while another page is loading.
    void Loading(Done callback);
    bool IsProcessLoadMore() const { return isProcessLoadMore; }
    // Calls back with whether the server accepted the message.
    void Send(std::string_view message, std::function<void(bool isSent)> callback,
              std::string_view idReply = {}, std::string_view idPick = {});
    // Removes a message that was deleted on the server.
    void RemoveMessage(std::string_view id);
    // Asks the server to delete a message. Does nothing while another request is pending.
    void RequestDeleteItem(const BaseChatMessageModel& model);
    // Marks this message and all older ones as read. Returns false if there is nothing to mark.
    bool MarkReadMessagesChannel(const BaseChatMessageModel& item, Done complete);
    bool IsProcessMarkRead() const { return isProcessMarkRead; }
    void Clear();

    // True from when the "unread" label is added until the list has scrolled to it.
    bool IsScrollToUnreadLabel = false;
    int32_t GetIndexScrollToUnreadLabel() const;

    ChatData::Messages& GetMessages() const { return *messages; }
    bool IsPrivate() const { return TypeChannel == EnumTypeChannel::Private; }

    // Raised when the delivery marks of messages have changed.
    engine::Event<> UpdateView;

    const std::string ID;
    const EnumTypeChannel TypeChannel;
    // The other player of a conversation; empty for other channels.
    const std::string IDProfile;
    base::DateTime DateTime = base::MinDateTime;
    // The last message read by the player, and the last ones received and read by the other player.
    int64_t LastReadMe = 0;
    int64_t LastDeliveredOpponent = 0;
    int64_t LastReadOpponent = 0;
    int32_t UnreadCount = 0;
    // Whether the server may have older messages.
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
