#pragma once

#include <boost/describe/enum.hpp>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"
#include "net/chat/BaseChannel.h"
#include "net/chat/BaseChatListItemModel.h"
#include "net/chat/ChatData.h"

namespace net {

struct Profile;

// The pages of the chat.
enum class ChatScreenType { MainChannel, ClanChannel, UsersList, UserChannel };
BOOST_DESCRIBE_ENUM(ChatScreenType, MainChannel, ClanChannel, UsersList, UserChannel)
// Why a player is reported.
enum class TypeBan { None, Spam, Scam, Abuse, Illegal };
BOOST_DESCRIBE_ENUM(TypeBan, None, Spam, Scam, Abuse, Illegal)

// The player's chat: channels, conversations, blocked players and the numbers of unread messages.
class ChatManager : public std::enable_shared_from_this<ChatManager> {
public:
    using Profiles = std::vector<std::shared_ptr<Profile>>;
    using Channel = std::shared_ptr<BaseChannel>;
    using Users = std::vector<std::shared_ptr<UsersItemModel>>;
    using Rows = std::vector<std::shared_ptr<BaseChatListItemModel>>;
    // Called with the rows of a list, and whether the server has more of them.
    using ListComplete = std::function<void(const Rows& rows, bool hasMore)>;

    // Raised when the number of unread messages or the list of conversations may have changed.
    static inline engine::GuardedEvent<> UpdatedForNotification;
    engine::GuardedEvent<> UpdatedPrivateChannels;

    // These five apply the parts of the server's profile that concern the chat.
    void UpdateDataMainAndClan(const base::JsonValue& data);
    void UpdateChannels(const base::JsonValue& data);
    void UpdateDataBanlist(const base::JsonValue& data);
    void UpdateDataPrivate(const base::JsonValue& data);
    void SetCounterClan(int32_t value);
    // These two handle events that the server pushes.
    void HandleNewMessage(const base::JsonValue& data);
    void HandleRemoveMessage(const base::JsonValue& data);
    void ClearMainChannel();

    // These return null if there is no such channel.
    Channel GetReadyGlobalChannel() const { return GetReadyClanChannel("m"); }
    Channel GetReadyClanChannel(std::string_view idChannel) const;
    // The channel of the player's clan.
    Channel GetOwnClanChannel() const;
    Channel GetReadyPrivateChannel(std::string_view idProfile) const;
    Channel FindChannel(std::string_view idChannel) const;
    bool IsInPrivateChannel(std::string_view idProfile) const {
        return GetReadyPrivateChannel(idProfile) != nullptr;
    }
    bool IsInBlocklist(std::string_view idProfile) const;
    bool IsEmptyBlocklist() const { return blocklist.empty(); }
    std::shared_ptr<UsersItemModel> GetFirstItemUserWithUnreadMessage() const;
    const Users& PrivateUsers() const { return listUsersItem; }
    // Lists the conversations, the newest first.
    void UsersList(const ListComplete& complete) const;
    void Blocklist(const ListComplete& complete) const;

    void AddUserInBlockList(std::string_view profileID, engine::Event<> callback);
    void RemoveUserInBlockList(std::string_view id, engine::Event<> callback);
    // Clears a conversation, but not for the other player. Calls back with the new, empty channel.
    void ClearPrivateChannel(std::string_view profileID, engine::Event<Channel> complete);
    // Opens a conversation. Calls back with null if refused. Does nothing while another one is being opened.
    void RequestCreatePrivateChannel(std::string_view id, engine::Event<Channel> callBack,
                                     bool isRenew = false);
    void RequestDeletePrivateChannel(std::string_view idChannel, engine::Event<> callBack);
    void LoadMorePrivateChannel();
    void BanUser(std::string_view profileID, std::string_view messageID, TypeBan type);
    // Finds players by their id or a part of their name; "recommended" means players without a clan. Returns
    // false and sends nothing while another request is pending.
    bool FindPlayersForInvite(std::string_view searchValue, engine::Event<const Profiles&> resultList,
                              bool recommended = false);

    int32_t UnreadPrivateCount = 0;
    int32_t UnreadClanCount = 0;
    bool HasMorePrivateChannels = false;
    ChatData::BufferInputContainer bufferInputContainer;

    // The state of the chat window. Only the window itself sets these three.
    bool isInChat = false;
    ChatScreenType currentScreen{};
    std::weak_ptr<BaseChannel> currentChannel;

private:
    Channel CreateOrUpdateUserItem(const base::JsonValue& data, std::string_view idProfile, bool renew);
    void CountNewMessage(const Channel& channel, const MessageRow& message);
    bool IsFocusChat(const Channel& channel) const { return isInChat && currentChannel.lock() == channel; }
    void TellPrivate() const;

    std::map<std::string, Channel, std::less<>> channelsMap;
    Users listUsersItem;
    std::vector<std::shared_ptr<BlocklistItemModel>> blocklist;
    bool isOpening = false;
};

}  // namespace net
