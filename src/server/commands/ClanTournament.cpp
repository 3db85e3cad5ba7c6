#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Clans.h"
#include "server/commands/Families.h"

// From Monday to Sunday, clans compete for the stars that their members win. One member joins for all.

namespace server {

using base::JsonWriter;

namespace {

constexpr int64_t mostRanked = 100;
// How many old weeks of the players' stars are kept, for members who claim their prize late.
constexpr int64_t keptWeeks = 8;
// How many old weeks of the clans' stars are kept. A clan only gets its place when a member comes back,
// perhaps after months, and the place depends on all other clans of the week.
constexpr int64_t keptClanWeeks = 53;

// Returns the end of a week, in server time.
int64_t EndOf(const Clan& clan, int64_t week) {
    return ((week + 1) * 7 - 3) * Call::millisecondsADay - clan.clock;
}

std::optional<int64_t> StarsOfClan(Call& call, int64_t clan, int64_t week) {
    return call.db.Find("SELECT stars FROM clanContest WHERE clan = ?1 AND week = ?2", clan, week);
}

int64_t PlaceIn(Call& call, int64_t week, int64_t stars) {
    return 1 + call.db.Find("SELECT count(*) FROM clanContest WHERE week = ?1 AND stars > ?2", week, stars)
                   .value_or(0);
}

void RewardMembers(Call& call, const Clan& clan, int64_t week, int64_t stars) {
    const int64_t place = PlaceIn(call, week, stars);
    if (stars == 0 || place > std::ssize(call.tables.clans.tournament)) return;
    for (const int64_t member : MembersOf(call, clan.id))
        call.db.Run("INSERT OR REPLACE INTO contestPrize (player, week, place) VALUES (?1, ?2, ?3)", member,
                    week, place);
}

// Resumes this week's tournament if a wrong clock had ended it.
void Reopen(Call& call, const Clan& clan) {
    if (!call.db.Find(
            "UPDATE clanContest SET isPaid = 0 WHERE clan = ?1 AND week = ?2 AND isPaid = 1 RETURNING clan",
            clan.id, WeekOf(clan)))
        return;
    for (const int64_t member : MembersOf(call, clan.id))
        call.db.Run("DELETE FROM contestPrize WHERE player = ?1 AND week = ?2", member, WeekOf(clan));
}

// The place of the player's clan in a week.
struct Won {
    int64_t week = 0;
    int64_t place = 0;
};

// Returns the player's oldest unclaimed prize.
std::optional<Won> FindPrize(Call& call) {
    std::optional<Won> won;
    call.db.Each(
        "SELECT week, place FROM contestPrize WHERE player = ?1 AND place <= ?2 ORDER BY week LIMIT 1",
        [&](const Row& row) {
            won = {row.Number(0), row.Number(1)};
        },
        call.player, std::ssize(call.tables.clans.tournament));
    return won;
}

Money PayPrize(Call& call, const Won& won) {
    call.db.Run("DELETE FROM contestPrize WHERE player = ?1 AND week = ?2", call.player, won.week);
    const Money& prize = call.tables.clans.tournament[static_cast<size_t>(won.place - 1)];
    Pay(call, prize, fmt::format("clan tournament, place {}", won.place));
    return prize;
}

// The week that the player is shown: that of their oldest unclaimed prize, or else the current one.
int64_t ShownWeek(Call& call, const Clan& clan) {
    EndTournament(call, clan);
    const auto won = FindPrize(call);
    return won ? won->week : WeekOf(clan);
}

void WritePlace(JsonWriter& writer, int64_t place, int64_t stars) {
    WriteProperty(writer, "place", place);
    WriteProperty(writer, "stars", stars);
}

// Computes the clan's stars and place once, and sends them to all members. Members with an unclaimed prize
// still see the tournament in which it was won.
void TellTournament(Call& call, const Clan& clan) {
    call.Changed("clanStarsTournament");
    const int64_t stars = StarsOfClan(call, clan.id, WeekOf(clan)).value_or(0);
    const int64_t place = PlaceIn(call, WeekOf(clan), stars);
    TellOthers(call, clan.id, "UpdateAccount", [&](Call& theirs) {
        WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
        if (FindPrize(theirs)) return theirs.Changed("clanStarsTournament");
        WriteObject(theirs.reply, "profile", [&] {
            WriteObject(theirs.reply, "clanStarsTournament", [&] {
                WriteProperty(theirs.reply, "started", true);
                WritePlace(theirs.reply, place, stars);
            });
        });
    });
}

void CountStars(Call& call, Deed deed, int64_t count) {
    if (deed != Deed::StarsWon) return;
    const auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (!clan) return;
    const int64_t week = WeekOf(*clan);
    if (!StarsOfClan(call, clan->id, week)) return;
    call.db.Run("UPDATE clanContest SET stars = stars + ?3 WHERE clan = ?1 AND week = ?2", clan->id, week,
                count);
    call.db.Run("DELETE FROM contestant WHERE player = ?1 AND week < ?2", call.player, week - keptWeeks);
    call.db.Run(
        "INSERT INTO contestant (player, week, stars) VALUES (?1, ?2, ?3) "
        "ON CONFLICT (player, week) DO UPDATE SET stars = stars + ?3",
        call.player, week, count);
    TellTournament(call, *clan);
}

void ClanStarTournamentStart(Call& call) {
    const Clan clan = ClanOf(call);
    JoinTournament(call, clan);
    TellTournament(call, clan);
}

void ClanStarsTournamentGetReward(Call& call) {
    EndTournament(call, ClanOf(call));
    const auto won = FindPrize(call);
    if (!won) Call::Refuse("There is nothing to claim");
    const Money prize = PayPrize(call, *won);
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, prize); });
    call.Changed("clanStarsTournament");
}

