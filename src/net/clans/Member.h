#pragma once

#include <array>
#include <cmath>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "battle/levels/LeagueType.h"
#include "engine/core/Event.h"
#include "net/account/Profile.h"
#include "net/clans/ClanRankEnum.h"

namespace net {

// A member of a clan, and their contributions.
struct Member {
    explicit Member(std::string_view id) : profile(std::make_shared<Profile>()), id(id) {}

    std::shared_ptr<Profile> profile;
    std::string id;
    ClanRankEnum rank{};
    ClanRankEnum nextRank{};
    // When the member joined.
    base::DateTime ct = base::MinDateTime;
    battle::LeagueType arenaLeague{};
    int32_t arenaRating = 0;
    int32_t campaignProgress = 0;
    int32_t power = 0;
    int32_t nameColorIndex = 0;
    // The member's contributions in total, in the last week, and on average per day in the clan.
    int32_t ExpTotal = 0;
    int32_t ExpWeek = 0;
    int32_t ExpAverage = 0;
    int32_t StarsTotal = 0;
    int32_t StarsWeek = 0;
    int32_t StarsAverage = 0;
    int32_t rankProgress = 0;
    int32_t rankRequired = 0;
    base::DateTime starsTime = base::MinDateTime;
    double DaysInClan = 0;
    // Whether the member has been offline for so long that the list of members offers to kick them.
    bool CanBeKicked = false;
    // The contributions of the last seven days, today first.
    std::array<int32_t, 7> starsArray{};
    std::array<int32_t, 7> expArray{};
    std::vector<bool> dailyTask;

    int32_t StarsToday() const { return starsArray[0]; }
    int32_t StarsYesterday() const { return starsArray[1]; }
    int32_t ExpToday() const { return expArray[0]; }
    int32_t ExpYesterday() const { return expArray[1]; }
    int32_t DaysInClanInt() const { return static_cast<int32_t>(std::ceil(DaysInClan)); }

    void UpdateData(const base::JsonValue& data);

    // Whether this is the player, and whether the player may promote, demote or kick this member.
    bool IsMe() const;
    bool CanRankUp() const;
    bool CanRankDown() const;
    bool CanKick() const;

    void RankUp(engine::Event<> complete) const;
    void RankDown(engine::Event<> complete) const;
    void Kick(engine::Event<> complete) const;
};

}  // namespace net
