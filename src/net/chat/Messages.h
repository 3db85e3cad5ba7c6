#pragma once

#include <functional>
#include <map>
#include <span>
#include <vector>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"
#include "net/chat/EventMessageModel.h"

namespace net::ChatData {

// The rows of a channel from the oldest to the newest: messages, the dates above them, and gaps.
//
//     gap, day, gap, message, gap, message, ... gap, day, gap, message
//
// Messages of the server are added in their order, some frames later, when their emoji have been replaced by
// pictures. Events tell the list which rows were added, removed or changed.
class Messages : public std::enable_shared_from_this<Messages> {
public:
    using EnumTypeChannel = BaseChatMessageModel::EnumTypeChannel;

    // Rows that were added at an index, or removed from it.
    struct ChangeData {
        int32_t index = 0;
        int32_t count = 0;
        // Existing rows whose appearance has changed.
        std::vector<MessageRow> forceRebuildItem = {};
    };
    // Called when messages have been added, with the newest of them, or with null if none was new.
    using Inserted = std::function<void(MessageRow newest)>;

    explicit Messages(EnumTypeChannel typeChannel) : TypeChannel(typeChannel) {}

    // Adds a message, or an array with the newest first, below all others. Messages newer than lastRead may
    // open a screen that shows the player's new rank.
    void AddNewest(const base::JsonValue& data, int64_t lastRead, Inserted callback = {});
    // Adds a page of older messages above all others.
    void AddOlder(const base::JsonValue& data, int64_t lastRead, Inserted callback = {});
    // Inserts a row that isn't a message, such as the "unread" label, above an existing one.
    void InsertAbove(MessageRow row, const BaseChatMessageModel& target);
    void DeleteMessage(const BaseChatMessageModel& model);
    // Deletes the message with this id, even if it is still waiting to be added.
    void DeleteMessage(std::string_view id);
    void Clear();

    const std::vector<MessageRow>& Data() const { return data; }
    // These two skip rows that aren't messages, such as dates. Null if there are no messages.
    MessageRow GetFirstMessage() const;
    MessageRow GetLastMessage() const;
    // Returns -1 if the row isn't in the channel.
    int32_t IndexOf(const BaseChatMessageModel* row) const;
    // The row of a day, or null.
    std::shared_ptr<DateMessageModel> GetDay(int32_t hash) const;

    // Sets how far the player's own messages were delivered and read. Returns whether any mark has changed.
    bool UpdateMarkDelivery(int64_t lastDelivered, int64_t lastRead);

    // Raised when rows were added at the end, added elsewhere, and removed.
    engine::Event<const ChangeData&> EventHead, EventInsert, EventRemove;
    engine::Event<> EventClear;

    const EnumTypeChannel TypeChannel;

private:
    struct Batch;

    std::shared_ptr<Batch> Read(const base::JsonValue& messages, int64_t lastRead, Inserted callback) const;
    void Prepare(const std::shared_ptr<Batch>& batch);
    void Finish(Batch& batch);
    void DropKnown(Batch& batch) const;
    void Insert(size_t place, std::span<const MessageRow> rows);
    void RemoveTopDay(int32_t hash);
    // Adds a date row for the message. Returns null if the day already has one.
    MessageRow OpenDay(const BaseChatMessageModel& first, std::vector<MessageRow>& output);
    bool MarkDelivery(BaseChatMessageModel& row) const;

    std::vector<MessageRow> data;
    std::map<int32_t, std::weak_ptr<DateMessageModel>> dicByDate;
    std::vector<std::weak_ptr<Batch>> underWay;
    int64_t delivered = 0;
    int64_t read = 0;
};

}  // namespace net::ChatData
