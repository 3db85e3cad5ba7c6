/*
 * Keeps the player's chat in step with the server. Channels such as the main and the clan's are in
 * channelsMap by their id, conversations are in listUsersItem with the other player's id, and
 * blocked players are in blocklist. The update functions apply lists from the profile, the
 * handlers pass pushed events to the channel that FindChannel() returns, and the requests send a
 * command and apply its reply. Replies can arrive after the manager is gone, so callbacks that
 * need it hold it weakly. Changes to conversations are announced through TellPrivate().
 */
#include "net/chat/ChatManager.h"

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/account/Profile.h"
#include "net/chat/UserMessageModel.h"
#include "net/clans/Clan.h"
#include "net/link/TCPConnection.h"
#include "net/requests/Replies.h"

namespace net {
namespace {

using base::JsonValue;

std::shared_ptr<Profile> KnownProfile(std::string_view id) {
    return Account::Instance ? Account::Instance->sharedProfiles->GetProfileByID(id) : nullptr;
}

// Ids may arrive as strings or as numbers, but they are compared as strings here: 17 becomes "17".
// Entries of other types are skipped.
std::vector<std::string> ReadIds(const JsonValue& data) {
    std::vector<std::string> ids;
    GetArray(data, [&](JsonValue id) {
        const base::JsonType type = id.Type();
        if (type == base::JsonType::String) ids.emplace_back(id.AsString());
        if (type == base::JsonType::Int || type == base::JsonType::Long)
            ids.push_back(std::to_string(id.AsLong()));
    });
    return ids;
}

std::string OpponentOf(const JsonValue& channel) {
    std::string id;
    GetObject(channel, "opponent", [&](JsonValue opponent) { GetStringAnyway(opponent, "id", id); });
    return id;
}

}  // namespace

void ChatManager::UpdateDataMainAndClan(const JsonValue& data) {
    if (data.Type() != base::JsonType::Array) return UpdateChannels(data);
    const std::vector<std::string> ids = ReadIds(data);
    std::erase_if(channelsMap, [&](const auto& entry) { return std::ranges::count(ids, entry.first) == 0; });
    for (const std::string& id : ids) {
        // A channel that exists keeps its object, because currentChannel may refer to it and
        // IsFocusChat() compares pointers. This also skips an id that occurs twice.
        if (channelsMap.contains(id)) continue;
        const auto channel = std::make_shared<BaseChannel>(id);
        // SetCounterClan() may have been called before this channel existed: apply its count now.
        if (channel->TypeChannel == BaseChannel::EnumTypeChannel::Clan)
            channel->UnreadCount = UnreadClanCount;
        channelsMap.emplace(id, channel);
    }
}

void ChatManager::UpdateChannels(const JsonValue& data) {
    std::string id;
    GetString(data, "id", id);
    if (const Channel channel = GetReadyClanChannel(id))
        GetObject(data, "messages", [&](JsonValue marks) { channel->Update(marks); });
}

void ChatManager::UpdateDataBanlist(const JsonValue& data) {
    std::vector<std::string> ids;
    if (data.Type() == base::JsonType::Array) {
        ids = ReadIds(data);
    } else {
        base::LogError("ERROR UpdateDataBanlist. Вместо массива пришло что-то другое. Blocklist очистится.");
    }
    // If the data wasn't an array, ids is empty and this removes all entries.
    std::erase_if(blocklist, [&](const auto& item) { return std::ranges::count(ids, item->idProfile) == 0; });
    for (const std::string& id : ids) {
        // Players without a known profile are left out, so their profiles must be applied before
        // this list. The second test keeps out duplicates.
        if (const auto profile = KnownProfile(id); profile && !IsInBlocklist(id))
            blocklist.push_back(std::make_shared<BlocklistItemModel>(profile));
    }
}

// Adds and updates conversations, but doesn't remove those absent from the data. Listeners are
// told once, after the last one.
void ChatManager::UpdateDataPrivate(const JsonValue& data) {
    GetArray(data, [&](JsonValue channel) { CreateOrUpdateUserItem(channel, OpponentOf(channel), false); });
    TellPrivate();
}

// Keeps one entry for each player, found by idProfile. Returns null if the player's profile isn't
// known or is the user's own.
ChatManager::Channel ChatManager::CreateOrUpdateUserItem(const JsonValue& data, std::string_view idProfile,
                                                         bool renew) {
    const auto profile = KnownProfile(idProfile);
    if (!profile || profile->IsMy()) return nullptr;
    const auto item =
        std::ranges::find(listUsersItem, idProfile, [](const auto& user) { return user->idProfile; });
    if (item != listUsersItem.end() && !renew) {
        (*item)->channel->Update(data);
        (*item)->Update(data, profile);
        return (*item)->channel;
    }
    // With renew, a new channel object replaces the old one, so messages loaded before are no
    // longer reachable through the list. The new entry goes to the end of the list.
    if (item != listUsersItem.end()) listUsersItem.erase(item);
    const auto channel = std::make_shared<BaseChannel>(data, idProfile);
    channel->ReadFirst(data, {});
    listUsersItem.push_back(std::make_shared<UsersItemModel>(data, profile, channel));
    return channel;
}

// The count is stored even if the clan's channel doesn't exist yet; UpdateDataMainAndClan() hands
// it on when it creates the channel.
void ChatManager::SetCounterClan(int32_t value) {
    UnreadClanCount = value;
    if (const Channel channel = GetOwnClanChannel()) channel->UnreadCount = value;
    UpdatedForNotification();
}

void ChatManager::HandleNewMessage(const JsonValue& data) {
    std::string id;
    GetString(data, "channel", id);
    const Channel channel = FindChannel(id);
    if (!channel) return;
    // The callback holds the channel, but the manager just weakly, so a late call can't keep the
    // manager alive. The row may be null.
    channel->GetMessages().AddNewest(data, channel->LastReadMe,
                                     [chat = weak_from_this(), channel](const MessageRow& message) {
                                         const auto kept = chat.lock();
                                         if (kept && message) kept->CountNewMessage(channel, message);
                                     });
}

// If the player is looking at the channel, sets its unread count to 0. All other counts come from the server.
void ChatManager::CountNewMessage(const Channel& channel, const MessageRow& message) {
    if (channel->TypeChannel == BaseChannel::EnumTypeChannel::Main) return;
    // Null for rows that aren't a UserMessageModel, such as a player joining the clan; they leave
    // the preview and LastReadMe as they are.
    const auto* const written = dynamic_cast<const UserMessageModel*>(message.get());
    const bool isFocus = IsFocusChat(channel);
    // max() keeps the mark from moving back: with 120 read, an own message 118 leaves it at 120.
    if (isFocus && written && written->IsMy)
        channel->LastReadMe = std::max(channel->LastReadMe, message->IndexNumber);
    if (!channel->IsPrivate()) {
        isFocus ? SetCounterClan(0) : UpdatedForNotification();
        return;
    }
    for (const auto& user : listUsersItem) {
        if (user->channel != channel) continue;
        if (written) {
            user->message = written->GetOriginalMessage();
            user->dateTime = written->DateTime;
        }
        if (isFocus) user->SetUnreadCount(0);
    }
    TellPrivate();
}

void ChatManager::HandleRemoveMessage(const JsonValue& data) {
    std::string id;
    GetString(data, "channel", id);
    const Channel channel = FindChannel(id);
    if (!channel) return;
    const auto remove = [&](JsonValue message) {
        GetStringValueAnyway(message, "id",
                             [&](std::string_view removed) { channel->RemoveMessage(removed); });
    };
    const auto several = data.Find("ids");
    // The same lambda handles both forms: the items of "ids", or the event itself with a single
    // id.
    several ? GetArrayOrItem(*several, remove) : remove(data);
    // Clear the conversation's preview only if no message is left. Otherwise the server sends a new preview.
    if (channel->HasMore || channel->GetMessages().GetFirstMessage()) return;
    for (const auto& user : listUsersItem)
        if (user->channel == channel) user->message.clear();
}

void ChatManager::ClearMainChannel() {
    if (const Channel channel = GetReadyGlobalChannel()) channel->Clear();
}

void ChatManager::TellPrivate() const {
    UpdatedForNotification();
    UpdatedPrivateChannels();
}

// Despite its name this finds whatever channelsMap holds, including the main channel "m".
// Conversations aren't in that map.
ChatManager::Channel ChatManager::GetReadyClanChannel(std::string_view idChannel) const {
    const auto known = channelsMap.find(idChannel);
    return known == channelsMap.end() ? nullptr : known->second;
}

// The id of a clan's channel is "c_" and the clan's id: clan 17 has "c_17". Null if the player has
// no clan.
ChatManager::Channel ChatManager::GetOwnClanChannel() const {
    const auto clan = Account::Instance ? Account::Instance->clan : nullptr;
    return clan ? GetReadyClanChannel("c_" + clan->id) : nullptr;
}

ChatManager::Channel ChatManager::GetReadyPrivateChannel(std::string_view idProfile) const {
    for (const auto& user : listUsersItem)
        if (user->idProfile == idProfile) return user->channel;
    return nullptr;
}

ChatManager::Channel ChatManager::FindChannel(std::string_view idChannel) const {
    if (Channel channel = GetReadyClanChannel(idChannel)) return channel;
    for (const auto& user : listUsersItem)
        if (user->channel->ID == idChannel) return user->channel;
    return nullptr;
}

bool ChatManager::IsInBlocklist(std::string_view idProfile) const {
    return std::ranges::any_of(blocklist, [&](const auto& item) { return item->idProfile == idProfile; });
}

// Searches from the end, so among several unread conversations the one added last wins: with
// unread counts 2, 1 and 0 it's the second.
std::shared_ptr<UsersItemModel> ChatManager::GetFirstItemUserWithUnreadMessage() const {
    const auto last = std::find_if(listUsersItem.rbegin(), listUsersItem.rend(),
                                   [](const auto& user) { return user->unreadCount > 0; });
    return last == listUsersItem.rend() ? nullptr : *last;
}

void ChatManager::UsersList(const ListComplete& complete) const {
    // Sorts a copy, because the order of listUsersItem decides what
    // GetFirstItemUserWithUnreadMessage() returns. Conversations with equal times keep their
    // order.
    Users users = listUsersItem;
    std::ranges::stable_sort(users, std::ranges::greater(), [](const auto& user) { return user->dateTime; });
    // The rows are a temporary list of base pointers, valid during the call; the receiver must
    // copy what it wants to keep.
    complete({users.begin(), users.end()}, HasMorePrivateChannels);
}

void ChatManager::Blocklist(const ListComplete& complete) const {
    complete({blocklist.begin(), blocklist.end()}, false);
}

void ChatManager::AddUserInBlockList(std::string_view profileID, engine::Event<> callback) {
    Command("BanlistAdd")
        .Add("profile", profileID)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            // Add the blocked player's profile first, because the block list leaves out players without one.
            if (const auto cards = reply.Find("otherProfiles"); cards && Account::Instance)
                Account::Instance->sharedProfiles->UpdateOtherProfiles(*cards);
            ApplyProfile(reply);
            callback();
        });
}

