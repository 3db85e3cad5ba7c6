#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/clans/EventRewards.h"

namespace net {

// News about the game from its developers.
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
    // Whether any entry is unread.
    bool HasNews() const;
    // Marks all entries as read, but only tells the server about the one with this id.
    void MarkAsRead(const std::string& id, engine::Event<> complete);
};

}  // namespace net
