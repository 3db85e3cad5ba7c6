#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Family.h"

namespace server {

// The part of a clan's data that is the same for all members.
struct Clan {
    int64_t id = 0;
    std::string name{};
    std::string emblem{};
    std::string locale{};
    std::string title{};
    // From 0.
    int32_t level = 0;
    int64_t exp = 0;
    // The player's level that is needed to join, counted from 1; 0 for any.
    int32_t joinLevel = 0;
    int32_t members = 0;
    // The clan's current day, to which the daily task belongs, and how far its clock is ahead of the
    // server's.
    int64_t day = 0;
    int64_t clock = 0;
    int32_t stars = 0;
    // 0 until the first star of the day, because the number depends on the active members until then.
    int32_t starsNeeded = 0;
    std::string notice{};
    int64_t noticeTime = 0;
    // Whether the server created the clan.
    bool isOwn = false;

    bool IsTaskDone() const { return starsNeeded > 0 && stars >= starsNeeded; }
};

inline constexpr std::string_view selectClan =
    "SELECT id, name, emblem, locale, title, level, exp, joinLevel, members, day, stars, starsNeeded, "
    "notice, noticeTime, isOwn, clock FROM clan ";
Clan ReadClan(const Row& row);

// Returns 0 for a player without a clan.
int64_t ClanIdOf(Call& call, int64_t player);
// Whether experience still raises the player's level or that of their clan.
bool HasUseForExp(Call& call);
// Finds a clan. If a new day has begun for the clan, ends the old one and pays its unclaimed rewards.
std::optional<Clan> FindClan(Call& call, int64_t id);
// Returns the player's clan. Refuses if they have none.
Clan ClanOf(Call& call);
int32_t PlacesOf(Call& call, const Clan& clan);
// Returns the members, sorted by rank and then by when they joined.
std::vector<int64_t> MembersOf(Call& call, int64_t clan);
// Returns the members who were online within a week.
std::vector<int64_t> ActiveMembersOf(Call& call, int64_t clan);
// Counts these members.
int32_t CountActive(Call& call, int64_t clan);
bool IsAway(Call& call, int64_t player, int64_t delay);

// Pushes an event to all online members except the call's player.
void TellOthers(Call& call, int64_t clan, std::string_view event,
                base::FunctionRef<void(Call& theirs)> write);
// Like TellOthers(), but includes the call's player.
void TellAll(Call& call, int64_t clan, std::string_view event, base::FunctionRef<void(Call& theirs)> write);
enum class Hearers { Others, All };
// Pushes a change of the clan that is the same for everybody. Hearers::All includes the call's player.
void TellClan(Call& call, int64_t clan, std::string_view event,
              base::FunctionRef<void(base::JsonWriter&)> write, Hearers hearers = Hearers::Others);
// Shows an event in the clan's chat.
void AnnounceInClan(Call& call, int64_t clan, Announcement announcement);

// These two write a clan's name, emblem and level. For lists, the summary adds the number of members.
void WriteBasics(Call& call, base::JsonWriter& writer, const Clan& clan);
void WriteSummary(Call& call, base::JsonWriter& writer, const Clan& clan);
int64_t PlaceOf(Call& call, const Clan& clan);
// Writes a clan with its members, but without what only members may see.
void WriteClan(Call& call, base::JsonWriter& writer, const Clan& clan);
void WriteMember(Call& call, base::JsonWriter& writer, const Clan& clan, int64_t member);
void WriteRank(Call& call, base::JsonWriter& writer, int64_t member);

// After the server was off, marks all residents as recently online, so that they stay clan leaders.
void WakeResidents(Call& call);

// Creates a clan without members.
int64_t FoundClan(Call& call, const Clan& clan);
// Recounts a clan's members and free places.
void CountPlaces(Call& call, int64_t clan);
// Adds the player to the clan, and tells the other members.
void EnterClan(Call& call, int64_t clan, ClanRank rank);
// Removes the player from their clan, pays unclaimed rewards, and tells the other members by this event.
void LeaveClan(Call& call, std::string_view event = "ClanLeave");
// Lets a resident accept an invitation, unless they have a clan already.
void AnswerInvite(Call& call, int64_t clan);
// Whether nobody except residents was online in the last two weeks.
bool IsAbandoned(Call& call, int64_t clan);
// Tells the members of the player's clan about their new name.
void TellNameInClan(Call& call);
// Removes a player from their clan and all invitations. Call it before deleting the player.
void ForgetInClans(Call& call, int64_t player);

// Adds a star of the player to the daily task, without taking experience for it.
void AddClanStar(Call& call);
// Writes the daily task as the player sees it.
void WriteDailyTask(Call& call, base::JsonWriter& writer, const Clan& clan);
// Writes a member's experience and stars: in all, and for each of the last seven days.
void WriteWork(Call& call, base::JsonWriter& writer, const Clan& clan, int64_t member);
// Pays the reward of the daily task, unless the player has claimed it.
void PayTask(Call& call, const Clan& clan);
// At the end of the clan's day, pays the completed task to members who added a star and haven't claimed it.
void EndTask(Call& call, const Clan& ended);
// Promotes the player if their stars have earned the next rank.
void EarnRank(Call& call, const Clan& clan);

// ---- The weekly tournament.

// Returns the current week, from Monday to Sunday by the clan's own clock.
int64_t WeekOf(const Clan& clan);
// Enters the clan for this week's tournament, unless it has joined already.
void JoinTournament(Call& call, const Clan& clan);
// Gives the members their prizes for weeks that have ended. Call it before members join or leave.
void EndTournament(Call& call, const Clan& clan);
void LeaveTournament(Call& call, const Clan& clan);

}  // namespace server
