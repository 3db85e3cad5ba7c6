/*
 * Stores clans, members, ranks and invitations, and keeps the clients of a clan up to date. A
 * typical command loads the player's clan, checks the rights of their rank, changes the rows,
 * tells the members and marks the profile's clan as changed. Players enter through EnterClan() and
 * go through LeaveClan(), whose steps depend on their order because rewards are settled while the
 * old membership is stored. Membership is kept both in the player's row and in clanMember. The
 * counts in the clan's row are derived, so CountPlaces() must follow each change of members or
 * invitations.
 */
#include "server/commands/Clans.h"

#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Accounts.h"
#include "server/commands/ChatRooms.h"
#include "server/commands/ClanBoss.h"
#include "server/commands/Families.h"
#include "server/commands/ServerClock.h"

// Founding, joining and leading clans.

namespace server {

using base::JsonWriter;

namespace {

constexpr size_t maxLocaleLength = 20;
constexpr int32_t maxJoinLevel = 100;
// The lowest level, counted from 0, at which a player can be invited.
constexpr int32_t minInvitedLevel = 4;
// After this absence a leader can be replaced, and a member no longer keeps a clan from counting
// as abandoned.
constexpr int64_t leaderDelay = 14 * Call::millisecondsADay;
// The members of the profile that depend on the player's clan.
constexpr const char* clanMembers[] = {"clan", "clanBossEvent", "clanStarsTournament", "channels"};

// Empty if the player isn't in this very clan. LEADER is stored as 0 and larger numbers are lower
// ranks, so moving up means subtracting.
std::optional<ClanRank> RankOf(Call& call, int64_t clan, int64_t player) {
    return call.db.Find<ClanRank>("SELECT rank FROM clanMember WHERE player = ?1 AND clan = ?2", player,
                                  clan);
}

void SetRank(Call& call, int64_t player, ClanRank rank) {
    // Reset the stars, otherwise the next star would undo a demotion.
    call.db.Run("UPDATE clanMember SET rank = ?2, rankStars = 0 WHERE player = ?1", player,
                static_cast<int32_t>(rank));
}

// Returns the player's rights in the clan.
const Clans::Rights& RightsIn(Call& call, const Clan& clan) {
    // The rank is the index into the table, which therefore needs its entries in the order of
    // ClanRank. Somebody who isn't a member gets the rights of the lowest rank used here, NOOB.
    const ClanRank rank = RankOf(call, clan.id, call.player).value_or(ClanRank::NOOB);
    return call.tables.clans.rights[static_cast<size_t>(rank)];
}

// Gives the same refusal for unknown players and for those in other clans, so callers can rely on
// getting a member of this clan.
int64_t FindMember(Call& call, const Clan& clan, std::string_view id) {
    const auto member = FindPlayer(call, id);
    if (!member || ClanIdOf(call, *member) != clan.id) Call::Refuse("There is no such member");
    return *member;
}

// Returns the member's rank. Refuses if "ranks", one of the player's rights such as canRankKick, lacks it.
ClanRank CheckTarget(Call& call, const Clan& clan, int64_t member,
                     std::vector<ClanRank> Clans::Rights::*ranks) {
    const ClanRank rank = RankOf(call, clan.id, member).value_or(ClanRank::NOOB);
    // Nobody can be their own target, whatever the table says. The pointer picks one list of the
    // rights, so the same check serves kicking, promoting and demoting.
    if (member == call.player || std::ranges::count(RightsIn(call, clan).*ranks, rank) == 0)
        Call::Refuse("The player's rank doesn't allow it");
    // Returned so that ClanRankUpOrDown() can compute the new rank from it.
    return rank;
}

// A player without a rank in the clan is refused too, because an empty optional never equals
// LEADER.
void CheckLeader(Call& call, const Clan& clan) {
    if (RankOf(call, clan.id, call.player) != ClanRank::LEADER) Call::Refuse("Only the leader may do it");
}

std::string ReadClanName(Call& call) {
    std::string name = call.Text("name");
    if (!IsName(name)) Call::Refuse("A name has 1 to 15 letters", 4);
    return name;
}

// Only checks the form, because the client knows which emblems there are.
std::string ReadEmblem(Call& call) {
    constexpr size_t most = 40;
    std::string emblem = call.Text("emblem");
    const auto isNamed = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
    };
    // The empty text needs its own test, because all_of() is true for it.
    if (emblem.empty() || emblem.size() > most || !std::ranges::all_of(emblem, isNamed))
        Call::Refuse("This is no emblem");
    return emblem;
}

// Counts from 0, unlike the clan's joinLevel. An unknown player has level 0.
int32_t LevelOfPlayer(Call& call, int64_t player) {
    return call.db.Find<int32_t>("SELECT level FROM player WHERE id = ?1", player).value_or(0);
}

bool AreClansOpen(Call& call) { return IsActivityOpen(call, "OPEN_CLANS"); }

// Needed whenever a player enters or leaves. A new part of the profile that depends on the clan
// belongs in clanMembers, otherwise the client would keep showing the old clan's data.
void ChangedClan(Call& call) {
    for (const char* member : clanMembers) call.Changed(member);
    ChangedUseForExp(call);
}

int32_t CountInvites(Call& call, int64_t clan) {
    return call.db.Find<int32_t>("SELECT count(*) FROM clanInvite WHERE clan = ?1", clan).value_or(0);
}

bool IsInvited(Call& call, const Clan& clan, int64_t player) {
    return call.db.Find("SELECT time FROM clanInvite WHERE player = ?1 AND clan = ?2", player, clan.id)
        .has_value();
}

// Each open invitation reserves a place. With 30 places, 27 members and 3 invitations the clan is
// full for others, while the three invited players can still join.
bool HasPlace(Call& call, const Clan& clan) {
    return clan.members + CountInvites(call, clan.id) < PlacesOf(call, clan);
}

void WriteInvites(Call& call, JsonWriter& writer, int64_t clan) {
    struct Invite {
        int64_t target, actor, time;
    };
    // Collected first, so that the cards are written after the query has ended.
    std::vector<Invite> invites;
    call.db.Each(
        "SELECT player, actor, time FROM clanInvite WHERE clan = ?1 ORDER BY time, player",
        [&](const Row& row) {
            invites.push_back({row.Number(0), row.Number(1), row.Number(2)});
        },
        clan);
    WriteArray(writer, "invites", [&] {
        for (const auto& [target, actor, time] : invites) {
            WriteObject(writer, [&] {
                WriteProperty(writer, "ct", time);
                WriteObject(writer, "actor", [&] { WriteCard(call, actor, writer); });
                WriteObject(writer, "target", [&] { WriteCard(call, target, writer); });
            });
        }
    });
}

// Writes the time exactly as stored, because the client recognises by it which notice the player has read.
void WriteNotice(JsonWriter& writer, const Clan& clan) {
    // A time of 0 means that the clan has never had a notice.
    if (clan.noticeTime == 0) return;
    WriteObject(writer, "notice", [&] {
        WriteProperty(writer, "message", clan.notice);
        WriteProperty(writer, "time", clan.noticeTime);
    });
}

// Writes exactly one value, an object or null, so a caller such as MoveClanClock() has to write
// the name before it.
void WriteOwnClan(Call& call, JsonWriter& writer) {
    const auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (!clan) return writer.Null();
    const Room room = ClanRoom(clan->id);
    WriteObject(writer, [&] {
        WriteClan(call, writer, *clan);
        WriteProperty(writer, "unreadCount", NewestInClan(call, room).CountUnread(call, room));
        WriteInvites(call, writer, clan->id);
        WriteDailyTask(call, writer, *clan);
        WriteNotice(writer, *clan);
    });
}

// Takes several members, so that a change of leader reaches the clients as one message with both
// new ranks.
void WriteRanks(Call& call, JsonWriter& writer, std::initializer_list<int64_t> members) {
    WriteArray(writer, "members", [&] {
        for (const int64_t member : members) {
            WriteObject(writer, [&] {
                WriteProperty(writer, "id", std::to_string(member));
                WriteRank(call, writer, member);
            });
        }
    });
}

void TellInvites(Call& call, int64_t clan) {
    TellClan(call, clan, "ClanUpdate", [&](JsonWriter& writer) { WriteInvites(call, writer, clan); });
}

// Deletes an invitation, so that the clan has a free place again. Returns false if there is no invitation.
bool EndInvite(Call& call, int64_t clan, int64_t player) {
    // RETURNING tells in the same step whether there was a row to delete. Without one, nothing is
    // recounted and nobody is told.
    if (!call.db.Find("DELETE FROM clanInvite WHERE player = ?1 AND clan = ?2 RETURNING player", player,
                      clan))
        return false;
    CountPlaces(call, clan);
    TellInvites(call, clan);
    return true;
}

// Whether a member may lead the clan. Residents only lead the server's own clans.
bool MayLead(Call& call, const Clan& clan, int64_t member) { return clan.isOwn || !IsResident(call, member); }

// Returns the next leader: by rank, then by time of joining. Members who are away or may not lead come last.
std::optional<int64_t> FindHeir(Call& call, const Clan& clan) {
    // Relies on the order in which MembersOf() returns the members. The result can still be
    // somebody who is away or may not lead, if there is nobody better. ReplaceLeader() rejects
    // such an heir, but LeaveClan() accepts one rather than leave the clan without a leader.
    std::optional<int64_t> heir;
    bool isHeirLast = true;
    for (const int64_t member : MembersOf(call, clan.id)) {
        const bool isLast = IsAway(call, member, leaderDelay) || !MayLead(call, clan, member);
        // The first candidate stays unless they belong to the last group and a later one doesn't.
        // With A away, B present and C present, in this order, A is taken first, B replaces A, and
        // C is skipped.
        if (RankOf(call, clan.id, member) == ClanRank::LEADER || (heir && (isLast || !isHeirLast))) continue;
        heir = member;
        isHeirLast = isLast;
    }
    return heir;
}

// Replaces a leader who is away or may not lead, if somebody else can take over.
void ReplaceLeader(Call& call, int64_t id) {
    // Rank 0 is LEADER. A player without a clan passes id 0, which finds no row.
    const auto leader = call.db.Find("SELECT player FROM clanMember WHERE clan = ?1 AND rank = 0", id);
    if (!leader) return;
    // A row in clanMember implies that the clan exists, because a clan is only ended after its
    // last member has left.
    const Clan clan = *FindClan(call, id);
    // Absence only counts while the clock is trusted, because a clock set far ahead would make
    // every leader look absent. The right to lead is checked regardless of it.
    const bool isAbsent = IsAway(call, *leader, leaderDelay) && IsClockTrusted(call);
    if (!isAbsent && MayLead(call, clan, *leader)) return;
    const auto heir = FindHeir(call, clan);
    // Without a suitable heir the old leader stays. Otherwise two absent members could take turns
    // as leader.
    if (!heir || IsAway(call, *heir, leaderDelay) || !MayLead(call, clan, *heir)) return;
    // Demotes before promoting, so the clan never has two leaders in between.
    SetRank(call, *leader, ClanRank::LEADER_VICE);
    SetRank(call, *heir, ClanRank::LEADER);
    TellClan(call, id, "ClanRankChanged", [&](JsonWriter& writer) {
        WriteRanks(call, writer, {*leader, *heir});
    });
}

// Leaves the members' rows alone, so it may only run once the last member is out. Places in the
// tournament are counted from clanContest, so deleting these rows moves up the clans that had
// fewer stars.
void EndClan(Call& call, int64_t clan) {
    EndBosses(call, clan);
    call.db.Run("DELETE FROM clanContest WHERE clan = ?1", clan);
    call.db.Run("DELETE FROM clanInvite WHERE clan = ?1", clan);
    call.db.Run("DELETE FROM clan WHERE id = ?1", clan);
    // Nobody can read these messages any more.
    call.db.Run("DELETE FROM chatMessage WHERE channel = ?1", ClanRoom(clan).id);
}

void ClanCreate(Call& call) {
    if (ClanIdOf(call, call.player) != 0) Call::Refuse("The player has a clan");
    if (!AreClansOpen(call)) Call::Refuse("The player's level is too low");
    // All texts are read and checked before the price is charged, so a bad name costs nothing.
    const Clan clan{
        .name = ReadClanName(call), .emblem = ReadEmblem(call), .title = ReadWritten(call, "title")};
    Charge(call, call.tables.clans.price);
    // The new clan has no members at first. EnterClan() adds the founder and computes the free
    // places.
    EnterClan(call, FoundClan(call, clan), ClanRank::LEADER);
    call.Announce({.type = "CJoin"});
}

// Lists clans with free places first, then those whose members were online most recently.
void ClanGetOpen(Call& call) {
    constexpr int32_t most = 50;
    // The player's own language applies unless the request names another.
    std::string locale = PlayerLocale(call, call.player);
    GetString(call.request, "locale", locale);
    std::vector<Clan> clans;
    // The language ANY in the request lists all clans, and clans with the language ANY appear for
    // everybody. The order only asks whether there is a free place, not how many, and uses the
    // same expression as the index clanBySeen.
    call.db.Each(
        std::string(selectClan) +
            "WHERE ?1 IN ('', 'ANY') OR locale = 'ANY' OR locale = ?1 COLLATE NOCASE "
            "ORDER BY free > 0 DESC, seen DESC LIMIT ?2",
        [&](const Row& row) { clans.push_back(ReadClan(row)); }, locale, most);
    WriteArray(call.reply, "list", [&] {
        for (const Clan& clan : clans) WriteObject(call.reply, [&] { WriteSummary(call, call.reply, clan); });
    });
}

void ClanRating(Call& call) {
    constexpr int64_t most = 100;
    // Both numbers come from the client. SQLite takes a negative LIMIT as no limit at all, so it
    // must not get through.
    const int64_t skip = std::max<int64_t>(call.Number("skip"), 0);
    const int64_t limit = std::clamp<int64_t>(call.Number("limit"), 0, most);
    std::vector<Clan> clans;
    call.db.Each(
        std::string(selectClan) + "WHERE level >= 0 ORDER BY level DESC, exp DESC LIMIT ?1 OFFSET ?2",
        [&](const Row& row) { clans.push_back(ReadClan(row)); }, limit, skip);
    WriteArray(call.reply, "list", [&] {
        for (size_t i = 0; i < clans.size(); i++) {
            WriteObject(call.reply, [&] {
                WriteSummary(call, call.reply, clans[i]);
                // The place follows from the position in the list: after skipping 20 clans, the
                // fifth row is place 25.
                WriteProperty(call.reply, "place", skip + static_cast<int64_t>(i) + 1);
            });
        }
    });
    // The player's clan is added even if it isn't in the requested part of the list.
    if (const auto own = FindClan(call, ClanIdOf(call, call.player))) {
        WriteObject(call.reply, "me", [&] {
            WriteSummary(call, call.reply, *own);
            WriteProperty(call.reply, "place", PlaceOf(call, *own));
        });
    }
}

void ClanGetInfo(Call& call) {
    const auto clan = FindClan(call, ToId(call.Text("id")));
    if (!clan) Call::Refuse("There is no such clan");
    WriteObject(call.reply, "clan", [&] { WriteClan(call, call.reply, *clan); });
}

// The client's numbers for the results.
enum class JoinResult { Joined = 0, NoPlace = 1, LowLevel = 2, Locked = 4 };

// An invited player may enter a full clan, because the invitation holds a place, but it doesn't
// waive the level. A clan that doesn't exist is reported as NoPlace, which also makes the access
// in the last line valid.
JoinResult CheckJoin(Call& call, const std::optional<Clan>& clan) {
    if (!AreClansOpen(call)) return JoinResult::Locked;
    if (!clan || !(IsInvited(call, *clan, call.player) || HasPlace(call, *clan))) return JoinResult::NoPlace;
    // The player's level counts from 0 and joinLevel from 1. A joinLevel of 5 admits a stored
    // level of 4 but not 3, and both 0 and 1 admit everybody.
    return LevelOfPlayer(call, call.player) + 1 < clan->joinLevel ? JoinResult::LowLevel : JoinResult::Joined;
}

void ClanJoin(Call& call) {
    const auto clan = FindClan(call, ToId(call.Text("id")));
    // A repeated request by a member reports success and changes nothing.
    const bool isMember = clan && clan->id == ClanIdOf(call, call.player);
    const JoinResult result = isMember ? JoinResult::Joined : CheckJoin(call, clan);
    WriteProperty(call.reply, "result", static_cast<int32_t>(result));
    if (isMember || result != JoinResult::Joined) return;
    // Limited like chat messages, because all members are told.
    CheckPace(call);
    // The old clan is left only after all checks, so a failed attempt doesn't cost the player
    // their membership. It must happen before entering, because clanMember allows one row for each
    // player.
    LeaveClan(call);
    EnterClan(call, clan->id, ClanRank::NOOB);
    call.Announce({.type = "CJoin"});
}

void ClanLeave(Call& call) {
    ClanOf(call);
    LeaveClan(call);
}

// Returns whether the clan may send an invited player a message, and counts it as sent. Allows one a day.
bool MayWriteTo(Call& call, const Clan& clan, int64_t invited) {
    const int64_t now = call.ServerTime();
    // Forgets messages that are a full day old, and also those with a time in the future, which
    // would otherwise block new ones after the clock was set back.
    call.db.Run("DELETE FROM clanLetter WHERE player = ?1 AND time NOT BETWEEN ?2 AND ?3", invited,
                now - Call::millisecondsADay + 1, now);
    // The key is the pair of player and clan. If a message of the last day is still stored, the
    // insertion is ignored and returns no row, so the answer is false.
    return call.db
        .Find("INSERT OR IGNORE INTO clanLetter (player, clan, time) VALUES (?1, ?2, ?3) RETURNING player",
              invited, clan.id, now)
        .has_value();
}

// The invited player isn't in the clan, so the message names them as its receiver and brings a
// summary of the clan along.
void WriteInvitation(Call& call, const Clan& clan, int64_t target, const std::string& message) {
    CheckPace(call);
    JsonWriter members;
    WriteObject(members, [&] {
        WriteProperty(members, "text", message);
        WriteObject(members, "clan", [&] { WriteSummary(call, members, clan); });
    });
    AnnounceInClan(call, clan.id, {.type = "CInvite", .members = members.ToString(), .receiver = target});
}

void ClanInvite(Call& call) {
    const Clan clan = ClanOf(call);
    const auto target = FindPlayer(call, call.Text("profileID"));
    const std::string message = ReadWritten(call, "message");
    if (!RightsIn(call, clan).canInvite) Call::Refuse("The player's rank doesn't allow it");
    // Players in other clans can be invited, only members of this one can't. The level counts from
    // 0, so the fifth level is the first that is enough.
    if (!target || ClanIdOf(call, *target) == clan.id || LevelOfPlayer(call, *target) < minInvitedLevel)
        Call::Refuse("This player can't be invited");
    // The second test also protects the insertion below, which would fail on a second row for the
    // same player and clan.
    if (!HasPlace(call, clan) || IsInvited(call, clan, *target))
        Call::Refuse("The clan is full, or has invited this player already");
    call.db.Run("INSERT INTO clanInvite (player, clan, actor, time) VALUES (?1, ?2, ?3, ?4)", *target,
                clan.id, call.player, call.ServerTime());
    // The invitation takes a place, so the stored number of free places must go down at once.
    CountPlaces(call, clan.id);
    TellInvites(call, clan.id);
    // The invitation stands even without a message, for instance when it was withdrawn and
    // repeated on the same day.
    if (MayWriteTo(call, clan, *target)) WriteInvitation(call, clan, *target, message);
    // The client expects these two members in this reply as in an account.
    WriteProperty(call.reply, "serverTime", call.ServerTime());
    WriteArray(call.reply, "otherProfiles",
               [&] { WriteObject(call.reply, [&] { WriteCard(call, *target, call.reply); }); });
    call.Changed("clan");
}

void ClanInviteRemove(Call& call) {
    const Clan clan = ClanOf(call);
    // Whoever may invite may also withdraw the invitations of others.
    if (!RightsIn(call, clan).canInvite) Call::Refuse("The player's rank doesn't allow it");
    if (!EndInvite(call, clan.id, ToId(call.Text("profileID")))) Call::Refuse("There is no such invitation");
    call.Changed("clan");
}

void ClanKick(Call& call) {
    const Clan clan = ClanOf(call);
    const int64_t member = FindMember(call, clan, call.Text("profileID"));
    // Called for its refusal only, the rank isn't needed here.
    CheckTarget(call, clan, member, &Clans::Rights::canRankKick);
    AnnounceInClan(call, clan.id,
                   {.type = "CKick", .members = fmt::format(R"({{"targetProfileId":"{}"}})", member)});
    // LeaveClan() removes the player of the call it is given, so it runs in the member's own call.
    // The event makes it skip the chat message about leaving, and the remaining members are told
    // of a kick instead.
    call.Tell(member, "ClanKick", [&](Call& theirs) {
        WriteProperty(theirs.reply, "target", std::to_string(member));
        LeaveClan(theirs, "ClanKick");
    });
    WriteProperty(call.reply, "target", std::to_string(member));
    WriteProperty(call.reply, "actor", std::to_string(call.player));
    call.Changed("clan");
}

// Shows a member's new rank in the clan's chat. The client congratulates the member unless isLower is set.
void AnnounceRank(Call& call, const Clan& clan, int64_t member, ClanRank rank, bool isLower = false) {
    // Doubled braces stand for single ones in the format. The last value is printed as true or
    // false without quotes, as JSON needs it.
    AnnounceInClan(call, clan.id,
                   {.type = "CRank",
                    .members = fmt::format(R"({{"profileId":"{}","rank":"{}","isLower":{}}})", member,
                                           base::EnumName(rank), isLower)});
}

void ChangeRank(Call& call, const Clan& clan, int64_t member, ClanRank rank) {
    // Must be compared before SetRank() overwrites the old rank. A larger number is a lower rank.
    const bool isLower = rank > RankOf(call, clan.id, member);
    SetRank(call, member, rank);
    TellClan(call, clan.id, "ClanRankChanged",
             [&](JsonWriter& writer) { WriteRanks(call, writer, {member}); });
    AnnounceRank(call, clan, member, rank, isLower);
    call.Changed("clan");
}

void ClanRankUpOrDown(Call& call) {
    const Clan clan = ClanOf(call);
    const int64_t member = FindMember(call, clan, call.Text("profileID"));
    const std::string type = call.Text("type");
    // Checked strictly, otherwise any other word would count as a demotion below.
    if (type != "up" && type != "down") Call::Refuse("A rank goes up or down");
    const bool isUp = type == "up";
    const ClanRank before =
        CheckTarget(call, clan, member, isUp ? &Clans::Rights::canRankUp : &Clans::Rights::canRankDown);
    // One step at a time, from 3 to 2 when going up. The range isn't checked here, so the table
    // must not list LEADER in canRankUp, nor the lowest rank in canRankDown.
    ChangeRank(call, clan, member, static_cast<ClanRank>(static_cast<int32_t>(before) + (isUp ? -1 : 1)));
}

void ClanSetLeader(Call& call) {
    const Clan clan = ClanOf(call);
    CheckLeader(call, clan);
    const int64_t member = FindMember(call, clan, call.Text("id"));
    // The player would otherwise be demoted and promoted again, which would reset their stars and
    // announce a change that wasn't one.
    if (member == call.player) Call::Refuse("The player is the leader");
    // Both changes belong together, because the clan must have exactly one leader.
    SetRank(call, call.player, ClanRank::LEADER_VICE);
    SetRank(call, member, ClanRank::LEADER);
    TellClan(call, clan.id, "ClanRankChanged", [&](JsonWriter& writer) {
        WriteRanks(call, writer, {call.player, member});
    });
    AnnounceRank(call, clan, member, ClanRank::LEADER);
    call.Changed("clan");
}

void ClanUpdateSettings(Call& call) {
    Clan clan = ClanOf(call);
    // The id in the request must match, so a request meant for a former clan can't change the
    // current one.
    if (ToId(call.Text("id")) != clan.id) Call::Refuse("The player isn't a member of this clan");
    if (!RightsIn(call, clan).canUpdateSettings) Call::Refuse("The player's rank doesn't allow it");
    // Only what the request contains is replaced. The rest keeps the loaded values, which is why
    // the statement below can write all five columns.
    if (call.request.Find("name")) clan.name = ReadClanName(call);
    if (call.request.Find("emblem")) clan.emblem = ReadEmblem(call);
    if (call.request.Find("title")) clan.title = ReadWritten(call, "title");
    if (call.request.Find("locale")) clan.locale = call.Text("locale");
    // Limited in 64 bits before the conversion, so a huge number becomes 100 instead of being cut
    // off to something arbitrary.
    if (call.request.Find("joinLevel"))
        clan.joinLevel = static_cast<int32_t>(std::clamp<int64_t>(call.Number("joinLevel"), 0, maxJoinLevel));
    if (clan.locale.empty() || clan.locale.size() > maxLocaleLength) Call::Refuse("This is no language");
    call.db.Run(
        "UPDATE clan SET name = ?2, emblem = ?3, title = ?4, locale = ?5, joinLevel = ?6 WHERE id = ?1",
        clan.id, clan.name, clan.emblem, clan.title, clan.locale, clan.joinLevel);
    TellClan(call, clan.id, "ClanSettingsChanged",
             [&](JsonWriter& writer) { WriteBasics(call, writer, clan); });
    call.Changed("clan");
}

// The client ignores the reply, so the leader is told like all other members.
void ClanNotice(Call& call) {
    Clan clan = ClanOf(call);
    CheckLeader(call, clan);
    clan.notice = ReadWritten(call, "message");
    // Each notice gets a later time than the one before, even if the clock was set back. With an
    // old time of 5000 and a clock at 4000 it becomes 5001. Otherwise the client could take the
    // new notice for one already read.
    clan.noticeTime = std::max(call.ServerTime(), clan.noticeTime + 1);
    call.db.Run("UPDATE clan SET notice = ?2, noticeTime = ?3 WHERE id = ?1", clan.id, clan.notice,
                clan.noticeTime);
    TellClan(
        call, clan.id, "ClanUpdate", [&](JsonWriter& writer) { WriteNotice(writer, clan); }, Hearers::All);
}

void WritePresence(Call& theirs, int64_t member) {
    WriteProperty(theirs.reply, "id", std::to_string(member));
    WriteProperty(theirs.reply, "lastActionTime", theirs.ServerTime());
}

// The event is a template argument, so that each instance is a plain function which fits the
// family's enter and leave. Such an argument needs static storage, hence the two constants at
// namespace scope.
template <const auto& Event>
void TellPresence(Call& call) {
    const int64_t clan = ClanIdOf(call, call.player);
    if (clan == 0) return;
    // ClanGetOpen() sorts by this time, so it is renewed both when a member comes and when one
    // goes.
    call.db.Run("UPDATE clan SET seen = ?2 WHERE id = ?1", clan, call.ServerTime());
    TellOthers(call, clan, Event, [&](Call& theirs) { WritePresence(theirs, call.player); });
}
constexpr std::string_view clanOnline = "ClanOnline";
constexpr std::string_view clanOffline = "ClanOffline";

void ComeOnline(Call& call) {
    WakeResidents(call);
    // The only place where an absent leader is replaced, so it happens when some member comes
    // online and needs no timer.
    ReplaceLeader(call, ClanIdOf(call, call.player));
    TellPresence<clanOnline>(call);
}

// Advances a clan's clock, which all its members share. Stored server times are moved back by as much.
std::string MoveClanClock(Call& call, std::span<const std::string> arguments) {
    const auto clan = FindClan(call, ToId(arguments[0]));
    if (!clan) Call::Refuse("There is no clan " + arguments[0]);
    const std::string& period = arguments[1];
    // Moving the boss on leaves the clan's clock alone, so neither the day nor the tournament
    // changes.
    if (period == "boss") {
        EndBossPhase(call, clan->id);
    } else {
        if (period != "day" && period != "week") Call::Refuse("The last word is day, week or boss");
        const int64_t time = (period == "day" ? 1 : 7) * Call::millisecondsADay;
        call.db.Run("UPDATE clan SET clock = clock + ?2 WHERE id = ?1", clan->id, time);
        // An older stored time makes these events look as long ago as they are by the clan's
        // clock.
        call.db.Run("UPDATE clanMember SET joined = joined - ?2, starTime = starTime - ?2 WHERE clan = ?1",
                    clan->id, time);
        MoveBoss(call, clan->id, time);
    }
    // Writing the clan loads it through FindClan(), which ends the old day and so pays unclaimed
    // rewards. Members who are offline get no message.
    for (const int64_t member : MembersOf(call, clan->id)) {
        if (!call.world.isOnline(member)) continue;
        call.Tell(member, "ClanDailyReset", [&](Call& theirs) {
            // WriteOwnClan() writes only the value, so the name has to come first.
            theirs.reply.Name("clan");
            WriteOwnClan(theirs, theirs.reply);
        });
        call.TellChanges(member, {"clanBossEvent", "clanStarsTournament"});
    }
    return fmt::format("The clock of {} has been moved on", clan->name);
}

void WriteClanRules(Call& call, JsonWriter& writer) {
    const Clans& rules = call.tables.clans;
    WriteObject(writer, [&] {
        // The table has one entry for each step up. With three entries a clan rises from level 0
        // to level 3, which is the number written here.
        WriteProperty(writer, "maxLevel", std::ssize(rules.levels));
        WritePrice(writer, "creationPrice", rules.price);
        WriteObject(writer, "rankRules", [&] { WriteMembers(writer, rules.rankRules); });
    });
}

// For a player without a clan the inner query gives NULL, which equals no id, so no row is found
// and the fallback is written.
void WriteClanName(Call& call, JsonWriter& writer) {
    writer.Value(
        call.db
            .Find<std::string>("SELECT name FROM clan WHERE id = (SELECT clan FROM player WHERE id = ?1)",
                               call.player)
            .value_or(""));
}

bool HasClan(Call& call) { return ClanIdOf(call, call.player) != 0; }

// Listed together with HasClan(), because ClanOf() only has a result for a player with a clan.
void WriteClanOfOther(Call& call, JsonWriter& writer) {
    const Clan clan = ClanOf(call);
    WriteObject(writer, [&] { WriteSummary(call, writer, clan); });
}

void WriteRankOfOther(Call& call, JsonWriter& writer) {
    writer.Value(
        base::EnumName(RankOf(call, ClanIdOf(call, call.player), call.player).value_or(ClanRank::NOOB)));
}

}  // namespace

