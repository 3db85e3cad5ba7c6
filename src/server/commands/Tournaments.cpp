#include "server/commands/Tournaments.h"

#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Chests.h"
#include "server/commands/Families.h"
#include "server/commands/Medals.h"
#include "server/commands/Survival.h"

// Weekly tournaments in small groups, so that many players win something. Players stay in a tournament until
// they have claimed their prize. Entries for other weeks are kept, because the clock may be wrong for a
// while.

namespace server {

using base::JsonWriter;

namespace {

// Day 0 of the clock was a Thursday.
constexpr int64_t firstSunday = 3 * Call::millisecondsADay;
constexpr int64_t weekLength = 7 * Call::millisecondsADay;

constexpr int64_t mostPeople = 30;
// The number of residents, players created by the server, in each group.
constexpr int64_t ownPlayers = 20;

enum Race { Stars, Distance };
constexpr std::string_view members[] = {"starsTournament", "survivalTournament"};
// The client's names for the points.
constexpr std::string_view units[] = {"stars", "points"};

const Tournament& RulesOf(Call& call, Race race) {
    return race == Stars ? call.tables.starsTournament : call.tables.survivalTournament;
}

int64_t BeginOf(int64_t week) { return EndOfWeek(week - 1) + Call::millisecondsADay; }

struct Entry {
    int64_t week = 0;
    int64_t team = 0;
    int32_t points = 0;
    // 0 until the tournament has ended.
    int32_t place = 0;
    // The week in which the prize was claimed, or 0. Older databases only stored 1.
    int64_t claimWeek = 0;
};

bool IsPlayed(int64_t time) { return time >= BeginOf(WeekAt(time)); }
bool IsOver(const Entry& entry, int64_t time) { return WeekAt(time) > entry.week; }

bool HasReward(Call& call, Race race, const Entry& entry) {
    return entry.place > 0 && entry.claimWeek == 0 && entry.place <= std::ssize(RulesOf(call, race).prizes);
}

// Players leave a tournament when the next one begins on Monday, but not before they have claimed their
// prize. After a claim on a Sunday, they still see the ranking until Monday.
bool HasLeft(Call& call, Race race, const Entry& entry) {
    const bool isJustClaimed = entry.claimWeek == WeekAt(call.Now()) && !IsPlayed(call.Now());
    return entry.place > 0 && call.Now() >= BeginOf(entry.week + 1) && !isJustClaimed &&
           !HasReward(call, race, entry);
}

// Returns the entry for the tournament that the player is in.
std::optional<Entry> ReadEntry(Call& call, Race race) {
    std::vector<Entry> entries;
    call.db.Each(
        "SELECT week, team, points, place, isClaimed FROM tournamentEntry WHERE player = ?1 AND race = ?2 "
        "AND week <= ?3 ORDER BY week DESC",
        [&](const Row& row) {
            entries.push_back({row.Number(0), row.Number(1), static_cast<int32_t>(row.Number(2)),
                               static_cast<int32_t>(row.Number(3)), row.Number(4)});
        },
        call.player, int32_t{race}, WeekAt(call.Now()));
    const auto entry =
        std::ranges::find_if(entries, [&](const Entry& known) { return !HasLeft(call, race, known); });
    return entry == entries.end() ? std::nullopt : std::optional(*entry);
}

struct Rank {
    int64_t player = 0;
    int32_t points = 0;
};

// Returns a resident's points. They grow evenly during the week, to a different total for each resident.
int32_t PointsOf(Call& call, Race race, const Entry& entry, int64_t resident) {
    const int64_t begin = BeginOf(entry.week);
    const int64_t passed = std::clamp<int64_t>(call.Now() - begin, 0, EndOfWeek(entry.week) - begin);
    const int64_t most = race == Stars
                             ? 5 + (resident * 3 % 41) * (resident * 3 % 41) / 7
                             : call.tables.residents[static_cast<size_t>(resident - 1)].survivalRecord;
    return static_cast<int32_t>(most * passed / (EndOfWeek(entry.week) - begin));
}

// Returns the players in the entry's group, sorted by place.
std::vector<Rank> ReadRanks(Call& call, Race race, const Entry& entry) {
    std::vector<Rank> ranks;
    const int64_t residents = std::ssize(call.tables.residents);
    for (int64_t i = 0; i < std::min(ownPlayers, residents); i++) {
        // Residents with higher ids are stronger, so choose them evenly over all ids, and others each week.
        const int64_t resident = 1 + (entry.week + entry.team + i * residents / ownPlayers) % residents;
        ranks.push_back({resident, PointsOf(call, race, entry, resident)});
    }
    call.db.Each(
        "SELECT player, points FROM tournamentEntry WHERE race = ?1 AND week = ?2 AND team = ?3 "
        "ORDER BY player",
        [&](const Row& row) {
            ranks.push_back({row.Number(0), static_cast<int32_t>(row.Number(1))});
        },
        int32_t{race}, entry.week, entry.team);
    std::ranges::stable_sort(ranks, std::greater(), &Rank::points);
    return ranks;
}

int32_t PlaceOf(const std::vector<Rank>& ranks, int64_t player) {
    return 1 + static_cast<int32_t>(std::ranges::find(ranks, player, &Rank::player) - ranks.begin());
}

void FixPlace(Call& call, Race race, const Entry& entry, int32_t place) {
    const auto given = call.db.Find(
        "SELECT medals FROM tournamentEntry WHERE player = ?1 AND race = ?2 AND week = ?3 AND place = 0",
        call.player, int32_t{race}, entry.week);
    if (!given) return;
    const int32_t medals = MedalsFor(RulesOf(call, race).medals, place);
    call.db.Run(
        "UPDATE tournamentEntry SET place = ?4, medals = max(medals, ?5) WHERE player = ?1 AND race = ?2 AND "
        "week = ?3",
        call.player, int32_t{race}, entry.week, place, medals);
    if (medals <= *given) return;
    GiveMedals(call, Contest::Survival, medals - static_cast<int32_t>(*given));
    LogReward(call, fmt::format("{} medals", medals - *given),
              fmt::format("{}, place {}", members[race], place));
}

// Stores the places of the whole group at once, before anybody leaves it. If the tournament is only over on
// the advanced clock of a tester, only the tester gets a place.
void FixPlaces(Call& call, Race race, const Entry& entry) {
    const bool isOverForAll = IsOver(entry, call.ServerTime());
    int32_t place = 0;
    for (const Rank& rank : ReadRanks(call, race, entry)) {
        place++;
        if (!isOverForAll && rank.player != call.player) continue;
        Call theirs(call.world, rank.player);
        FixPlace(theirs, race, entry, place);
    }
}

// Resumes a tournament that a wrong clock had ended. Medals that were given aren't given again.
void ForgetPlaces(Call& call, Race race, const Entry& entry) {
    call.db.Run("UPDATE tournamentEntry SET place = 0 WHERE race = ?1 AND week = ?2 AND team = ?3",
                int32_t{race}, entry.week, entry.team);
}

// Returns the player's entry, after storing or resetting the places if necessary.
std::optional<Entry> Renew(Call& call, Race race) {
    const std::optional<Entry> entry = ReadEntry(call, race);
    if (!entry || IsOver(*entry, call.Now()) == (entry->place > 0)) return entry;
    entry->place > 0 ? ForgetPlaces(call, race, *entry) : FixPlaces(call, race, *entry);
    return ReadEntry(call, race);
}

bool IsOpen(Call& call, Race race) {
    if (!IsPlayed(call.Now())) return false;
    if (race == Distance) return StageOf(call) >= seasonStage;
    return call.db.Find("SELECT level FROM player WHERE id = ?1", call.player) >= RulesOf(call, race).level;
}

// Returns the last group, or a new one if that is full.
int64_t FindRoom(Call& call, Race race, int64_t week) {
    int64_t team = 0;
    call.db.Each(
        "SELECT team, count(*) FROM tournamentEntry WHERE race = ?1 AND week = ?2 GROUP BY team "
        "ORDER BY team DESC LIMIT 1",
        [&](const Row& row) { team = row.Number(0) + (row.Number(1) < mostPeople ? 0 : 1); }, int32_t{race},
        week);
    return team;
}

template <Race race>
void JoinTournament(Call& call) {
    if (Renew(call, race)) Call::Refuse("The player has joined already");
    if (!IsOpen(call, race)) Call::Refuse("There is no tournament");
    const int64_t week = WeekAt(call.Now());
    call.db.Run("INSERT INTO tournamentEntry (player, race, week, team) VALUES (?1, ?2, ?3, ?4)", call.player,
                int32_t{race}, week, FindRoom(call, race, week));
    constexpr int32_t kept = 4;
    call.db.Run(
        "DELETE FROM tournamentEntry WHERE player = ?1 AND race = ?2 AND week <= (SELECT week FROM "
        "tournamentEntry WHERE player = ?1 AND race = ?2 ORDER BY week DESC LIMIT 1 OFFSET ?3)",
        call.player, int32_t{race}, kept);
    call.Changed(members[race]);
}

void WriteRank(Call& call, Race race, const Rank& rank, int32_t place) {
    WriteObject(call.reply, "profile", [&] { WriteCard(call, rank.player, call.reply); });
    WriteProperty(call.reply, "place", place);
    WriteProperty(call.reply, units[race], rank.points);
}

template <Race race>
void GetList(Call& call) {
    const std::optional<Entry> entry = ReadEntry(call, race);
    // Players who haven't joined see the group that they would get.
    const int64_t week = WeekAt(call.Now());
    const std::vector<Rank> ranks =
        ReadRanks(call, race, entry ? *entry : Entry{.week = week, .team = FindRoom(call, race, week)});
    int32_t place = 0;
    WriteArray(call.reply, "list", [&] {
        for (const Rank& rank : ranks) WriteObject(call.reply, [&] { WriteRank(call, race, rank, ++place); });
    });
    place = PlaceOf(ranks, call.player);
    if (place > std::ssize(ranks)) return;
    WriteObject(call.reply, "me",
                [&] { WriteRank(call, race, ranks[static_cast<size_t>(place - 1)], place); });
}

template <Race race>
void GetReward(Call& call) {
    const std::optional<Entry> entry = Renew(call, race);
    if (!entry || !HasReward(call, race, *entry)) Call::Refuse("The player has won nothing");
    call.db.Run("UPDATE tournamentEntry SET isClaimed = ?4 WHERE player = ?1 AND race = ?2 AND week = ?3",
                call.player, int32_t{race}, entry->week, WeekAt(call.Now()));
    call.Changed(members[race]);
    const Prize& prize = RulesOf(call, race).prizes[static_cast<size_t>(entry->place - 1)];
    const std::string reason = fmt::format("{}, place {}", members[race], entry->place);
    if (prize.chest) {
        SendChest(call, *prize.chest, "Tournament");
        return LogReward(call, fmt::format("chest {}", *prize.chest), reason);
    }
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, prize.money); });
    // The client expects the player's level-up in this reply, not in an event.
    if (const auto up = Grant(call, prize.money, reason))
        WriteObject(call.reply, "NewLevel", [&] { up->Write(call.reply); });
}