struct Score {
    int64_t id;
    int64_t stars;
};

std::vector<Score> ReadBest(Call& call, std::string_view sql, int64_t week) {
    std::vector<Score> best;
    call.db.Each(
        sql,
        [&](const Row& row) {
            best.push_back({row.Number(0), row.Number(1)});
        },
        week, mostRanked);
    return best;
}

void ClanStarsTournamentGetList(Call& call) {
    const Clan own = ClanOf(call);
    const int64_t week = ShownWeek(call, own);
    const auto write = [&](const Clan& clan, int64_t place, int64_t stars) {
        WriteObject(call.reply, "clan", [&] { WriteSummary(call, call.reply, clan); });
        WritePlace(call.reply, place, stars);
    };
    const std::vector<Score> best = ReadBest(
        call, "SELECT clan, stars FROM clanContest WHERE week = ?1 ORDER BY stars DESC LIMIT ?2", week);
    WriteArray(call.reply, "list", [&] {
        for (int64_t place = 0; const Score& score : best) {
            place++;
            if (const auto clan = FindClan(call, score.id))
                WriteObject(call.reply, [&] { write(*clan, place, score.stars); });
        }
    });
    if (const auto stars = StarsOfClan(call, own.id, week))
        WriteObject(call.reply, "me", [&] { write(own, PlaceIn(call, week, *stars), *stars); });
}

void ClanStarsTournamentGetUsersList(Call& call) {
    const int64_t week = ShownWeek(call, ClanOf(call));
    const auto write = [&](int64_t player, int64_t place, int64_t stars) {
        WriteObject(call.reply, "profile", [&] { WriteCard(call, player, call.reply); });
        WritePlace(call.reply, place, stars);
    };
    const std::vector<Score> best = ReadBest(
        call, "SELECT player, stars FROM contestant WHERE week = ?1 ORDER BY stars DESC LIMIT ?2", week);
    WriteArray(call.reply, "list", [&] {
        for (int64_t place = 0; const Score& score : best)
            WriteObject(call.reply, [&] { write(score.id, ++place, score.stars); });
    });
    const auto own =
        call.db.Find("SELECT stars FROM contestant WHERE player = ?1 AND week = ?2", call.player, week);
    if (!own) return;
    const int64_t better =
        call.db.Find("SELECT count(*) FROM contestant WHERE week = ?1 AND stars > ?2", week, *own)
            .value_or(0);
    WriteObject(call.reply, "me", [&] { write(call.player, better + 1, *own); });
}

void WriteTournament(Call& call, JsonWriter& writer) {
    const auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (!clan) return writer.Null();
    const int64_t week = ShownWeek(call, *clan);
    const auto won = FindPrize(call);
    const auto stars = StarsOfClan(call, clan->id, week);
    WriteObject(writer, [&] {
        // Not the shown week: the client would close its dialog if the id changed after a claim.
        WriteProperty(writer, "id", std::to_string(WeekOf(*clan)));
        WriteProperty(writer, "time", EndOf(*clan, week));
        WriteProperty(writer, "state", 1);
        WriteProperty(writer, "started", stars.has_value());
        // The client looks up the prize by this place.
        WritePlace(writer, won ? won->place : stars ? PlaceIn(call, week, *stars) : 0, stars.value_or(0));
        WriteProperty(writer, "reward", won.has_value());
        WriteArray(writer, "rewards", [&] {
            for (const Money& prize : call.tables.clans.tournament)
                WriteObject(writer, [&] { WriteMoney(writer, prize); });
        });
    });
}

}  // namespace