// Stores a clan without members or free places. The caller has to add somebody through
// EnterClan(), which counts them. The day is the server's, because the clock of a new clan starts
// at 0.
int64_t FoundClan(Call& call, const Clan& clan) {
    call.db.Run(
        "INSERT INTO clan (name, emblem, title, level, isOwn, day, seen) VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7)",
        clan.name, clan.emblem, clan.title, clan.level, clan.isOwn,
        call.ServerTime() / Call::millisecondsADay, call.ServerTime());
    // Read directly after the insertion, because BeginBosses() may insert rows of its own.
    const int64_t id = call.db.LastRow();
    BeginBosses(call, id);
    return id;
}

// Recomputes both counts from the rows instead of adjusting them, so calling it once too often
// does no harm. With 30 places, 25 members and 2 invitations, 3 are free. The clan is loaded after
// the first statement, so that the second one uses the new number of members.
void CountPlaces(Call& call, int64_t id) {
    call.db.Run("UPDATE clan SET members = (SELECT count(*) FROM clanMember WHERE clan = ?1) WHERE id = ?1",
                id);
    const auto clan = FindClan(call, id);
    if (!clan) return;
    call.db.Run("UPDATE clan SET free = ?2 WHERE id = ?1", id,
                PlacesOf(call, *clan) - clan->members - CountInvites(call, id));
}

