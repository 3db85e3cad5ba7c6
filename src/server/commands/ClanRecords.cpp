/*
 * Loads clans and their members from the database, sends events to the members who are online, and
 * writes clans as JSON. A player's id leads through ClanIdOf to FindClan, which also closes a
 * clan's day once it is over, so looking up a clan can change the database. The JSON writers build
 * on each other, from WriteBasics up to WriteClan, and add properties to an object that their
 * caller has already opened.
 */
#include <algorithm>

#include "server/commands/Accounts.h"
#include "server/commands/Campaign.h"
#include "server/commands/ClanBoss.h"
#include "server/commands/Clans.h"

// Reads and writes clans, for all families of commands that deal with them.

namespace server {

using base::JsonWriter;

namespace {

// Members who were offline for this long don't count as active.
constexpr int64_t offlineDelay = 7 * Call::millisecondsADay;

int32_t NumberAt(const Row& row, int column) { return static_cast<int32_t>(row.Number(column)); }

}  // namespace

// The numbers are columns of selectClan, so both must change together. The clock is column 15 but
// stands before the stars, because designated initializers must follow the order of the fields.
Clan ReadClan(const Row& row) {
    return {.id = row.Number(0),
            .name = row.Text(1),
            .emblem = row.Text(2),
            .locale = row.Text(3),
            .title = row.Text(4),
            .level = NumberAt(row, 5),
            .exp = row.Number(6),
            .joinLevel = NumberAt(row, 7),
            .members = NumberAt(row, 8),
            .day = row.Number(9),
            .clock = row.Number(15),
            .stars = NumberAt(row, 10),
            .starsNeeded = NumberAt(row, 11),
            .notice = row.Text(12),
            .noticeTime = row.Number(13),
            .isOwn = row.Number(14) != 0};
}

// Returns 0 both for a player without a clan and for an id that isn't in the table.
int64_t ClanIdOf(Call& call, int64_t player) {
    return call.db.Find("SELECT clan FROM player WHERE id = ?1", player).value_or(0);
}

// At the highest level, exp still counts for a player who is in a clan.
bool HasUseForExp(Call& call) { return !HasHighestLevel(call) || ClanIdOf(call, call.player) != 0; }

std::optional<Clan> FindClan(Call& call, int64_t id) {
    std::optional<Clan> clan;
    call.db.Each(
        std::string(selectClan) + "WHERE id = ?1", [&](const Row& row) { clan = ReadClan(row); }, id);
    if (!clan) return std::nullopt;
    // The clan's clock shifts the moment at which its day changes, so days can begin at different
    // times for different clans.
    const int64_t today = (call.ServerTime() + clan->clock) / Call::millisecondsADay;
    if (IsSameDay(clan->day, today)) return clan;
    // EndTask needs the stars and the day as they were, so this copy is taken before they are
    // reset. The new day is stored before EndTask runs, so that a lookup of the clan from there
    // reads the new day.
    const Clan ended = *clan;
    clan->day = today;
    clan->stars = clan->starsNeeded = 0;
    call.db.Run("UPDATE clan SET day = ?2, stars = 0, starsNeeded = 0 WHERE id = ?1", id, today);
    EndTask(call, ended);
    return clan;
}

Clan ClanOf(Call& call) {
    auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (!clan) Call::Refuse("The player has no clan");
    return *std::move(clan);
}

// Grows evenly from first to last, which is reached when the level equals the number of levels.
// With places from 20 to 50 and 10 levels, level 3 gives 20 + 30 * 3 / 10 = 29. Multiplying first
// matters, as 3 / 10 alone would round to 0.
int32_t PlacesOf(Call& call, const Clan& clan) {
    const auto& [first, last] = call.tables.clans.places;
    return first + (last - first) * clan.level / static_cast<int32_t>(call.tables.clans.levels.size());
}

// Sorted by rank number, then by time of joining. The player's id settles ties, so the order stays
// the same between calls.
std::vector<int64_t> MembersOf(Call& call, int64_t clan) {
    std::vector<int64_t> members;
    call.db.Each(
        "SELECT player FROM clanMember WHERE clan = ?1 ORDER BY rank, joined, player",
        [&](const Row& row) { members.push_back(row.Number(0)); }, clan);
    return members;
}

// Goes by the stored time alone, not by who is online. A member seen exactly seven days ago no
// longer counts.
std::vector<int64_t> ActiveMembersOf(Call& call, int64_t clan) {
    std::vector<int64_t> members;
    call.db.Each(
        "SELECT m.player FROM clanMember m JOIN player ON id = m.player WHERE m.clan = ?1 AND seen > ?2",
        [&](const Row& row) { members.push_back(row.Number(0)); }, clan, call.ServerTime() - offlineDelay);
    return members;
}

int32_t CountActive(Call& call, int64_t clan) {
    return static_cast<int32_t>(ActiveMembersOf(call, clan).size());
}

bool IsAway(Call& call, int64_t player, int64_t delay) {
    return !call.world.isOnline(player) && LastActionTime(call, player) <= call.ServerTime() - delay;
}

void TellOthers(Call& call, int64_t clan, std::string_view event, base::FunctionRef<void(Call&)> write) {
    for (const int64_t member : MembersOf(call, clan))
        if (member != call.player && call.world.isOnline(member)) call.Tell(member, event, write);
}

// The caller is told even if they aren't on the clan's list of members, for example after leaving
// it.
void TellAll(Call& call, int64_t clan, std::string_view event, base::FunctionRef<void(Call&)> write) {
    TellOthers(call, clan, event, write);
    if (call.world.isOnline(call.player)) call.Tell(call.player, event, write);
}

void TellClan(Call& call, int64_t clan, std::string_view event, base::FunctionRef<void(JsonWriter&)> write,
              Hearers hearers) {
    // The part is written once and its text copied into each hearer's reply, so write runs a
    // single time, however many members are online.
    JsonWriter part;
    WriteObject(part, [&] { write(part); });
    const std::string text = part.ToString();
    const auto copy = [&](Call& theirs) {
        WriteObject(theirs.reply, "clan", [&] { WriteMembers(theirs.reply, text); });
    };
    hearers == Hearers::All ? TellAll(call, clan, event, copy) : TellOthers(call, clan, event, copy);
}

void AnnounceInClan(Call& call, int64_t clan, Announcement announcement) {
    announcement.clan = clan;
    call.Announce(std::move(announcement));
}

// Compares levels first and exp only between equal levels. For a clan with level 5 and 100 exp,
// clans with (5, 200) and (6, 0) are ahead but (4, 900) isn't, which makes it third. Equal clans
// share a place.
int64_t PlaceOf(Call& call, const Clan& clan) {
    return 1 + call.db.Find("SELECT count(*) FROM clan WHERE (level, exp) > (?1, ?2)", clan.level, clan.exp)
                   .value_or(0);
}

void WriteBasics(Call& call, JsonWriter& writer, const Clan& clan) {
    const auto& levels = call.tables.clans.levels;
    const auto level = static_cast<size_t>(clan.level);
    const std::pair<const char*, std::string_view> texts[] = {
        {"name", clan.name}, {"emblem", clan.emblem}, {"locale", clan.locale}, {"title", clan.title}};
    WriteProperty(writer, "id", std::to_string(clan.id));
    for (const auto& [name, text] : texts) WriteProperty(writer, name, text);
    WriteProperty(writer, "level", clan.level);
    WriteProperty(writer, "exp", clan.exp);
    // The index counts from 0, so levels[level] is the entry after the first "level" ones. At the
    // last level there is none, and -1 is written.
    WriteProperty(writer, "nextLevelExp", level < levels.size() ? levels[level] : -1);
    WriteProperty(writer, "maxMembers", PlacesOf(call, clan));
    WriteProperty(writer, "joinLevel", clan.joinLevel);
    WriteProperty(writer, "color", 0);
    WriteProperty(writer, "bossLevel", BossLevelOf(call, clan.id));
}

void WriteSummary(Call& call, JsonWriter& writer, const Clan& clan) {
    WriteBasics(call, writer, clan);
    // A count here, while WriteClan writes an array under the same name.
    WriteProperty(writer, "members", clan.members);
}

void WriteMember(Call& call, JsonWriter& writer, const Clan& clan, int64_t member) {
    // CountWonTowers and WriteInfo take no player's id, so they need a call that belongs to the
    // member.
    Call theirs(call.world, member);
    WriteCard(call, member, writer);
    WriteProperty(writer, "offliner", IsAway(call, member, offlineDelay));
    WriteProperty(writer, "campaignProgress", CountWonTowers(theirs));
    WriteInfo(theirs, "duels", writer);
    WriteRank(call, writer, member);
    WriteWork(call, writer, clan, member);
}

void WriteRank(Call& call, JsonWriter& writer, int64_t member) {
    call.db.Each(
        "SELECT rank, joined, rankStars FROM clanMember WHERE player = ?1",
        [&](const Row& row) {
            const auto rank = static_cast<ClanRank>(row.Number(0));
            // Lower numbers are higher ranks: after 3 comes 2, and the stars required are those of
            // rank 2. Rank 0 has nothing above it and stays its own next rank.
            const auto next = static_cast<ClanRank>(std::max<int64_t>(row.Number(0) - 1, 0));
            WriteProperty(writer, "rank", base::EnumName(rank));
            WriteProperty(writer, "nextRank", base::EnumName(next));
            WriteProperty(writer, "rankProgress", row.Number(2));
            WriteProperty(writer, "rankRequired", call.tables.clans.rankStars[static_cast<size_t>(next)]);
            WriteProperty(writer, "ct", row.Number(1));
        },
        member);
}

void WriteClan(Call& call, JsonWriter& writer, const Clan& clan) {
    WriteBasics(call, writer, clan);
    WriteProperty(writer, "place", PlaceOf(call, clan));
    WriteArray(writer, "members", [&] {
        for (const int64_t member : MembersOf(call, clan.id))
            WriteObject(writer, [&] { WriteMember(call, writer, clan, member); });
    });
}

}  // namespace server
