#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Family.h"

namespace server {

// A clan, as far as all of its members see the same. What has a time is stored by the server's clock: a clan
// whose own clock is moved has it moved the other way.
struct Clan {
    int64_t id = 0;
    std::string name{};
    std::string emblem{};
    std::string locale{};
    std::string title{};
    // From 0.
    int32_t level = 0;
    int64_t exp = 0;
    // As players count their level; 0 for any.
    int32_t joinLevel = 0;
    int32_t members = 0;
    // Its own day, which the task belongs to, and how far its clock is ahead.
    int64_t day = 0;
    int64_t clock = 0;
    int32_t stars = 0;
    // 0 until somebody has added the first one: it grows with the clan until then.
    int32_t starsNeeded = 0;
    std::string notice{};
    int64_t noticeTime = 0;
    // The server has brought it along.
    bool isOwn = false;

    bool IsTaskDone() const { return starsNeeded > 0 && stars >= starsNeeded; }
};

inline constexpr std::string_view selectClan =
    "SELECT id, name, emblem, locale, title, level, exp, joinLevel, members, day, stars, starsNeeded, "
    "notice, "
    "noticeTime, isOwn, clock FROM clan ";
Clan ReadClan(const Row& row);

// 0 for none.
int64_t ClanIdOf(Call& call, int64_t player);
// It raises his level, or else his clan's.
bool HasUseForExp(Call& call);
// Begins its new day, if there is one.
std::optional<Clan> FindClan(Call& call, int64_t id);
// The player's. Refuses who has none.
Clan ClanOf(Call& call);
int32_t PlacesOf(Call& call, const Clan& clan);
// By their ranks, then by when they came.
std::vector<int64_t> MembersOf(Call& call, int64_t clan);
// Who was there within a week.
int32_t CountActive(Call& call, int64_t clan);
bool IsAway(Call& call, int64_t player, int64_t delay);

// Tells all members who are online, but for the call's player.
void TellOthers(Call& call, int64_t clan, std::string_view event,
                base::FunctionRef<void(Call& theirs)> write);
// Tells him, too, after his reply: what all of them change at once. A client takes what it is told after the
// replies of the same frame, and an older state would stay.
void TellAll(Call& call, int64_t clan, std::string_view event, base::FunctionRef<void(Call& theirs)> write);
// Tells them, and him if he is meant, what has changed of the clan. It is the same for all.
enum class Hearers { Others, All };
void TellClan(Call& call, int64_t clan, std::string_view event,
              base::FunctionRef<void(base::JsonWriter&)> write, Hearers hearers = Hearers::Others);
// In the clan's chat.
void AnnounceInClan(Call& call, int64_t clan, Announcement announcement);

// What clans are known by, and its level. Lists add the number of members.
void WriteBasics(Call& call, base::JsonWriter& writer, const Clan& clan);
void WriteSummary(Call& call, base::JsonWriter& writer, const Clan& clan);
int64_t PlaceOf(Call& call, const Clan& clan);
// With its members, but nothing that is theirs alone.
void WriteClan(Call& call, base::JsonWriter& writer, const Clan& clan);
void WriteMember(Call& call, base::JsonWriter& writer, const Clan& clan, int64_t member);
void WriteRank(Call& call, base::JsonWriter& writer, int64_t member);

// After the server was off, its own players were there in the last hours: nobody may lead in their place.
void WakeResidents(Call& call);

// Makes a clan without members.
int64_t FoundClan(Call& call, const Clan& clan);
// Counts its members and free places anew.
void CountPlaces(Call& call, int64_t clan);
// The player becomes a member, and the others hear of it.
void EnterClan(Call& call, int64_t clan, ClanRank rank);
// He leaves with all that waited for him, and the others hear of it by the event. The last one ends the clan.
void LeaveClan(Call& call, std::string_view event = "ClanLeave");
// One of the server's own players joins whoever has invited him, unless he has a clan.
void AnswerInvite(Call& call, int64_t clan);
// None of the people in it was there for two weeks.
bool IsAbandoned(Call& call, int64_t clan);
// Its members hear of the player's new name.
void TellNameInClan(Call& call);
// Before a player is deleted.
void ForgetInClans(Call& call, int64_t player);

// The player adds a star to the day's task, whatever it took.
void AddClanStar(Call& call);
// The task as the player sees it.
void WriteDailyTask(Call& call, base::JsonWriter& writer, const Clan& clan);
// Experience and stars of a member: in all, and of each of the last seven days.
void WriteWork(Call& call, base::JsonWriter& writer, const Clan& clan, int64_t member);
// Pays what the player hasn't claimed yet.
void PayTask(Call& call, const Clan& clan);
// The clan's day is over: everybody who brought a star is paid, wherever he is.
void EndTask(Call& call, const Clan& ended);
// After a star: he may have earned the next rank.
void EarnRank(Call& call, const Clan& clan);

// The week's tournament.

// By the clan's own clock, from Monday to Sunday.
int64_t WeekOf(const Clan& clan);
// The clan takes part in it from now on. A second time changes nothing.
void JoinTournament(Call& call, const Clan& clan);
// If a week has ended since, its members get the reward of its place: before somebody comes or leaves.
void EndTournament(Call& call, const Clan& clan);
void LeaveTournament(Call& call, const Clan& clan);

}  // namespace server
