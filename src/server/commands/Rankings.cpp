#include "base/text/EnumNames.h"
#include "server/commands/Accounts.h"
#include "server/commands/Duels.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"

// The best of all players. Of equals the later one stands first, as the indexes lead.

namespace server {

using base::JsonWriter;

namespace {

// Places are counted by steps of the value: triggers keep how many players there are in each, so that only
// those of the player's own step are counted one by one.
// clang-format off
#define BOARDS(DO)                           \
    DO(duels, "duelist", "rating", "20")     \
    DO(survival, "survival", "record", "20") \
    DO(stars, "ranked", "stars", "1")        \
    DO(power, "ranked", "power", "100")
// clang-format on

struct Queries {
    const char* best;
    const char* value;
    const char* above;
};

#define QUERIES(name, table, column, size)                                                                   \
    constexpr Queries name##Queries{                                                                         \
        "SELECT player, " column " FROM " table " WHERE " column " > 0 ORDER BY " column                     \
        " DESC, player DESC LIMIT ?1 OFFSET ?2",                                                             \
        "SELECT " column " FROM " table " WHERE player = ?1 AND " column " > 0",                             \
        "SELECT (SELECT coalesce(sum(count), 0) FROM rankStep WHERE board = '" column                        \
        "' AND step > "                                                                                      \
        "?1 / " size ") + (SELECT count(*) FROM " table " WHERE (" column ", player) > (?1, ?2) AND " column \
        " < (?1 / " size " + 1) * " size ")"};
BOARDS(QUERIES)
#undef QUERIES

// A step is made without a conflict: the rule of the command that pulled the trigger would hold for it.
#define IN_STEP(row, column, size) "board = '" column "' AND step = " row "." column " / " size
#define COMES(column, size) \
    "INSERT INTO rankStep SELECT '" column "', new." column " / " size ", 0 WHERE NOT " \
    "EXISTS (SELECT 1 FROM rankStep WHERE " IN_STEP("new", column, size) "); "          \
    "UPDATE rankStep SET count = count + 1 WHERE " IN_STEP("new", column, size) "; "
#define GOES(column, size) "UPDATE rankStep SET count = count - 1 WHERE " IN_STEP("old", column, size) "; "
#define KEEP_STEPS(name, table, column, size)                                                              \
    "INSERT INTO rankStep SELECT '" column "', " column " / " size ", count(*) FROM " table " GROUP BY 2", \
        "CREATE TRIGGER " #name "Come AFTER INSERT ON " table " BEGIN " COMES(column, size) "END",         \
        "CREATE TRIGGER " #name "Go AFTER DELETE ON " table " BEGIN " GOES(column, size) "END",            \
        "CREATE TRIGGER " #name "Change AFTER UPDATE OF " column " ON " table " BEGIN " GOES(column, size) \
            COMES(column, size) "END",

struct Board {
    const Queries& sql;
    // Besides the place and the card.
    void (*write)(Call& call, int64_t value);
};

void WriteRating(Call& call, int64_t rating) {
    WriteProperty(call.reply, "rating", rating);
    WriteProperty(call.reply, "league",
                  base::EnumName(LeagueOf(call.tables, static_cast<int32_t>(rating)).type));
}
void WriteDistance(Call& call, int64_t distance) {
    WriteProperty(call.reply, "distance", distance);
    WriteProperty(call.reply, "checkpoint", 0);
}
void WriteStars(Call& call, int64_t stars) { WriteProperty(call.reply, "stars", stars); }
void WritePower(Call& call, int64_t power) { WriteProperty(call.reply, "power", power); }

constexpr Board duelsBoard{duelsQueries, WriteRating};
constexpr Board survivalBoard{survivalQueries, WriteDistance};
constexpr Board starsBoard{starsQueries, WriteStars};
constexpr Board powerBoard{powerQueries, WritePower};

void Store(Call& call, int64_t stars, int64_t power) {
    call.db.Run("INSERT OR REPLACE INTO ranked (player, stars, power) VALUES (?1, ?2, ?3)", call.player,
                stars, power);
}

// Both are sums over other tables, too slow to be made for everybody.
void Refresh(Call& call) {
    if (IsResident(call, call.player)) return;
    const auto stars =
        call.db.Find("SELECT coalesce(sum(stars), 0) FROM questStars WHERE player = ?1", call.player);
    Store(call, stars.value_or(0), PowerOfPlayer(call));
}

void Count(Call& call, Deed deed, int64_t) {
    if (deed == Deed::StarsWon || deed == Deed::HeroesUpgraded || deed == Deed::ChestOpened) Refresh(call);
}

// They have won no towers: their level tells how many they would have.
void RankResidents(Call& call) {
    int64_t id = 0;
    for (const Resident& resident : call.tables.residents) {
        Call theirs(call.world, ++id);
        constexpr int64_t starsALevel = 7;
        Store(theirs, (resident.level + 1) * starsALevel + id % starsALevel, PowerOfPlayer(theirs));
    }
}

void WriteRank(Call& call, const Board& board, int64_t player, int64_t value, int64_t place) {
    WriteObject(call.reply, "profile", [&] { WriteCard(call, player, call.reply); });
    WriteProperty(call.reply, "place", place);
    board.write(call, value);
}

template <const Board& board>
void Rate(Call& call) {
    constexpr int64_t mostRows = 100, mostSkipped = 10'000;
    Refresh(call);
    const int64_t skip = std::clamp<int64_t>(call.Number("skip"), 0, mostSkipped);
    const int64_t limit = std::clamp<int64_t>(call.Number("limit"), 0, mostRows);
    std::vector<std::pair<int64_t, int64_t>> best;
    call.db.Each(
        board.sql.best, [&](const Row& row) { best.emplace_back(row.Number(0), row.Number(1)); }, limit,
        skip);
    int64_t place = skip;
    WriteArray(call.reply, "list", [&] {
        for (const auto& [player, value] : best)
            WriteObject(call.reply, [&] { WriteRank(call, board, player, value, ++place); });
    });
    const auto own = call.db.Find(board.sql.value, call.player);
    if (!own) return;
    const int64_t above = call.db.Find(board.sql.above, *own, call.player).value_or(0);
    WriteObject(call.reply, "me", [&] { WriteRank(call, board, call.player, *own, above + 1); });
}

}  // namespace

const Family rankings{
    .name = "rankings",
    .schema = {"CREATE TABLE ranked (player INTEGER PRIMARY KEY, stars INTEGER NOT NULL, "
               "power INTEGER NOT NULL)",
               "CREATE INDEX rankedByStars ON ranked (stars)", "CREATE INDEX rankedByPower ON ranked (power)",
               "CREATE TABLE rankStep (board TEXT NOT NULL, step INTEGER NOT NULL, count INTEGER NOT NULL, "
               "PRIMARY KEY (board, step)) WITHOUT ROWID",
               BOARDS(KEEP_STEPS)},
    .commands = {{"DuelsRating", Rate<duelsBoard>},
                 {"SurvivalRating", Rate<survivalBoard>},
                 {"StarsRating", Rate<starsBoard>},
                 {"PowerRating", Rate<powerBoard>}},
    .start = RankResidents,
    .count = Count,
};

#undef BOARDS
#undef IN_STEP
#undef COMES
#undef GOES
#undef KEEP_STEPS

}  // namespace server
