#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/clans/EventRewards.h"

namespace net {

// What the makers of the game tell the player.
class NewsChannel {
public:
    struct News {
        std::string title;
        std::string imageUrl;
        std::string text;
        std::string id;
        base::DateTime date = base::MinDateTime;
        bool isRead = false;
        bool isClaimed = false;
        std::optional<EventRewards::Reward> reward;

        void UpdateData(const base::JsonValue& data);
    };

    std::vector<News> newsList;

    void UpdateData(const base::JsonValue& data);
    // Some of it is unread.
    bool HasNews() const;
    // All of it at once, and not only the one that the server is told.
    void MarkAsRead(const std::string& id, engine::Event<> complete);
};

}  // namespace net