void ChatManager::RemoveUserInBlockList(std::string_view id, engine::Event<> callback) {
    Command("BanlistRemove")
        .Add("profile", id)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            ApplyProfile(reply);
            const auto profile = reply.Find("profile");
            // The caller hears of success just when the reply brings a block list; otherwise the
            // callback isn't called.
            if (profile && profile->Find("banlist")) callback();
        });
}

void ChatManager::ClearPrivateChannel(std::string_view profileID, engine::Event<Channel> complete) {
    const Channel channel = GetReadyPrivateChannel(profileID);
    if (!channel) return;
    Command("ChannelClear")
        .Add("id", channel->ID)
        .Send([chat = weak_from_this(), id = std::string(profileID),
               complete = std::move(complete)](const JsonValue& reply) {
            ApplyProfile(reply);
            // Opening the conversation again with isRenew replaces its channel, which is how the
            // loaded messages disappear here.
            if (const auto kept = chat.lock())
                kept->RequestCreatePrivateChannel(id, complete, /*isRenew=*/true);
        });
}

void ChatManager::RequestCreatePrivateChannel(std::string_view id, engine::Event<Channel> callBack,
                                              bool isRenew) {
    // Sets the flag and tests its old value in one step. A call during another one returns without
    // using its callback.
    if (std::exchange(isOpening, true)) return;
    Command("ChannelOpen")
        .Add("uid", id)
        .Send([chat = weak_from_this(), callBack = std::move(callBack), isRenew](const JsonValue& reply) {
            const auto kept = chat.lock();
            if (!kept) return;
            // Reset before the early returns below, or a refusal would block further conversations
            // from being opened.
            kept->isOpening = false;
            if (IsRefused(reply)) return callBack(nullptr);
            // Comes before CreateOrUpdateUserItem(), which looks for the other player among the
            // account's profiles and gives up without one.
            if (Account::Instance) Account::Instance->UpdateData(reply);
            Events::EventAccountUpdated();
            const auto data = reply.Find("channel");
            if (!data) return;
            const Channel channel = kept->CreateOrUpdateUserItem(*data, OpponentOf(*data), isRenew);
            kept->TellPrivate();
            callBack(channel);
        });
}

