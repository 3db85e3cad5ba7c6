#include "net/news/NewsChannel.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"
#include "net/requests/Replies.h"

namespace net {

void NewsChannel::News::UpdateData(const base::JsonValue& data) {
    GetString(data, "title", title);
    GetString(data, "image", imageUrl);
    GetString(data, "text", text);
    GetString(data, "id", id);
    GetTime(data, "date", date);
    GetBool(data, "read", isRead);
    GetBool(data, "claimed", isClaimed);
    const auto found = data.Find("reward");
    if (!found) return;
    reward = found->Type() == base::JsonType::Null ? std::nullopt : EventRewards::Reward::ParseReward(*found);
}

void NewsChannel::UpdateData(const base::JsonValue& data) {
    newsList.clear();
    GetArray(data, "list", [&](base::JsonValue entry) { newsList.emplace_back().UpdateData(entry); });
}

bool NewsChannel::HasNews() const { return !std::ranges::all_of(newsList, &News::isRead); }

void NewsChannel::MarkAsRead(const std::string& id, engine::Event<> complete) {
    for (News& news : newsList) news.isRead = true;
    Command("MarkNewsAsRead").Add("id", id).Send([this, id, complete](const base::JsonValue& reply) {
        // Search and mark again, because an update may have replaced the list while the request was pending.
        const auto item = std::ranges::find(newsList, id, &News::id);
        if (item != newsList.end()) item->UpdateData(reply);
        for (News& news : newsList) news.isRead = true;
        complete();
    });
}

}  // namespace net