// The clan must exist and the player must not have one. Neither is checked here, and a second row
// in clanMember would fail on its key.
void EnterClan(Call& call, int64_t id, ClanRank rank) {
    // Must come before the player is added. Prizes go to those who are members when the tournament
    // is ended, so a newcomer would otherwise win one for a week in which they weren't there.
    EndTournament(call, *FindClan(call, id));
    call.db.Run("UPDATE player SET clan = ?2 WHERE id = ?1", call.player, id);
    call.db.Run("INSERT INTO clanMember (player, clan, rank, joined) VALUES (?1, ?2, ?3, ?4)", call.player,
                id, static_cast<int32_t>(rank), call.ServerTime());
    // The invitation has to go before the places are counted, otherwise the player would take up
    // two, one as a member and one as invited.
    const bool wasInvited =
        call.db
            .Find("DELETE FROM clanInvite WHERE player = ?1 AND clan = ?2 RETURNING player", call.player, id)
            .has_value();
    CountPlaces(call, id);
    // Loaded again, because the copy has to contain the new number of members.
    const Clan clan = ClanOf(call);
    // The new member looks the same to everybody, so this part is written once and copied into
    // each message.
    JsonWriter member;
    WriteObject(member, [&] { WriteMember(call, member, clan, call.player); });
    TellOthers(call, id, "ClanNewMember", [&](Call& theirs) {
        WriteArray(theirs.reply, "members", [&] {
            WriteObject(theirs.reply, [&] { WriteMembers(theirs.reply, member.ToString()); });
        });
        WriteObject(theirs.reply, "clan", [&] {
            if (wasInvited) WriteInvites(theirs, theirs.reply, id);
            // Written for each receiver, because the progress and the reward are their own. Before
            // the day's first star, a further active member also raises the number of stars
            // needed.
            WriteDailyTask(theirs, theirs.reply, clan);
        });
    });
    TellBossHealth(call, id);
    ChangedClan(call);
}

