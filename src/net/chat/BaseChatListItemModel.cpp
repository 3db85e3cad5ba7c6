/*
 * Fills the rows of player lists; a conversation's row takes its time from its channel and shares
 * the unread count with it.
 */
#include "net/chat/BaseChatListItemModel.h"

#include "base/json/JsonExtensions.h"
#include "net/account/Profile.h"
#include "net/chat/BaseChannel.h"

namespace net {

BaseChatListItemModel::BaseChatListItemModel(std::shared_ptr<Profile> profile)
    : idProfile(profile->id), profile(std::move(profile)) {}

UsersItemModel::UsersItemModel(const base::JsonValue& data, std::shared_ptr<Profile> player,
                               std::shared_ptr<BaseChannel> channel)
    : BaseChatListItemModel(player), channel(std::move(channel)) {
    Update(data, std::move(player));
}

void UsersItemModel::Update(const base::JsonValue& data, std::shared_ptr<Profile> player) {
    profile = std::move(player);
    SetUnreadCount(GetInt(data, "unreadCount", int32_t{0}));
    GetArray(data, "messages", [&](base::JsonValue newest, int32_t index) {
        if (index > 0) return;
        // Cleared first, so that a newest message without text doesn't leave the previous one
        // showing.
        message.clear();
        GetString(newest, "text", message);
    });
    dateTime = channel->DateTime;
}

void UsersItemModel::SetUnreadCount(int32_t count) { unreadCount = channel->UnreadCount = count; }

}  // namespace net
