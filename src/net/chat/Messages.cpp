/*
 * Keeps the rows of a channel in display order and reports each change by an event. Messages of
 * the server pass through Read(), Prepare(), which has their emoji replaced, and Finish(), which
 * drops unwanted rows and lets Insert() add the others with their days and gaps. Batches in
 * preparation can be reached through underWay, so DeleteMessage() and Clear() also affect rows
 * that aren't in the list yet. Insertion and removal both recompute the gap where rows become new
 * neighbours, and keep dicByDate in step with the date rows.
 */
#include "net/chat/Messages.h"

#include <algorithm>
#include <utility>

#include "base/json/JsonExtensions.h"
#include "net/chat/ChatData.h"
#include "net/chat/Extensions.h"
#include "net/chat/UserMessageModel.h"
#include "ui/emoji/EmojiAssetManager.h"

namespace net::ChatData {
namespace {

bool IsSpacing(const MessageRow& row) {
    return dynamic_cast<const SpacingMessageModel*>(row.get()) != nullptr;
}
// Date rows count as events, so both get the same gap above and below.
bool IsEvent(const BaseChatMessageModel& row) {
    return dynamic_cast<const EventMessageModel*>(&row) || dynamic_cast<const DateMessageModel*>(&row);
}

// The order of the tests matters: an event below decides before the row above is looked at. Two
// messages by one author give Message, messages by different authors GroupMessage, and a message
// below a date DateAndEvent. The top row of the channel has nothing above it and gets None.
TypeSpacingMessage GetTypeSpacingMessage(const BaseChatMessageModel* first,
                                         const BaseChatMessageModel& second) {
    if (!first) return TypeSpacingMessage::None;
    if (IsEvent(second)) return TypeSpacingMessage::DateAndEvent;
    const auto* const message = dynamic_cast<const UserMessageModel*>(&second);
    if (!message) return TypeSpacingMessage::None;
    if (IsEvent(*first)) return TypeSpacingMessage::DateAndEvent;
    const auto* const above = dynamic_cast<const UserMessageModel*>(first);
    return above && above->ProfileID == message->ProfileID ? TypeSpacingMessage::Message
                                                           : TypeSpacingMessage::GroupMessage;
}

// Returns the gap between two rows, and sets IsFirstSameID of the second.
TypeSpacingMessage Join(const BaseChatMessageModel* first, BaseChatMessageModel& second) {
    const TypeSpacingMessage type = GetTypeSpacingMessage(first, second);
    // This is also true after None, so the first message of a channel starts a group.
    second.IsFirstSameID = type != TypeSpacingMessage::Message;
    return type;
}

// "above" is the id of the row above the gap. The gap's own id is derived from it.
MessageRow MakeSpacing(TypeSpacingMessage type, const std::string& above, int32_t hash) {
    return std::make_shared<SpacingMessageModel>(type, "spacing" + above, hash);
}

}  // namespace

// An entry of texts belongs to the row with the same index. A row deleted during the preparation
// is therefore set to null, not erased, which would shift the indices.
struct Messages::Batch {
    std::vector<MessageRow> rows;
    // Copies of the rows' texts, because another thread reads them while the rows may change.
    std::vector<std::string> texts;
    bool isOlder = false;
    // Set by Clear(). The batch then adds nothing, but its callback still runs, with null.
    bool isDropped = false;
    Inserted callback;
};

std::shared_ptr<Messages::Batch> Messages::Read(const base::JsonValue& messages, int64_t lastRead,
                                                Inserted callback) const {
    auto batch = std::make_shared<Batch>();
    batch->callback = std::move(callback);
    // The server sends the newest message first, but rows must run from the oldest to the newest:
    // Finish() takes the last one as the newest.
    GetArrayOrItem(
        messages,
        [&](base::JsonValue message) {
            const MessageRow& row = batch->rows.emplace_back(Parse(message, TypeChannel, lastRead));
            batch->texts.push_back(row->GetPrepareMessage());
        },
        {}, /*inverse=*/true);
    return batch;
}

void Messages::AddNewest(const base::JsonValue& messages, int64_t lastRead, Inserted callback) {
    Prepare(Read(messages, lastRead, std::move(callback)));
}

void Messages::AddOlder(const base::JsonValue& messages, int64_t lastRead, Inserted callback) {
    const auto batch = Read(messages, lastRead, std::move(callback));
    batch->isOlder = true;
    Prepare(batch);
}

void Messages::Prepare(const std::shared_ptr<Batch>& batch) {
    // With nothing to prepare, the callback runs before this method returns.
    if (batch->rows.empty()) return Finish(*batch);
    // Finished batches leave expired pointers behind. They are removed here so that the list
    // doesn't grow with each batch.
    std::erase_if(underWay, [](const auto& other) { return other.expired(); });
    underWay.push_back(batch);
    ui::EmojiAssetManager::Instance().ProcessAsync(
        static_cast<int>(batch->rows.size()), [batch](int i) { return batch->texts[static_cast<size_t>(i)]; },
        [batch](int i, const std::string& text, int count) {
            const MessageRow& row = batch->rows[static_cast<size_t>(i)];
            // The message was deleted during the preparation.
            if (!row) return;
            row->SetPrepareMessage(text);
            if (auto* const message = dynamic_cast<UserMessageModel*>(row.get()))
                message->SingleEmojiCount = count;
        },
        [batch, store = weak_from_this()] {
            // The batch is held by the callback, but the channel only weakly. If the channel is
            // gone by now, the batch ends without calling back.
            if (const auto kept = store.lock()) kept->Finish(*batch);
        });
}

void Messages::Finish(Batch& batch) {
    if (batch.isDropped) batch.rows.clear();
    DropKnown(batch);
    const MessageRow newest = batch.rows.empty() ? nullptr : batch.rows.back();
    if (newest) {
        // Must come before the insertion. OpenDay() adds no date if the day has one, so the old
        // date would stay between the new page and the messages below. Once it is removed,
        // Insert() opens the day again above its first message in the page.
        if (batch.isOlder) RemoveTopDay(Extensions::GetDayKey(newest->DateTime));
        Insert(batch.isOlder ? 0 : data.size(), batch.rows);
    }
    if (batch.callback) batch.callback(newest);
}

// Removes rows deleted during the preparation, and messages that came twice: as an event and in a page.
void Messages::DropKnown(Batch& batch) const {
    const MessageRow edge = batch.isOlder ? GetFirstMessage() : GetLastMessage();
    std::erase_if(batch.rows, [&](const MessageRow& row) {
        if (!row) return true;
        // Without two index numbers there is nothing to compare, so the row is kept.
        if (!edge || edge->IndexNumber == 0 || row->IndexNumber == 0) return false;
        // If the last message is 40, a new batch of 39, 40 and 41 keeps only 41. If the first
        // message is 40, an older page of 38, 39 and 40 keeps 38 and 39.
        return batch.isOlder ? row->IndexNumber >= edge->IndexNumber : row->IndexNumber <= edge->IndexNumber;
    });
}

// Removes the date at the top of the channel if the page to be added above it ends with the same day.
void Messages::RemoveTopDay(int32_t hash) {
    const auto day = GetDay(hash);
    // The top date is at index 1 below its gap, or at 0 without one. A date further down has other
    // rows above it and stays.
    if (day && IndexOf(day.get()) <= 1) DeleteMessage(*day);
}

MessageRow Messages::OpenDay(const BaseChatMessageModel& first, std::vector<MessageRow>& output) {
    // The hash must be set before this call, as it decides which day the row belongs to.
    if (GetDay(first.hash)) return nullptr;
    const auto day = std::make_shared<DateMessageModel>("date" + first.ID, first.DateTime, first.hash);
    dicByDate[first.hash] = day;
    output.push_back(MakeSpacing(TypeSpacingMessage::DateAndEvent, "To" + day->ID, day->hash));
    output.push_back(day);
    return day;
}

// Collects the new rows, dates and gaps in "output" first and adds them in one step, so that a
// single event with one range describes them. Inserting a label between A and B in "A, gap, B",
// with B a user message whose day is open, reuses the gap for A and the label, and adds the label
// and a new gap: index 2, count 2.
void Messages::Insert(size_t place, std::span<const MessageRow> rows) {
    ChangeData change{.index = static_cast<int32_t>(place)};
    std::vector<MessageRow> output;
    // A gap above the insertion point is reused: it separates the first new row from the row above.
    MessageRow gap = place > 0 && IsSpacing(data[place - 1]) ? data[place - 1] : nullptr;
    const size_t above = place - (gap ? 1 : 0);
    MessageRow last = above > 0 ? data[above - 1] : nullptr;

    // "last" is the row directly above the next one. An existing row is passed with isNew false:
    // it may need a gap or a date above it, but is in the list already.
    const auto add = [&](const MessageRow& row, bool isNew) {
        if (const MessageRow day = OpenDay(*row, output)) last = day;
        const TypeSpacingMessage type = Join(last.get(), *row);
        if (const MessageRow used = std::exchange(gap, nullptr)) {
            static_cast<SpacingMessageModel&>(*used).type = type;
            change.forceRebuildItem.push_back(used);
        } else if (type != TypeSpacingMessage::None) {
            output.push_back(MakeSpacing(type, last->ID, row->hash));
        }
        if (isNew) output.push_back(row);
        last = row;
    };
    for (const MessageRow& row : rows) {
        // Other rows keep the hash that InsertAbove() has copied from their target.
        if (!row->IsFake()) row->hash = Extensions::GetDayKey(row->DateTime);
        MarkDelivery(*row);
        add(row, true);
    }
    // The row below has a new neighbour, so its gap and IsFirstSameID are computed again. If a gap
    // is already there, it separates the new rows from what follows.
    if (place < data.size() && !IsSpacing(data[place])) {
        add(data[place], false);
        change.forceRebuildItem.push_back(data[place]);
    }

    change.count = static_cast<int32_t>(output.size());
    // Must be determined before the insertion changes the size. In an empty channel, a page of
    // older messages also counts as added at the end.
    const bool isHead = place == data.size();
    data.insert(data.begin() + static_cast<ptrdiff_t>(place), output.begin(), output.end());
    (isHead ? EventHead : EventInsert)(change);
}

void Messages::InsertAbove(MessageRow row, const BaseChatMessageModel& target) {
    const int32_t place = IndexOf(&target);
    if (place < 0) return;
    // With the day of its target, the row doesn't open a day of its own.
    row->hash = target.hash;
    Insert(static_cast<size_t>(place), {&row, 1});
}

void Messages::DeleteMessage(std::string_view id) {
    // All batches are searched, because a message may be in two of them, as an event and in a
    // page.
    for (const auto& batch : underWay) {
        const auto kept = batch.lock();
        if (!kept) continue;
        for (MessageRow& row : kept->rows)
            if (row && row->ID == id) row = nullptr;
    }
    const auto found =
        std::ranges::find_if(data, [&](const auto& row) { return !row->IsFake() && row->ID == id; });
    if (found != data.end()) DeleteMessage(**found);
}

// Removes the row with the gap above it, and adapts the gap below to the rows that now meet. If B
// is deleted from "A, gap, B, gap, C", and A and C have the same author, the remaining gap becomes
// Message and C no longer starts a group.
void Messages::DeleteMessage(const BaseChatMessageModel& model) {
    const int32_t index = IndexOf(&model);
    if (index < 0) return;
    auto first = static_cast<size_t>(index);
    size_t count = 1;
    ChangeData change;
    const auto isSpacingAt = [&](size_t place) { return place < data.size() && IsSpacing(data[place]); };
    const bool isDay = dynamic_cast<const DateMessageModel*>(&model) != nullptr;
    // A date takes both of its gaps with it. The one below is checked first, while "first" is
    // still the index of the date.
    if (isDay && isSpacingAt(first + 1)) count++;
    // If "first" is 0, first - 1 wraps around, and isSpacingAt() returns false.
    if (isSpacingAt(first - 1)) {
        first--;
        count++;
    }
    if (!isDay && isSpacingAt(first + count)) {
        const MessageRow& gap = data[first + count];
        // Relies on a gap having a row below it, which Insert() ensures by adding gaps only
        // together with the row that follows.
        const MessageRow& below = data[first + count + 1];
        static_cast<SpacingMessageModel&>(*gap).type =
            Join(first > 0 ? data[first - 1].get() : nullptr, *below);
        // Copies the pointers, since the references become invalid when the rows are erased.
        change.forceRebuildItem = {gap, below};
    }
    change.index = static_cast<int32_t>(first);
    change.count = static_cast<int32_t>(count);
    const auto begin = data.begin() + static_cast<ptrdiff_t>(first);
    // Keeps the removed rows alive until all handlers have run.
    const std::vector<MessageRow> removed(begin, begin + static_cast<ptrdiff_t>(count));
    data.erase(begin, begin + static_cast<ptrdiff_t>(count));
    // The copies above keep the date alive, so its weak pointer hasn't expired yet. Without this
    // line, GetDay() would still return it to the handlers.
    if (isDay) dicByDate.erase(model.hash);
    EventRemove(change);
}

// The delivery marks are kept, and apply to messages added later.
void Messages::Clear() {
    for (const auto& batch : underWay)
        if (const auto kept = batch.lock()) kept->isDropped = true;
    dicByDate.clear();
    data.clear();
    EventClear();
}

MessageRow Messages::GetFirstMessage() const {
    const auto found = std::ranges::find_if(data, [](const auto& row) { return !row->IsFake(); });
    return found == data.end() ? nullptr : *found;
}

MessageRow Messages::GetLastMessage() const {
    const auto found =
        std::find_if(data.rbegin(), data.rend(), [](const auto& row) { return !row->IsFake(); });
    return found == data.rend() ? nullptr : *found;
}

int32_t Messages::IndexOf(const BaseChatMessageModel* row) const {
    const auto found = std::ranges::find(data, row, &MessageRow::get);
    return found == data.end() ? -1 : static_cast<int32_t>(found - data.begin());
}

std::shared_ptr<DateMessageModel> Messages::GetDay(int32_t hash) const {
    const auto known = dicByDate.find(hash);
    return known == dicByDate.end() ? nullptr : known->second.lock();
}

bool Messages::MarkDelivery(BaseChatMessageModel& row) const {
    using enum UserMessageModel::EnumTypeDelivery;
    auto* const message = dynamic_cast<UserMessageModel*>(&row);
    if (!message || TypeChannel != EnumTypeChannel::Private) return false;
    // If messages are delivered up to 12 and read up to 10, then 10 is Read, 12 is Delivery and 13
    // is Send.
    const auto type = message->IndexNumber <= read        ? Read
                      : message->IndexNumber <= delivered ? Delivery
                                                          : Send;
    return std::exchange(message->TypeDelivery, type) != type;
}

bool Messages::UpdateMarkDelivery(int64_t lastDelivered, int64_t lastRead) {
    // Only messages after the previous read mark can change, because read marks only rise.
    const int64_t before = std::exchange(read, lastRead);
    delivered = lastDelivered;
    bool isChanged = false;
    for (auto row = data.rbegin(); row != data.rend(); ++row) {
        // Rows that aren't messages don't end the search, as their index says nothing about their
        // place.
        if (!(*row)->IsFake() && (*row)->IndexNumber <= before) break;
        // A short-circuiting "or" would stop marking rows after the first change.
        isChanged |= MarkDelivery(**row);
    }
    return isChanged;
}

}  // namespace net::ChatData