// Removes the player of the call, and does nothing without a clan. The copy of the clan loaded
// here keeps the old number of members, which the test for the last member relies on.
void LeaveClan(Call& call, std::string_view event) {
    const int64_t id = ClanIdOf(call, call.player);
    const auto clan = FindClan(call, id);
    if (!clan) return;
    if (event == "ClanLeave") AnnounceInClan(call, id, {.type = "CLeave"});
    // Everything the player is still owed is settled while they are a member. In particular,
    // LeaveTournament() first ends old weeks, which only gives prizes to current members.
    PayTask(call, *clan);
    LeaveBoss(call, id);
    LeaveTournament(call, *clan);
    // Read before the row is deleted, because the rank is gone afterwards.
    const bool wasLeader = RankOf(call, id, call.player) == ClanRank::LEADER;
    call.db.Run("UPDATE player SET clan = NULL WHERE id = ?1", call.player);
    // The effort in clanEffort stays. The player takes the experience towards the next star into
    // the next clan, and also the day of the last reward.
    for (const char* table : {"clanMember", "clanWork"})
        call.db.Run(fmt::format("DELETE FROM {} WHERE player = ?1", table), call.player);
    ChangedClan(call);
    CountPlaces(call, id);
    // Chosen after the rows are deleted, so the player who leaves can't be their own heir.
    const auto heir = wasLeader ? FindHeir(call, *clan) : std::nullopt;
    // The loaded number still includes the player, so 1 means that the clan is now empty. The
    // server's own clans remain even without members.
    if (clan->members <= 1 && !clan->isOwn) return EndClan(call, id);
    if (heir) SetRank(call, *heir, ClanRank::LEADER);
    TellOthers(call, id, event, [&](Call& theirs) {
        WriteProperty(theirs.reply, "target", std::to_string(call.player));
        WriteObject(theirs.reply, "clan", [&] {
            // Only sent if the leader has left, as nobody else's rank changes.
            if (heir) WriteRanks(call, theirs.reply, {*heir});
            WriteDailyTask(theirs, theirs.reply, *clan);
        });
    });
    TellBossHealth(call, id);
}