template <Race race>
void WriteTournament(Call& call, JsonWriter& writer) {
    const std::optional<Entry> entry = Renew(call, race);
    if (!entry && !IsOpen(call, race)) return writer.Null();
    const Entry shown = entry.value_or(Entry{.week = WeekAt(call.Now())});
    const bool isOver = IsOver(shown, call.Now());
    constexpr int32_t running = 1;
    constexpr int32_t results = 2;
    const std::vector<Rank> ranks = entry ? ReadRanks(call, race, *entry) : std::vector<Rank>{};
    WriteObject(writer, [&] {
        call.WriteTime(writer, "time", EndOfWeek(shown.week));
        WriteProperty(writer, "state", isOver ? results : running);
        WriteProperty(writer, "started", entry.has_value());
        WriteProperty(writer, "place",
                      shown.place > 0 ? shown.place
                      : entry         ? PlaceOf(ranks, call.player)
                                      : 0);
        WriteProperty(writer, units[race], shown.points);
        if (race == Distance) WriteProperty(writer, "top1Distance", ranks.empty() ? 0 : ranks[0].points);
        WriteProperty(writer, "reward", HasReward(call, race, shown));
        WriteArray(writer, "rewards", [&] {
            for (const Prize& prize : RulesOf(call, race).prizes)
                WriteObject(writer, [&] { WriteMembers(writer, prize.shown); });
        });
    });
}