// Day 0 of the clock was a Thursday.
int64_t WeekOf(const Clan& clan) { return (clan.day + 3) / 7; }

void JoinTournament(Call& call, const Clan& clan) {
    EndTournament(call, clan);
    const auto joined = call.db.Find(
        "INSERT OR IGNORE INTO clanContest (clan, week, stars) VALUES (?1, ?2, 0) RETURNING clan", clan.id,
        WeekOf(clan));
    if (joined) AnnounceInClan(call, clan.id, {.type = "CSTStart"});
}

void EndTournament(Call& call, const Clan& clan) {
    Reopen(call, clan);
    struct Ended {
        int64_t week;
        int64_t stars;
    };
    std::vector<Ended> ended;
    call.db.Each(
        "SELECT week, stars FROM clanContest WHERE clan = ?1 AND week < ?2 AND isPaid = 0",
        [&](const Row& row) {
            ended.push_back({row.Number(0), row.Number(1)});
        },
        clan.id, WeekOf(clan));
    call.db.Run("DELETE FROM clanContest WHERE clan = ?1 AND week < ?2 AND isPaid = 1", clan.id,
                WeekOf(clan) - keptClanWeeks);
    for (const auto& [week, stars] : ended) {
        RewardMembers(call, clan, week, stars);
        // The row is kept, because the places of other clans depend on it.
        call.db.Run("UPDATE clanContest SET isPaid = 1 WHERE clan = ?1 AND week = ?2", clan.id, week);
        JsonWriter members;
        WriteObject(members, [&] { WriteProperty(members, "place", PlaceIn(call, week, stars)); });
        AnnounceInClan(call, clan.id, {.type = "CSTResult", .members = members.ToString()});
    }
}

void LeaveTournament(Call& call, const Clan& clan) {
    EndTournament(call, clan);
    while (const auto won = FindPrize(call)) PayPrize(call, *won);
}

const Family clanTournament{
    .name = "clanTournament",
    .schema =
        {"CREATE TABLE clanContest (clan INTEGER NOT NULL, week INTEGER NOT NULL, stars INTEGER NOT "
         "NULL, isPaid INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (clan, week)) WITHOUT ROWID",
         "CREATE INDEX contestByStars ON clanContest (week, stars)",
         "CREATE TABLE clanContestant (player INTEGER PRIMARY KEY, week INTEGER NOT NULL, stars "
         "INTEGER NOT NULL)",
         "CREATE INDEX contestantByStars ON clanContestant (week, stars)",
         "CREATE TABLE clanContestPrize (player INTEGER PRIMARY KEY, place INTEGER NOT NULL)",
         // The older table only had one week for each player.
         "CREATE TABLE contestant (player INTEGER NOT NULL, week INTEGER NOT NULL, stars INTEGER NOT "
         "NULL, PRIMARY KEY (player, week)) WITHOUT ROWID",
         "INSERT INTO contestant SELECT player, week, stars FROM clanContestant",
         "CREATE INDEX contestantByWeek ON contestant (week, stars)", "DROP TABLE clanContestant",
         "CREATE TABLE contestPrize (player INTEGER NOT NULL, week INTEGER NOT NULL, place INTEGER NOT "
         "NULL, PRIMARY KEY (player, week)) WITHOUT ROWID",
         // The older table had no week, so take the last one that the clan was paid for.
         "INSERT INTO contestPrize SELECT p.player, coalesce((SELECT max(c.week) FROM clanContest c "
         "JOIN clanMember m ON m.clan = c.clan WHERE m.player = p.player AND c.isPaid = 1), 0), p.place "
         "FROM clanContestPrize p",
         "DROP TABLE clanContestPrize"},
    .members = {{"clanStarsTournament", WriteTournament}},
    .commands = {{"ClanStarTournamentStart", ClanStarTournamentStart},
                 {"ClanStarsTournamentGetList", ClanStarsTournamentGetList},
                 {"ClanStarsTournamentGetUsersList", ClanStarsTournamentGetUsersList},
                 {"ClanStarsTournamentGetReward", ClanStarsTournamentGetReward}},
    .count = CountStars,
};

}  // namespace server
