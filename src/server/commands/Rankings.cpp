#include <fmt/format.h>

#include <algorithm>
#include <deque>

#include "base/text/EnumNames.h"
#include "server/commands/Accounts.h"
#include "server/commands/Duels.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"

// Rankings of all players. If values are equal, the newer player comes first, as in the indexes.

namespace server {

using base::JsonWriter;

namespace {

// A ranking, and the column by which it is sorted. To find places quickly, triggers count the players in each
// range of "step" values. Only those in the player's own range are then counted one by one.
struct Board {
    std::string_view name;
    std::string_view table;
    std::string_view column;
    int32_t step;
    // Writes what an entry contains besides the place and the player's profile card.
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

constexpr Board duelsBoard{"duels", "duelist", "rating", 20, WriteRating};
constexpr Board survivalBoard{"survival", "survival", "record", 20, WriteDistance};
constexpr Board starsBoard{"stars", "ranked", "stars", 1, WriteStars};
constexpr Board powerBoard{"power", "ranked", "power", 100, WritePower};

// Inserts a board's names into an SQL template like "SELECT {column} FROM {table}".
std::string For(const Board& board, std::string_view sql) {
    return fmt::format(fmt::runtime(sql), fmt::arg("name", board.name), fmt::arg("table", board.table),
                       fmt::arg("column", board.column), fmt::arg("step", board.step));
}

constexpr std::string_view selectBest =
    "SELECT player, {column} FROM {table} WHERE {column} > 0 ORDER BY {column} DESC, player DESC "
    "LIMIT ?1 OFFSET ?2";
constexpr std::string_view selectValue = "SELECT {column} FROM {table} WHERE player = ?1 AND {column} > 0";
// Counts the players in higher ranges, and those who are ahead in the player's own range.
constexpr std::string_view countAbove =
    "SELECT (SELECT coalesce(sum(count), 0) FROM rankStep WHERE board = '{column}' AND step > ?1 / {step}) + "
    "(SELECT count(*) FROM {table} WHERE ({column}, player) > (?1, ?2) "
    "AND {column} < (?1 / {step} + 1) * {step})";

// Don't use ON CONFLICT: a trigger applies the conflict handling of the statement that fired it instead.
const std::string comes =
    "INSERT INTO rankStep SELECT '{column}', new.{column} / {step}, 0 WHERE NOT EXISTS "
    "(SELECT 1 FROM rankStep WHERE board = '{column}' AND step = new.{column} / {step}); "
    "UPDATE rankStep SET count = count + 1 WHERE board = '{column}' AND step = new.{column} / {step}; ";
const std::string goes =
    "UPDATE rankStep SET count = count - 1 WHERE board = '{column}' AND step = old.{column} / {step}; ";

const std::string keepSteps[] = {
    "INSERT INTO rankStep SELECT '{column}', {column} / {step}, count(*) FROM {table} GROUP BY 2",
    "CREATE TRIGGER {name}Come AFTER INSERT ON {table} BEGIN " + comes + "END",
    "CREATE TRIGGER {name}Go AFTER DELETE ON {table} BEGIN " + goes + "END",
    "CREATE TRIGGER {name}Change AFTER UPDATE OF {column} ON {table} BEGIN " + goes + comes + "END"};

std::vector<const char*> MakeSchema() {
    std::vector<const char*> schema = {
        "CREATE TABLE ranked (player INTEGER PRIMARY KEY, stars INTEGER NOT NULL, power INTEGER NOT NULL)",
        "CREATE INDEX rankedByStars ON ranked (stars)", "CREATE INDEX rankedByPower ON ranked (power)",
        "CREATE TABLE rankStep (board TEXT NOT NULL, step INTEGER NOT NULL, count INTEGER NOT NULL, "
        "PRIMARY KEY (board, step)) WITHOUT ROWID"};
    static std::deque<std::string> made;
    for (const Board& board : {duelsBoard, survivalBoard, starsBoard, powerBoard})
        for (const std::string& sql : keepSteps) schema.push_back(made.emplace_back(For(board, sql)).c_str());
    // Stored values contain the power of all heroes. Players return to the ranking when they log in.
    schema.push_back("UPDATE ranked SET power = 0");
    return schema;
}

void Store(Call& call, int64_t stars, int64_t power) {
    call.db.Run("INSERT OR REPLACE INTO ranked (player, stars, power) VALUES (?1, ?2, ?3)", call.player,
                stars, power);
}

// Updates the player's stars and power. These are sums over other tables, too slow to compute for everybody.
void Refresh(Call& call) {
    if (IsResident(call, call.player)) return;
    const auto stars =
        call.db.Find("SELECT coalesce(sum(stars), 0) FROM questStars WHERE player = ?1", call.player);
    Store(call, stars.value_or(0), PowerOfPlayer(call));
}

void Count(Call& call, Deed deed, int64_t) {
    if (deed == Deed::StarsWon || deed == Deed::HeroesUpgraded || deed == Deed::ChestOpened) Refresh(call);
}

// Returns the stars that players usually have at a level, from 1: 34 at level 5, 91 at level 10 and 295 at
// level 21.
int64_t StarsAtLevel(int64_t level) {
    constexpr int64_t most = 420;
    return std::min(level * (92 + 9 * level) / 20, most);
}

// Residents are created by the server and haven't won any towers, so derive their stars from their level.
void RankResidents(Call& call) {
    int64_t id = 0;
    for (const Resident& resident : call.tables.residents) {
        Call theirs(call.world, ++id);
        const int64_t stars = StarsAtLevel(resident.level + 1), next = StarsAtLevel(resident.level + 2);
        // Players of the same level differ in their stars.
        constexpr int64_t steps = 7;
        Store(theirs, stars + (next - stars) * (id % steps) / steps, PowerOfPlayer(theirs));
    }
}

void WriteRank(Call& call, const Board& board, int64_t player, int64_t value, int64_t place) {
    WriteObject(call.reply, "profile", [&] { WriteCard(call, player, call.reply); });
    WriteProperty(call.reply, "place", place);
    board.write(call, value);
}

template <const Board& board>
void Rate(Call& call) {
    static const std::string bestSql = For(board, selectBest);
    static const std::string valueSql = For(board, selectValue);
    static const std::string aboveSql = For(board, countAbove);
    constexpr int64_t mostRows = 100, mostSkipped = 10'000;
    Refresh(call);
    const int64_t skip = std::clamp<int64_t>(call.Number("skip"), 0, mostSkipped);
    const int64_t limit = std::clamp<int64_t>(call.Number("limit"), 0, mostRows);
    std::vector<std::pair<int64_t, int64_t>> best;
    call.db.Each(
        bestSql, [&](const Row& row) { best.emplace_back(row.Number(0), row.Number(1)); }, limit, skip);
    int64_t place = skip;
    WriteArray(call.reply, "list", [&] {
        for (const auto& [player, value] : best)
            WriteObject(call.reply, [&] { WriteRank(call, board, player, value, ++place); });
    });
    const auto own = call.db.Find(valueSql, call.player);
    if (!own) return;
    const int64_t above = call.db.Find(aboveSql, *own, call.player).value_or(0);
    WriteObject(call.reply, "me", [&] { WriteRank(call, board, call.player, *own, above + 1); });
}

}  // namespace

const Family rankings{
    .name = "rankings",
    .schema = MakeSchema(),
    .commands = {{"DuelsRating", Rate<duelsBoard>},
                 {"SurvivalRating", Rate<survivalBoard>},
                 {"StarsRating", Rate<starsBoard>},
                 {"PowerRating", Rate<powerBoard>}},
    .start = RankResidents,
    .enter = Refresh,
    .count = Count,
};

}  // namespace server