void Raise(Call& call, Race race, const char* change, int64_t points) {
    const std::optional<Entry> entry = ReadEntry(call, race);
    if (entry && !IsOver(*entry, call.Now()))
        call.db.Run(change, call.player, int32_t{race}, entry->week, points);
    // Sent even without an entry, because the progress may have opened the tournament.
    call.Changed(members[race]);
}

void CountStars(Call& call, Deed deed, int64_t count) {
    if (deed == Deed::StarsWon)
        Raise(call, Stars,
              "UPDATE tournamentEntry SET points = points + ?4 WHERE player = ?1 AND race = ?2 AND week = ?3",
              count);
}

}  // namespace

int64_t WeekAt(int64_t time) { return (time - firstSunday) / weekLength; }
int64_t EndOfWeek(int64_t week) { return firstSunday + (week + 1) * weekLength; }

bool IsInSurvivalTournament(Call& call) { return ReadEntry(call, Distance).has_value(); }
void EndSurvivalTournament(Call& call) { Renew(call, Distance); }

void CountDistance(Call& call, int32_t metres) {
    Raise(call, Distance,
          "UPDATE tournamentEntry SET points = max(points, ?4) WHERE player = ?1 AND race = ?2 AND week = ?3",
          metres);
}

const Family tournaments{
    .name = "tournaments",
    .schema = {"CREATE TABLE tournamentEntry (player INTEGER NOT NULL, race INTEGER NOT NULL, "
               "week INTEGER NOT NULL, team INTEGER NOT NULL, points INTEGER NOT NULL DEFAULT 0, "
               "place INTEGER NOT NULL DEFAULT 0, isClaimed INTEGER NOT NULL DEFAULT 0, "
               "PRIMARY KEY (player, race))",
               "CREATE INDEX tournamentTeam ON tournamentEntry (race, week, team, player)",
               // The older table only had one week for each player.
               "CREATE TABLE raceEntry (player INTEGER NOT NULL, race INTEGER NOT NULL, week INTEGER NOT "
               "NULL, team INTEGER NOT NULL, points INTEGER NOT NULL DEFAULT 0, place INTEGER NOT NULL "
               "DEFAULT 0, medals INTEGER NOT NULL DEFAULT 0, isClaimed INTEGER NOT NULL DEFAULT 0, "
               "PRIMARY KEY (player, race, week)) WITHOUT ROWID",
               "INSERT INTO raceEntry SELECT player, race, week, team, points, place, 0, isClaimed "
               "FROM tournamentEntry",
               "DROP TABLE tournamentEntry", "ALTER TABLE raceEntry RENAME TO tournamentEntry",
               "CREATE INDEX tournamentTeam ON tournamentEntry (race, week, team, player)"},
    .members = {{members[Stars], WriteTournament<Stars>}, {members[Distance], WriteTournament<Distance>}},
    .commands = {{"StarTournamentStart", JoinTournament<Stars>},
                 {"StarsTournamentGetList", GetList<Stars>},
                 {"StarsTournamentGetReward", GetReward<Stars>},
                 {"SurvivalTournamentStart", JoinTournament<Distance>},
                 {"SurvivalTournamentGetList", GetList<Distance>},
                 {"SurvivalTournamentGetReward", GetReward<Distance>}},
    .count = CountStars,
};

}  // namespace server
