#include "base/text/EnumNames.h"
#include "server/commands/Accounts.h"
#include "server/commands/Duels.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"

// The best of all players. Of equals the later one stands first, as the indexes lead.

namespace server {

using base::JsonWriter;

namespace {

struct Board {
    const char* best;
    const char* value;
    const char* above;
    // Besides the place and the card.
    void (*write)(Call& call, int64_t value);
};

#define BOARD(table, column)                                                             \
    "SELECT player, " #column " FROM " #table " WHERE " #column " > 0 ORDER BY " #column \
    " DESC, player DESC LIMIT ?1 OFFSET ?2",                                             \
        "SELECT " #column " FROM " #table " WHERE player = ?1 AND " #column " > 0",      \
        "SELECT count(*) FROM " #table " WHERE (" #column ", player) > (?1, ?2)"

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

constexpr Board duelsBoard{BOARD(duelist, rating), WriteRating};
constexpr Board survivalBoard{BOARD(survival, record), WriteDistance};
constexpr Board starsBoard{BOARD(ranked, stars), WriteStars};
constexpr Board powerBoard{BOARD(ranked, power), WritePower};
#undef BOARD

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
        board.best, [&](const Row& row) { best.emplace_back(row.Number(0), row.Number(1)); }, limit, skip);
    int64_t place = skip;
    WriteArray(call.reply, "list", [&] {
        for (const auto& [player, value] : best)
            WriteObject(call.reply, [&] { WriteRank(call, board, player, value, ++place); });
    });
    const auto own = call.db.Find(board.value, call.player);
    if (!own) return;
    const int64_t above = call.db.Find(board.above, *own, call.player).value_or(0);
    WriteObject(call.reply, "me", [&] { WriteRank(call, board, call.player, *own, above + 1); });
}

}  // namespace

const Family rankings{
    .name = "rankings",
    .schema = {"CREATE TABLE ranked (player INTEGER PRIMARY KEY, stars INTEGER NOT NULL, "
               "power INTEGER NOT NULL)",
               "CREATE INDEX rankedByStars ON ranked (stars)",
               "CREATE INDEX rankedByPower ON ranked (power)"},
    .commands = {{"DuelsRating", Rate<duelsBoard>},
                 {"SurvivalRating", Rate<survivalBoard>},
                 {"StarsRating", Rate<starsBoard>},
                 {"PowerRating", Rate<powerBoard>}},
    .start = RankResidents,
    .count = Count,
};

}  // namespace server
