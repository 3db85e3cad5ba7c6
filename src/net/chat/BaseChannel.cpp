/*
 * Runs a chat channel: it requests pages of messages, tracks how far they were read and places the
 * "unread" label. Start() goes through Prepare() and Loading() to LoadMore(), whose result leads
 * back to Prepare() until there are enough rows; FinishPrepare() then adds the label and calls
 * back. End() resets that state, but the messages and loadMoreCount stay for the next Start().
 * Replies that touch the channel hold a weak pointer to it, so a shared_ptr must own the channel,
 * or they are dropped.
 */
#include "net/chat/BaseChannel.h"

#include <fmt/format.h>

#include <algorithm>

#include "net/account/AccountHelper.h"
#include "net/chat/UserMessageModel.h"
#include "net/link/TCPConnection.h"
#include "net/requests/Replies.h"

namespace net {
namespace {

using base::JsonValue;

std::string ReadId(const JsonValue& data) {
    std::string id;
    GetString(data, "id", id);
    return id;
}

void ReadMark(const JsonValue& data, std::string_view key, int64_t& mark) {
    GetStringValueAnyway(data, key, [&](std::string_view text) {
        // ToIndexNumber() returns 0 both for "0" and for text that isn't a number. So "0" sets the
        // mark to 0, while "abc" leaves it as it was.
        if (const int64_t number = ToIndexNumber(text); number != 0 || text == "0") mark = number;
    });
}

}  // namespace

BaseChannel::BaseChannel(std::string_view id)
    : ID(id),
      TypeChannel(id == "m" ? EnumTypeChannel::Main : EnumTypeChannel::Clan),
      messages(std::make_shared<ChatData::Messages>(TypeChannel)) {}

BaseChannel::BaseChannel(const JsonValue& data, std::string_view idProfile)
    : ID(ReadId(data)),
      TypeChannel(EnumTypeChannel::Private),
      IDProfile(idProfile),
      HasMore(false),
      messages(std::make_shared<ChatData::Messages>(TypeChannel)) {
    GetBool(data, "hasMore", HasMore);
    Update(data);
}

void BaseChannel::ReadFirst(const JsonValue& data, ChatData::Messages::Inserted complete) {
    // The constructor has already read LastReadMe through Update(), so AddNewest() gets the
    // current mark.
    GetObject(data, "messages",
              [&](JsonValue list) { messages->AddNewest(list, LastReadMe, std::move(complete)); });
}

void BaseChannel::Update(const JsonValue& data) {
    DateTime = AccountHelper::GetLocalTime(data, "t");
    ReadMark(data, "lastRead", LastReadMe);
    GetObject(data, "opponent", [&](JsonValue opponent) {
        ReadMark(opponent, "lastRead", LastReadOpponent);
        ReadMark(opponent, "lastDelivered", LastDeliveredOpponent);
    });
    if (messages->UpdateMarkDelivery(LastDeliveredOpponent, LastReadOpponent)) UpdateView();
}

void BaseChannel::Start(Done callback) {
    isWaitPrepare = true;
    isDonePrepare = false;
    // Stored before Prepare(), which can finish and call back at once, for example when HasMore is
    // false.
    completeProcessStart = std::move(callback);
    // If a page is still loading, Prepare() is called when it has arrived.
    if (!isProcessLoadMore) Prepare();
}

void BaseChannel::Prepare() {
    constexpr size_t enough = 30;
    // Rows include dates and gaps. With 45 rows after one page a second is still requested; with
    // 28 after two pages, a third.
    if (!HasMore || (loadMoreCount >= 2 && messages->Data().size() >= enough)) return FinishPrepare();
    Loading({});
}

void BaseChannel::Loading(Done callback) {
    isProcessLoadMore = true;
    // The bare "this" relies on LoadMore(), which checks that the channel still exists just before
    // it calls this function.
    LoadMore([this, callback = std::move(callback)](bool isMore) {
        isProcessLoadMore = false;
        if (callback) callback();
        // Read after the callback, so that an End() called inside it also stops the loading.
        if (!isWaitPrepare || isDonePrepare) return;
        // Stop after a page without new messages: the next request would return the same page.
        isMore ? Prepare() : FinishPrepare();
    });
}

void BaseChannel::LoadMore(std::function<void(bool)> callback) {
    const MessageRow oldest = messages->GetFirstMessage();
    Command("Channel")
        .Add("id", ID)
        .Add("action", "LoadMore")
        .Add("messageId", oldest ? oldest->IndexNumber : int64_t{0})
        .Send([channel = weak_from_this(), isFirst = !oldest,
               callback = std::move(callback)](const JsonValue& reply) {
            const auto kept = channel.lock();
            if (!kept) return;
            kept->loadMoreCount++;
            // Must come before AddOlder(), which receives this mark for the first page. Later
            // pages pass the largest int64_t, which no IndexNumber can exceed.
            ReadMark(reply, "lastRead", kept->LastReadMe);
            const auto list = reply.Find("list", base::JsonType::Array);
            // The server refuses if the other player's account was deleted. HasMore becomes false then.
            GetBool(reply, "hasMore", kept->HasMore, false);
            // Calls back even without a list, so that Loading() clears isProcessLoadMore and a
            // waiting Start() can finish.
            if (!list) return callback(false);
            kept->messages->AddOlder(*list, isFirst ? kept->LastReadMe : std::numeric_limits<int64_t>::max(),
                                     [channel, callback](const MessageRow& newest) {
                                         if (channel.lock()) callback(newest != nullptr);
                                     });
        });
}

void BaseChannel::FinishPrepare() {
    // The label comes first, so that the callback already sees IsScrollToUnreadLabel and the
    // label's index.
    TryCreateLabelUnread();
    isDonePrepare = true;
    // Emptied before the call, so that a Start() inside the callback can store its own function.
    if (const Done done = std::exchange(completeProcessStart, {})) done();
}

void BaseChannel::End() {
    RemoveLabelUnread();
    IsScrollToUnreadLabel = false;
    completeProcessStart = {};
    isDonePrepare = false;
    // A page still on its way is added when it arrives, but Loading() then requests no more.
    isWaitPrepare = false;
}

// Inserts the "unread" label above the first message that the player hasn't read.
void BaseChannel::TryCreateLabelUnread() {
    if (TypeChannel == EnumTypeChannel::Main || labelUnread) return;
    MessageRow target;
    const auto& rows = messages->Data();
    // Goes from the newest row to the oldest. With LastReadMe 7 and rows 5, 7, 8, 9, the target
    // becomes 9, then 8, and 7 ends the search.
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
        if ((*row)->IsFake()) continue;
        if ((*row)->IndexNumber > LastReadMe)
            target = *row;
        else if (target)
            break;
    }
    if (!target) return;
    labelUnread = std::make_shared<EventMessageModel>(fmt::format("{}_unread", target->IndexNumber),
                                                      target->DateTime, TypeChannel, "CHAT/UNREAD");
    // A fake row is skipped in the searches for unread messages, and RequestDeleteItem() removes
    // it without asking the server.
    labelUnread->SetFake();
    messages->InsertAbove(labelUnread, *target);
    IsScrollToUnreadLabel = true;
}