// A player who has found a clan in the meantime only loses the invitation, which frees the
// reserved place. This doesn't check that the invitation or the clan still exists, so the caller
// has to know.
void AnswerInvite(Call& call, int64_t clan) {
    if (ClanIdOf(call, call.player) != 0) {
        EndInvite(call, clan, call.player);
        return;
    }
    EnterClan(call, clan, ClanRank::NOOB);
    call.Announce({.type = "CJoin"});
}

// Residents don't count as present, however active they are. A clan without members is abandoned
// too, because all_of() is true for an empty range.
bool IsAbandoned(Call& call, int64_t clan) {
    return std::ranges::all_of(MembersOf(call, clan), [&](int64_t member) {
        return IsResident(call, member) || IsAway(call, member, leaderDelay);
    });
}

void EarnRank(Call& call, const Clan& clan) {
    const ClanRank rank = RankOf(call, clan.id, call.player).value_or(ClanRank::NOOB);
    // There is no rank above the leader, and the index computed below would be negative.
    if (rank == ClanRank::LEADER) return;
    const auto next = static_cast<ClanRank>(static_cast<int32_t>(rank) - 1);
    // A rank with 0 in the table can't be earned with stars.
    const int32_t needed = call.tables.clans.rankStars[static_cast<size_t>(next)];
    const auto stars = call.db.Find("SELECT rankStars FROM clanMember WHERE player = ?1", call.player);
    // Rises by one rank at most for each call. ChangeRank() resets the stars, so if the next rank
    // needs 10, the count towards it starts again from 0.
    if (needed > 0 && stars >= needed) ChangeRank(call, clan, call.player, next);
}

