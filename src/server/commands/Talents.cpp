/*
 * Keeps players' talent points in the database, sells new ones at a price that rises during the
 * day, and writes them as JSON. UpgradeTalent is the main path: it drops expired points, charges
 * the player and adds a point to a random talent that is unlocked and not full. ReadOwnTalents
 * joins the rules in call.tables with the player's rows for this and for the writers. The price
 * comes from a second table, read through ReadDay, which starts afresh on a new day. Points past
 * their end keep counting until EndTalents deletes them.
 */
#include "server/commands/Talents.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "math/PseudoRandomDistribution.h"
#include "server/commands/Accounts.h"
#include "server/commands/Families.h"

// Talents strengthen all heroes of a player. Players buy points, which go to random talents.

namespace server {

using base::JsonWriter;

namespace {

// kind points into the tables, which must outlive this. ReadOwnTalents sets it for each entry, so
// its users don't check for null.
struct OwnedTalent {
    const TalentKind* kind = nullptr;
    int32_t points = 0;
    // When the points are lost, if ever.
    std::optional<int64_t> end{};
};

// Returns an entry for each kind in the tables, in their order, with 0 points where the player has
// no row.
std::vector<OwnedTalent> ReadOwnTalents(Call& call) {
    std::vector<OwnedTalent> talents;
    for (const TalentKind& kind : call.tables.talents.kinds) talents.push_back({&kind});
    call.db.Each(
        "SELECT id, points, until FROM talent WHERE player = ?1",
        [&](const Row& row) {
            const auto talent =
                std::ranges::find(talents, row.Text(0), [](const OwnedTalent& one) { return one.kind->id; });
            // A stored id that isn't in the tables is skipped, not treated as an error.
            if (talent == talents.end()) return;
            talent->points = static_cast<int32_t>(row.Number(1));
            // The column can't be NULL, so 0 stands for points that are never lost, and end stays
            // empty.
            if (row.Number(2) > 0) talent->end = row.Number(2);
        },
        call.player);
    return talents;
}

// Each step is the number of points that one quality takes, so the sum completes a talent. With
// steps of 10, 20 and 30, that is 60.
int32_t MostPoints(const Talents& rules) {
    return std::accumulate(rules.steps.begin(), rules.steps.end(), 0);
}

// With a base of 5 and a delta of 2, 1 point gives 7 and 3 points give 11, but 0 points give 0,
// not the base.
double ValueOf(const TalentKind& kind, int32_t points) {
    return points > 0 ? kind.base + kind.delta * points : 0;
}

// Returns the talent's value for battles, where a chance starts low and grows with each failed try. Heroes
// only try to resurrect once, so the value is raised to give that try the displayed chance.
double ValueInBattle(const TalentKind& kind, int32_t points) {
    const double value = ValueOf(kind, points);
    if (kind.id != "PassiveResurrectionChance") return value;
    // Values are percentages, but the distribution works with fractions: 25 goes in as 0.25, and
    // the result is scaled back.
    return 100 * math::PseudoRandomDistribution::PValueFromCValue(math::FP(value / 100)).AsFloat();
}

void WriteNone(JsonWriter& writer, std::string_view key) {
    writer.Name(key);
    writer.Null();
}

void WriteTalent(Call& call, JsonWriter& writer, const OwnedTalent& talent) {
    const Talents& rules = call.tables.talents;
    const TalentKind& kind = *talent.kind;
    // A completed quality is shown as the next one with 0 points, except for the last.
    size_t quality = 0;
    // With steps of 10, 20 and 30, 15 points become 5 of 20 at quality 1. All 60 points become 30
    // of 30 at quality 2, because the loop stops at the last step, which also keeps the index
    // below in range. The table needs at least one step.
    int32_t current = talent.points;
    for (; quality + 1 < rules.steps.size() && current >= rules.steps[quality]; quality++)
        current -= rules.steps[quality];
    WriteProperty(writer, "id", kind.id);
    WriteProperty(writer, "current", current);
    WriteProperty(writer, "required", rules.steps[quality]);
    WriteProperty(writer, "quality", static_cast<int32_t>(quality));
    WriteProperty(writer, "lockLevel", kind.lockLevel);
    WriteObject(writer, "info", [&] {
        WriteProperty(writer, "value", ValueOf(kind, talent.points));
        WriteProperty(writer, "max", ValueOf(kind, MostPoints(rules)));
        // The first point also brings TalentKind::base.
        WriteProperty(writer, "delta", ValueOf(kind, talent.points + 1) - ValueOf(kind, talent.points));
    });
    if (talent.end)
        call.WriteTime(writer, "trt", *talent.end);
    else
        WriteNone(writer, "trt");
}

void WriteArray(Call& call, JsonWriter& writer) {
    writer.Name("talentsArray");
    writer.StartArray();
    for (const OwnedTalent& talent : ReadOwnTalents(call))
        WriteObject(writer, [&] { WriteTalent(call, writer, talent); });
    writer.EndArray();
    WriteProperty(writer, "power", PowerOfTalents(call));
}

// The points that the player has bought today since the price was reset.
struct TalentDay {
    int64_t day = 0;
    int32_t bought = 0;
    bool isReset = false;
};

// A row from another day counts as nothing bought and the reset unused. The row itself stays until
// StoreDay replaces it.
TalentDay ReadDay(Call& call) {
    TalentDay stored;
    call.db.Load(std::tie(stored.day, stored.bought, stored.isReset),
                 "SELECT day, bought, isReset FROM talentDay WHERE player = ?1", call.player);
    return call.IsToday(stored.day) ? stored : TalentDay{.day = call.Today()};
}

void StoreDay(Call& call, const TalentDay& day) {
    call.db.Run("INSERT OR REPLACE INTO talentDay (player, day, bought, isReset) VALUES (?1, ?2, ?3, ?4)",
                call.player, day.day, day.bought, day.isReset);
}

// The first point of a day is free, and so is the first after a reset. With a price of 100 and a
// step of 50, the next ones cost 100, 150 and 200.
Price PriceOf(const Talents& rules, const TalentDay& day) {
    if (day.bought == 0) return {rules.price.currency, 0};
    return {rules.price.currency, rules.price.value + (day.bought - 1) * rules.priceStep};
}

// With nothing bought, the next point is free anyway. isReset limits the reset to one a day.
bool CanReset(const TalentDay& day) { return day.bought > 0 && !day.isReset; }

void WriteTalents(Call& call, JsonWriter& writer) {
    const TalentDay day = ReadDay(call);
    WriteObject(writer, [&] {
        WriteArray(call, writer);
        WriteProperty(writer, "totalTalents", CountTalentPoints(call));
        WriteProperty(writer, "discount", 1.0);
        WriteNone(writer, "discountTime");
        const Price price = PriceOf(call.tables.talents, day);
        if (price.value > 0)
            WritePrice(writer, "nextPrice", price);
        else
            WriteNone(writer, "nextPrice");
        // Today counts whole days, so this is the moment when the next day begins and ReadDay
        // stops counting the purchases.
        call.WriteTime(writer, "resetTime", (call.Today() + 1) * Call::millisecondsADay);
        WriteProperty(writer, "hasAdReset", CanReset(day));
    });
}

// Writes the talents that other players see, without prices.
void WriteShown(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] { WriteArray(call, writer); });
}

