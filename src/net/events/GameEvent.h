#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/account/SimpleReward.h"
#include "net/clans/EventRewards.h"

namespace net {

class EventPlayerData;

// An event of limited duration, with a reward for each place.
class GameEvent {
public:
    using Reward = EventRewards::Reward;
    using ClaimCallback = engine::Event<const std::optional<SimpleReward>&>;

    // Set when the reward was claimed. Menus then hide the event.
    bool ShouldHideTournamentUI = false;
    // Whether a reward waits to be claimed.
    bool HasReward = false;
    base::DateTime finishTime = base::MinDateTime;
    // The rewards by place, from the first.
    std::vector<Reward> rewards;

    virtual ~GameEvent() = default;

    base::DateTime FinishTime() const { return finishTime; }
    int32_t RewardsCount() const { return static_cast<int32_t>(rewards.size()); }
    // Both overloads return null if there is no such reward.
    const Reward* GetReward(int32_t index) const;

    virtual void UpdateData(const base::JsonValue& data);
    virtual const Reward* GetReward(const EventPlayerData& player) const;
    // Claims the waiting reward.
    virtual void GetMyRewardRequest(ClaimCallback callback) = 0;

protected:
    // Claims the reward with the event's own command. Does nothing while another request is pending.
    static void GetMyRewardRequest(std::string_view command, ClaimCallback callback);
};

}  // namespace net