void BaseChannel::RemoveLabelUnread() {
    // The local pointer keeps the row alive while DeleteMessage() uses it.
    if (const MessageRow label = std::exchange(labelUnread, nullptr)) messages->DeleteMessage(*label);
}

// Removes a message, and the "unread" label if no message of another player is left below it.
void BaseChannel::RemoveMessage(std::string_view id) {
    messages->DeleteMessage(id);
    if (!labelUnread) return;
    const auto isUnread = [](const MessageRow& row) {
        const auto* const written = dynamic_cast<const UserMessageModel*>(row.get());
        return !row->IsFake() && !(written && written->IsMy);
    };
    const auto& rows = messages->Data();
    // The search starts at the label. If only the player's own messages follow it, or the label is
    // no longer in the list, it is removed.
    if (std::none_of(std::ranges::find(rows, labelUnread), rows.end(), isUnread)) RemoveLabelUnread();
}

// Returns the index of the "unread" label, or of the first gap or date directly above it.
int32_t BaseChannel::GetIndexScrollToUnreadLabel() const {
    const auto& rows = messages->Data();
    // With a date at 3, a gap at 4 and the label at 5, the result is 3. A negative index skips the
    // loop and becomes 0.
    int32_t index = labelUnread ? messages->IndexOf(labelUnread.get()) : 0;
    while (index > 0 && rows[static_cast<size_t>(index) - 1]->IsFake()) index--;
    return std::max(index, 0);
}

void BaseChannel::Send(std::string_view message, std::function<void(bool)> callback, std::string_view idReply,
                       std::string_view idPick) {
    const auto unlessEmpty = [](std::string_view id) {
        return id.empty() ? std::nullopt : std::optional(id);
    };
    Command("Channel")
        .Add("id", ID)
        .Add("action", "Send")
        .Add("message", message)
        .Add("idReply", unlessEmpty(idReply))
        .Add("idPick", unlessEmpty(idPick))
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            // Applied before the callback, and for a refused message too.
            ApplyProfile(reply);
            if (callback) callback(!IsRefused(reply));
        });
}

void BaseChannel::RequestDeleteItem(const BaseChatMessageModel& model) {
    if (model.IsFake()) return messages->DeleteMessage(model);
    if (TCPConnection::Instance->HasAnyRequests()) return;
    // The row stays in the list for now; RemoveMessage() takes it out.
    Command("Channel").Add("id", ID).Add("action", "Remove").Add("messageId", model.IndexNumber).Send();
}

bool BaseChannel::MarkReadMessagesChannel(const BaseChatMessageModel& item, Done complete) {
    // LastReadMe isn't raised here; it changes when Update() or LoadMore() reads a mark from the
    // server.
    if (TypeChannel == EnumTypeChannel::Main || messages->Data().empty() || LastReadMe >= item.IndexNumber)
        return false;
    isProcessMarkRead = true;
    Command("ChannelMarkAsRead")
        .Add("id", ID)
        .Add("lastRead", item.IndexNumber)
        .Send([channel = weak_from_this(), complete = std::move(complete)](const JsonValue& reply) {
            ApplyProfile(reply);
            const auto kept = channel.lock();
            if (!kept) return;
            kept->isProcessMarkRead = false;
            if (complete) complete();
        });
    return true;
}

void BaseChannel::Clear() {
    // Lets Prepare() request pages again; with no rows left, LoadMore() sends messageId 0.
    HasMore = true;
    messages->Clear();
}

}  // namespace net