void WriteInBattle(Call& call, JsonWriter& writer) {
    // Write all talents, because the client also has to learn of lost ones.
    WriteObject(writer, [&] {
        for (const OwnedTalent& talent : ReadOwnTalents(call))
            WriteProperty(writer, talent.kind->id, ValueInBattle(*talent.kind, talent.points));
    });
}

void TellTalents(Call& call) {
    for (const char* member : {"talents", "gameData", "power", "cups"}) call.Changed(member);
}

void UpgradeTalent(Call& call) {
    CheckActivity(call, "OPEN_TALENTS");
    // Otherwise a new point would also renew points that have expired since the last battle.
    EndTalents(call);
    const Talents& rules = call.tables.talents;
    const int64_t level = call.db.Find("SELECT level FROM player WHERE id = ?1", call.player).value_or(0);
    std::vector<OwnedTalent> talents = ReadOwnTalents(call);
    // Leaves the talents that can still take a point. A lockLevel equal to the player's level is
    // already unlocked.
    std::erase_if(talents, [&](const OwnedTalent& talent) {
        return talent.points >= MostPoints(rules) || talent.kind->lockLevel > level;
    });
    // The draw below needs at least one entry, and the refusal has to come before the player is
    // charged.
    if (talents.empty()) Call::Refuse("All available talents are complete");
    TalentDay day = ReadDay(call);
    const Price price = PriceOf(rules, day);
    Charge(call, price);
    day.bought++;
    StoreDay(call, day);

    // The upper bound is the last index. talent refers into the vector, so the vector mustn't
    // change from here on.
    OwnedTalent& talent = talents[static_cast<size_t>(call.Draw(0, std::ssize(talents) - 1))];
    talent.points++;
    // A talent has one end for all its points, so a new point extends the older ones too. If
    // seconds is 0, a stored end is kept.
    if (talent.kind->seconds > 0) talent.end = call.Now() + talent.kind->seconds * 1000;
    call.db.Run("INSERT OR REPLACE INTO talent (player, id, points, until) VALUES (?1, ?2, ?3, ?4)",
                call.player, talent.kind->id, talent.points, talent.end.value_or(0));
    WriteObject(call.reply, "talent", [&] { WriteTalent(call, call.reply, talent); });
    // Each point adds the same power, whatever the talent, as in PowerOfTalents.
    WriteProperty(call.reply, "deltaPower", rules.power);
    TellTalents(call);
    call.Log(fmt::format("{} UpgradeTalent {}: {} points, for {} gold", call.player, talent.kind->id,
                         talent.points, price.value));
}

