/*
 * Keeps an event's end time, claim flag and reward table in step with the server's data, and sends
 * the claim command for derived events.
 */
#include "net/events/GameEvent.h"

#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/events/EventPlayerData.h"
#include "net/link/TCPConnection.h"
#include "net/requests/Replies.h"

namespace net {

using base::JsonValue;

const GameEvent::Reward* GameEvent::GetReward(int32_t index) const {
    return index >= 0 && index < RewardsCount() ? &rewards[static_cast<size_t>(index)] : nullptr;
}

const GameEvent::Reward* GameEvent::GetReward(const EventPlayerData& player) const {
    // Places start at 1 and indexes at 0: place 1 gives index 0, while place 0 gives -1 and so
    // null.
    return GetReward(player.Place - 1);
}

void GameEvent::UpdateData(const JsonValue& data) {
    AccountHelper::GetLocalTime(data, "time", finishTime);
    // The second callback clears a flag left over from earlier data.
    GetBoolValue(
        data, "reward", [&](bool value) { HasReward = value; }, [&] { HasReward = false; });
    Reward::ParseRewards(data, rewards, "rewards");
}

void GameEvent::GetMyRewardRequest(std::string_view command, ClaimCallback callback) {
    // Returning here drops the callback without calling it.
    if (TCPConnection::Instance->HasAnyRequests()) return;
    Command(command).Send([callback = std::move(callback)](const JsonValue& reply) {
        std::optional<SimpleReward> reward;
        GetObject(
            reply, "reward", [&](JsonValue value) { reward = SimpleReward(value); }, [] {});
        // Both helpers process the reply before the callback runs.
        ApplyProfileAndTell(reply);
        TakeNewLevel(reply);
        callback(reward);
    });
}

}  // namespace net
