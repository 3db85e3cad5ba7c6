/*
 * Turns a clan member's JSON into state, and sends the player's decisions about the member to the
 * server. UpdateData reads the fields first and then derives the weekly sums, the days in the clan
 * and the daily averages, so these are only as fresh as the last update. The permission checks
 * pass the player's rank and the member's rank to the rules in ClanInfo. The actions only send
 * requests and leave the member as it is.
 */
#include "net/clans/Member.h"

#include <algorithm>
#include <numeric>

#include "base/json/JsonExtensions.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/clans/Clan.h"
#include "net/clans/ClanInfo.h"
#include "net/requests/ClanRequests.h"

namespace net {
namespace {

void ReadWeek(const base::JsonValue& data, int32_t& total, int32_t& week, std::array<int32_t, 7>& days) {
    GetInt(data, "total", total, 0);
    // The keys are "d1" to "d7", and "d1" lands in days[0], which is today.
    for (size_t i = 0; i < days.size(); i++) GetInt(data, "d" + std::to_string(i + 1), days[i]);
    // The week is summed from the days instead of read, so it agrees with them.
    week = std::accumulate(days.begin(), days.end(), 0);
}

// Returns the average per day. Halves are rounded to the even number.
int32_t PerDay(int32_t total, double days) {
    // Counts at least one day: 30 stars after half a day average 30, not 60.
    const float counted = std::max(1.0f, static_cast<float>(days));
    return static_cast<int32_t>(std::nearbyint(static_cast<float>(total) / counted));
}

// Whether the clan's rules allow the player to do something with this member.
template <auto Can>
bool MayI(const Member& member) {
    const Account& account = *Account::Instance;
    // The player's own entry is recognised by its address, so this needs the Member that the clan
    // holds, not a copy.
    if (!account.clan || !account.clanInfo || account.clan->Me() == &member) return false;
    return (account.clanInfo.get()->*Can)(account.ClanRank(), member.rank);
}

}  // namespace

void Member::UpdateData(const base::JsonValue& data) {
    profile->UpdateData(data);
    GetBool(data, "offliner", CanBeKicked);
    GetInt(data, "rankProgress", rankProgress);
    GetInt(data, "rankRequired", rankRequired);
    GetInt(data, "campaignProgress", campaignProgress);
    GetInt(data, "power", power);
    GetInt(data, "color", nameColorIndex);
    GetEnum(data, "rank", rank);
    GetEnum(data, "nextRank", nextRank);
    AccountHelper::GetLocalTime(data, "ct", ct);
    GetObject(data, "duels", [&](base::JsonValue duels) {
        GetEnum(duels, "league", arenaLeague);
        GetInt(duels, "rating", arenaRating);
    });
    GetObject(data, "exp", [&](base::JsonValue exp) { ReadWeek(exp, ExpTotal, ExpWeek, expArray); });
    GetObject(data, "stars", [&](base::JsonValue stars) {
        ReadWeek(stars, StarsTotal, StarsWeek, starsArray);
        AccountHelper::GetLocalTime(stars, "time", starsTime);
    });
    if (data.Find("dailyTask")) {
        // Without this, each update would append its flags to the old ones.
        dailyTask.clear();
        GetArray(data, "dailyTask", [&](base::JsonValue flag) { dailyTask.push_back(flag.AsBool()); });
    }
    // Needs ct from above. Fractions are kept: 36 hours give 1.5, which DaysInClanInt rounds up to
    // 2.
    DaysInClan = std::chrono::duration<double, std::ratio<86400>>(foundation::Now() - ct).count();
    StarsAverage = PerDay(StarsTotal, DaysInClan);
    ExpAverage = PerDay(ExpTotal, DaysInClan);
}

bool Member::IsMe() const { return Account::Instance && Account::Instance->id == id; }
bool Member::CanRankUp() const { return MayI<&ClanInfo::CanRankUp>(*this); }
bool Member::CanRankDown() const { return MayI<&ClanInfo::CanRankDown>(*this); }
bool Member::CanKick() const { return MayI<&ClanInfo::CanKick>(*this); }

void Member::RankUp(engine::Event<> complete) const {
    ServerRequest::ClanRank(id, true, std::move(complete));
}
void Member::RankDown(engine::Event<> complete) const {
    ServerRequest::ClanRank(id, false, std::move(complete));
}
void Member::Kick(engine::Event<> complete) const { ServerRequest::ClanKick(id, std::move(complete)); }

}  // namespace net