void ResetPrice(Call& call) {
    const TalentDay day = ReadDay(call);
    if (!CanReset(day)) Call::Refuse("The price can't be reset today");
    // bought goes back to 0, which makes the next point free. Later purchases keep isReset, so a
    // second reset is refused until the day changes.
    StoreDay(call, {.day = day.day, .isReset = true});
    call.Changed("talents");
}

}  // namespace

// Adds up the rows without the tables, so it also counts ids that ReadOwnTalents skips.
int32_t CountTalentPoints(Call& call) {
    return call.db.Find<int32_t>("SELECT sum(points) FROM talent WHERE player = ?1", call.player).value_or(0);
}

int32_t PowerOfTalents(Call& call) { return CountTalentPoints(call) * call.tables.talents.power; }

void EndTalents(Call& call) {
    // RETURNING yields a value only if a row was deleted, so the client is only told of a real
    // loss. A deleted row takes all points of its talent with it.
    if (call.db.Find("DELETE FROM talent WHERE player = ?1 AND until > 0 AND until <= ?2 RETURNING player",
                     call.player, call.Now()))
        TellTalents(call);
}

// until is a time in milliseconds, but day is a day number. talentDay has one row for each player,
// so only the last day with a purchase or reset is known.
const Family talents{
    .name = "talents",
    .schema = {"CREATE TABLE talent (player INTEGER NOT NULL, id TEXT NOT NULL, points INTEGER NOT NULL, "
               "until INTEGER NOT NULL, PRIMARY KEY (player, id))",
               "CREATE TABLE talentDay (player INTEGER PRIMARY KEY, day INTEGER NOT NULL, "
               "bought INTEGER NOT NULL, isReset INTEGER NOT NULL)"},
    .members = {{"talents", WriteTalents}, {"gameData", WriteInBattle}},
    .info = {{"talents", WriteShown}},
    .commands = {{"UpgradeTalent", UpgradeTalent}, {"ResetPrice", ResetPrice}},
};

}  // namespace server