void ChatManager::RequestDeletePrivateChannel(std::string_view idChannel, engine::Event<> callBack) {
    Command("ChannelUnsubscribe")
        .Add("id", idChannel)
        .Send([chat = weak_from_this(), id = std::string(idChannel),
               callBack = std::move(callBack)](const JsonValue&) {
            const auto kept = chat.lock();
            if (!kept) return;
            std::erase_if(kept->listUsersItem, [&](const auto& user) { return user->channel->ID == id; });
            kept->TellPrivate();
            callBack();
        });
}

void ChatManager::LoadMorePrivateChannel() {
    Command("LoadMorePrivateChannels").Send([](const JsonValue& reply) {
        // Don't apply a refusal: it has no "serverTime", so the clock correction would be reset.
        if (Account::Instance && !IsRefused(reply)) Account::Instance->UpdateData(reply);
    });
}

void ChatManager::BanUser(std::string_view profileID, std::string_view messageID, TypeBan type) {
    base::LogInfo("Здесь должен быть запрос на бан пользователя ID: " + std::string(profileID));
    Command("BanUserChat")
        .Add("type", static_cast<int32_t>(type))
        .Add("idProfile", profileID)
        .Add("idMessage", messageID)
        .Send();
}

bool ChatManager::FindPlayersForInvite(std::string_view searchValue,
                                       engine::Event<const Profiles&> resultList, bool recommended) {
    // Only finds players from this level on, counted from 1.
    constexpr int32_t minLevel = 6;
    // Here resultList isn't called, so the caller must look at the result and try again later.
    if (TCPConnection::Instance->HasAnyRequests()) return false;
    Command("FindPlayer")
        .Add("search", searchValue)
        .Add("invite", true)
        .Add("minLevel", minLevel)
        .Add("recommended", recommended ? std::optional(true) : std::nullopt)
        .Send([resultList = std::move(resultList)](const JsonValue& reply) {
            // Builds separate Profile objects; nothing here adds them to the account's shared
            // ones. Without matches the callback gets an empty list.
            Profiles profiles;
            GetArray(reply, "profiles",
                     [&](JsonValue profile) { profiles.push_back(std::make_shared<Profile>(profile)); });
            resultList(profiles);
        });
    return true;
}

}  // namespace net