// The name is read when the message is written, so the new one must be stored before this is
// called.
void TellNameInClan(Call& call) {
    const int64_t clan = ClanIdOf(call, call.player);
    if (clan == 0) return;
    const auto write = [&](JsonWriter& writer) {
        WriteArray(writer, "members", [&] {
            WriteObject(writer, [&] {
                WriteProperty(writer, "id", std::to_string(call.player));
                WriteProperty(writer, "name", PlayerName(call, call.player));
            });
        });
    };
    TellClan(call, clan, "ClanUpdate", write, Hearers::All);
}

// Leaving and deleting invitations act for the forgotten player, so they run in a separate call
// for that player.
void ForgetInClans(Call& call, int64_t player) {
    Call theirs(call.world, player);
    LeaveClan(theirs);
    struct Invite {
        int64_t clan, target;
    };
    std::vector<Invite> invites;
    // Finds the invitations that the player received as well as those they sent to others. They
    // are collected first, because EndInvite() deletes from the same table.
    call.db.Each(
        "SELECT clan, player FROM clanInvite WHERE player = ?1 OR actor = ?1",
        [&](const Row& row) {
            invites.push_back({row.Number(0), row.Number(1)});
        },
        player);
    for (const auto& [clan, target] : invites) EndInvite(theirs, clan, target);
    // The messages for other players were gathered in the temporary call and would be lost with
    // it.
    std::ranges::move(theirs.pushes, std::back_inserter(call.pushes));
}

