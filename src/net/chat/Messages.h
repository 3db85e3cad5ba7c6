#pragma once

#include <functional>
#include <map>
#include <span>
#include <vector>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"
#include "net/chat/EventMessageModel.h"

namespace net::ChatData {

// The rows of one channel from the oldest to the newest: messages, the days above them, and the gaps between.
//
//     gap, day, gap, message, gap, message, ... gap, day, gap, message
//
// What comes from the server waits a few frames for the pictures of its emoji, in its order. Rows only ever
// come, go, and change what they show: the list over them is told what.
class Messages : public std::enable_shared_from_this<Messages> {
public:
    using EnumTypeChannel = BaseChatMessageModel::EnumTypeChannel;

    // Rows that came to this place, or went from it.
    struct ChangeData {
        int32_t index = 0;
        int32_t count = 0;
        // Others that look otherwise now.
        std::vector<MessageRow> forceRebuildItem = {};
    };
    // Called with the newest message that came, or none.
    using Inserted = std::function<void(MessageRow newest)>;

    explicit Messages(EnumTypeChannel typeChannel) : TypeChannel(typeChannel) {}

    // One message, or an array with the newest first, below all others. What stands above the read mark may
    // celebrate the player.
    void AddNewest(const base::JsonValue& data, int64_t lastRead, Inserted callback = {});
    // A page of older ones, above all others.
    void AddOlder(const base::JsonValue& data, int64_t lastRead, Inserted callback = {});
    // A row of the client's own, above one that is there.
    void InsertAbove(MessageRow row, const BaseChatMessageModel& target);
    void DeleteMessage(const BaseChatMessageModel& model);
    // The message with that id, also when it is still on its way here.
    void DeleteMessage(std::string_view id);
    void Clear();

    const std::vector<MessageRow>& Data() const { return data; }
    // Both without the client's own rows; null when there is none.
    MessageRow GetFirstMessage() const;
    MessageRow GetLastMessage() const;
    // -1 when it isn't there.
    int32_t IndexOf(const BaseChatMessageModel* row) const;
    // The row of a day, or null.
    std::shared_ptr<DateMessageModel> GetDay(int32_t hash) const;

    // How far the player's own messages have come to the other one. True when any of them looks otherwise.
    bool UpdateMarkDelivery(int64_t lastDelivered, int64_t lastRead);

    // Below all others; elsewhere; and gone.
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
    // Null when the day has its row already.
    MessageRow OpenDay(const BaseChatMessageModel& first, std::vector<MessageRow>& output);
    bool MarkDelivery(BaseChatMessageModel& row) const;

    std::vector<MessageRow> data;
    std::map<int32_t, std::weak_ptr<DateMessageModel>> dicByDate;
    std::vector<std::weak_ptr<Batch>> underWay;
    int64_t delivered = 0;
    int64_t read = 0;
};

}  // namespace net::ChatData
