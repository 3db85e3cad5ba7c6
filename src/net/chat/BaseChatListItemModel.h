#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"

namespace net {

class BaseChannel;
struct Profile;

// A row of a list of players.
struct BaseChatListItemModel {
    explicit BaseChatListItemModel(std::shared_ptr<Profile> profile);
    virtual ~BaseChatListItemModel() = default;

    std::string idProfile;
    std::shared_ptr<Profile> profile;
};

// A player on the block list.
struct BlocklistItemModel : BaseChatListItemModel {
    using BaseChatListItemModel::BaseChatListItemModel;
};

// A conversation with another player.
struct UsersItemModel : BaseChatListItemModel {
    UsersItemModel(const base::JsonValue& data, std::shared_ptr<Profile> player,
                   std::shared_ptr<BaseChannel> channel);

    // Call this after channel->Update() with the same data.
    void Update(const base::JsonValue& data, std::shared_ptr<Profile> player);
    void SetUnreadCount(int32_t count);

    // The newest message as it was typed: markup and emoji aren't processed yet.
    std::string message;
    base::DateTime dateTime = base::MinDateTime;
    int32_t unreadCount = 0;
    const std::shared_ptr<BaseChannel> channel;
};

}  // namespace net