// The columns members and free only repeat what clanMember, clanInvite and the tables imply, for
// quick sorting and checks. The expression in the index clanBySeen has to stay the same as in
// ClanGetOpen(), otherwise SQLite can't use the index for that order.
const Family clans{
    .name = "clans",
    .schema =
        {"CREATE TABLE clan (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, "
         "emblem TEXT NOT NULL, locale TEXT NOT NULL DEFAULT 'ANY', title TEXT NOT NULL, "
         "level INTEGER NOT NULL, exp INTEGER NOT NULL DEFAULT 0, joinLevel INTEGER NOT NULL DEFAULT 0, "
         "members INTEGER NOT NULL DEFAULT 0, free INTEGER NOT NULL DEFAULT 0, isOwn INTEGER NOT NULL, "
         "day INTEGER NOT NULL, stars INTEGER NOT NULL DEFAULT 0, starsNeeded INTEGER NOT NULL DEFAULT 0, "
         "notice TEXT NOT NULL DEFAULT '', noticeTime INTEGER NOT NULL DEFAULT 0, "
         // How far the clan's clock is ahead of the server's.
         "clock INTEGER NOT NULL DEFAULT 0, seen INTEGER NOT NULL)",
         "CREATE INDEX clanByLevel ON clan (level, exp)", "CREATE INDEX clanBySeen ON clan (free > 0, seen)",
         "CREATE TABLE clanMember (player INTEGER PRIMARY KEY, clan INTEGER NOT NULL, rank INTEGER NOT NULL, "
         "joined INTEGER NOT NULL, exp INTEGER NOT NULL DEFAULT 0, stars INTEGER NOT NULL DEFAULT 0, "
         "starTime INTEGER NOT NULL DEFAULT 0)",
         "CREATE INDEX memberOfClan ON clanMember (clan, rank, joined)",
         "CREATE TABLE clanInvite (player INTEGER NOT NULL, clan INTEGER NOT NULL, actor INTEGER NOT NULL, "
         "time INTEGER NOT NULL, PRIMARY KEY (player, clan))",
         "CREATE INDEX inviteOfClan ON clanInvite (clan)", "CREATE INDEX inviteByActor ON clanInvite (actor)",
         // When a clan last sent a message to an invited player.
         "CREATE TABLE clanLetter (player INTEGER NOT NULL, clan INTEGER NOT NULL, time INTEGER NOT NULL, "
         "PRIMARY KEY (player, clan))"},
    .members = {{"clan", WriteOwnClan}},
    .document = {{"clanInfo", WriteClanRules}},
    .card = {{"clan", WriteClanName}},
    .info = {{"clan", WriteClanOfOther, HasClan}, {"clanRank", WriteRankOfOther, HasClan}},
    .commands = {{"ClanCreate", ClanCreate},
                 {"ClanGetOpen", ClanGetOpen},
                 {"ClanRating", ClanRating},
                 {"ClanGetInfo", ClanGetInfo},
                 {"ClanJoin", ClanJoin},
                 {"ClanLeave", ClanLeave},
                 {"ClanInvite", ClanInvite},
                 {"ClanInviteRemove", ClanInviteRemove},
                 {"ClanKick", ClanKick},
                 {"ClanRank", ClanRankUpOrDown},
                 {"ClanSetLeader", ClanSetLeader},
                 {"ClanUpdateSettings", ClanUpdateSettings},
                 {"ClanNotice", ClanNotice}},
    .orders = {{"clan ID day|week|boss",
                "move a clan's clock on by a day, by a week, or to the boss's next phase", MoveClanClock}},
    .enter = ComeOnline,
    .leave = TellPresence<clanOffline>,
};

}  // namespace server
