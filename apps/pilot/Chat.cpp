/*
 * Carries out the pilot's chat commands through the game's own chat manager. OpenChannel stores
 * the channel in a member that SayInChannel and ShowRows then use, so it has to come first.
 * Answers arrive in callbacks that set local flags while RunUntil steps the engine, and the waits
 * for the server also end once isLost is set.
 */
#include <fmt/format.h>

#include "Pilot.h"
#include "base/text/EnumNames.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/chat/ChatManager.h"
#include "net/chat/Extensions.h"
#include "net/chat/UserMessageModel.h"

// The pilot's commands for the chat.

namespace {

using net::Account;
using net::UserMessageModel;

// Indexed by the value of TypeDelivery, so the order must follow that enum.
constexpr const char* ticks[] = {"", " sent", " delivered", " read"};

// Tries the row's possible types in turn. A user's message that isn't the first of its group gets
// an "and", as in "7 and Knight: hi read", where the delivery state appears only on the player's
// own messages.
std::string DescribeRow(const net::BaseChatMessageModel& row) {
    if (const auto* gap = dynamic_cast<const net::SpacingMessageModel*>(&row))
        return fmt::format("gap {}", gap->GetSpacing());
    if (dynamic_cast<const net::DateMessageModel*>(&row))
        return "day " + net::Extensions::GetDateText(row.DateTime, net::Extensions::DateForm::Header);
    if (const auto* event = dynamic_cast<const net::EventMessageModel*>(&row))
        return fmt::format("event {} {}", row.ID, event->MakeText());
    // A failed cast stays null through the const_cast, so the check below catches other types.
    auto* const message = const_cast<UserMessageModel*>(dynamic_cast<const UserMessageModel*>(&row));
    if (!message) return "unknown " + row.ID;
    return fmt::format("{} {}{}: {}{}", row.ID, row.IsFirstSameID ? "" : "and ", message->GetProfile()->name,
                       row.GetPrepareMessage(),
                       row.IsMy ? ticks[static_cast<size_t>(message->TypeDelivery)] : "");
}

}  // namespace

void Pilot::OpenChannel(const std::string& name) {
    if (!Account::Instance) return Fail("open: log in first");
    net::ChatManager& chat = *Account::Instance->chatManager;
    channel = name == "m"      ? chat.GetReadyGlobalChannel()
              : name == "clan" ? chat.GetOwnClanChannel()
                               : nullptr;
    // The two named channels are looked up at once, so there is nothing to wait for, even if the
    // result is null. Another name is taken as a player's, and its channel comes with the
    // callback.
    bool isAnswered = name == "m" || name == "clan";
    if (!isAnswered)
        chat.RequestCreatePrivateChannel(name, {nullptr, [&](const net::ChatManager::Channel& opened) {
                                                    channel = opened;
                                                    isAnswered = true;
                                                }});
    RunUntil([&] { return isAnswered || isLost; });
    if (!channel) return Fail("there is no channel " + name);
    bool isReady = false;
    channel->Start([&] { isReady = true; });
    RunUntil([&] { return isReady || isLost; });
    fmt::print("channel {}, {} unread\n", channel->ID, channel->UnreadCount);
    // Marks all messages as read.
    if (const auto last = channel->GetMessages().GetLastMessage())
        channel->MarkReadMessagesChannel(*last, {});
    // The channel is ended only after the mark has been dealt with. The pointer is kept for later
    // commands.
    RunUntil([&] { return !channel->IsProcessMarkRead() || isLost; });
    channel->End();
}

void Pilot::SayInChannel(const std::string& text) {
    if (!channel) return Fail("say: open a channel first");
    bool isAnswered = false;
    // Sets the flag for a refusal too, so that the wait ends either way.
    channel->Send(text, [&](bool isSent) {
        isAnswered = true;
        if (!isSent) Fail("say: refused");
    });
    RunUntil([&] { return isAnswered || isLost; });
}

// Prints the rows after 20 frames. Each of the ten waits has its own counter, which goes 2, 1, 0
// and so lets two frames pass before the condition holds.
void Pilot::ShowRows() {
    if (!channel) return Fail("rows: open a channel first");
    // New messages are added after their emoji have been read, which takes some frames.
    for (int i = 0; i < 10; i++) RunUntil([&, left = 2]() mutable { return left-- == 0; });
    for (const auto& row : channel->GetMessages().Data()) fmt::print("row {}\n", DescribeRow(*row));
    std::fflush(stdout);
}
