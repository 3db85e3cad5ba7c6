/*
 * Runs two timed events in which players collect points and spend them in a shop. The table
 * eventSeason holds each event's round and end, and points and bought wares are stored with their
 * round, so a new round makes the old rows count as nothing. BeginOrEnd() writes the season,
 * PayEventPoints() adds points while an event is on, and Buy() takes points away and opens the
 * ware's chest. Both events run through the same functions, which get an EventKind and tell the
 * two apart by its address.
 */
#include "server/commands/Events.h"

#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Chests.h"
#include "server/commands/Families.h"
#include "server/commands/Store.h"

// Events that the server's owner starts. Players win points in duels, and buy wares with them.

namespace server {

using base::JsonWriter;

namespace {

struct Season {
    // Increased each time the event starts. Points and wares are then reset.
    int64_t round = 0;
    // In milliseconds. The event is on while the time is below this, so 0 means that it is off.
    int64_t end = 0;
};

// The names and the number by which the client knows the event, its member of the profile, and its currency.
struct EventKind {
    // The key in the event tables, the argument of the owner's order, and the property under which
    // a duel's reward shows the points.
    std::string_view name;
    std::string_view member;
    int32_t currency = 0;
};
// These two are compared by address, so pass them on by reference or pointer. A copy of "winter"
// would be taken for the other event.
constexpr EventKind winter{"ny", "event", 9};
constexpr EventKind survivors{"sv", "svevent", 10};
constexpr const EventKind* allEvents[] = {&winter, &survivors};

const EventShop& EventRules(Call& call, const EventKind& kind) {
    return &kind == &winter ? call.tables.winterEvent : call.tables.survivorsEvent;
}

// An event that was never started has no row. The season then keeps round 0 and end 0, which
// IsOn() takes as over.
Season ReadSeason(Call& call, const EventKind& kind) {
    Season season;
    call.db.Each(
        "SELECT round, until FROM eventSeason WHERE name = ?1",
        [&](const Row& row) {
            season = {row.Number(0), row.Number(1)};
        },
        kind.name);
    return season;
}

bool IsOn(Call& call, const EventKind& kind) { return call.Now() < ReadSeason(call, kind).end; }

// Points from an earlier round don't match the round asked for, and count as 0.
int64_t PointsOf(Call& call, const EventKind& kind) {
    return call.db
        .Find("SELECT points FROM eventPoints WHERE player = ?1 AND name = ?2 AND round = ?3", call.player,
              kind.name, ReadSeason(call, kind).round)
        .value_or(0);
}

// A negative number takes points away; the caller has to check first that there are enough. The
// table's key has no round in it, so the first write of a new round replaces the old row: with 30
// points left from round 1, a gain of 5 in round 2 stores 5.
void AddPoints(Call& call, const EventKind& kind, int64_t points) {
    call.db.Run("INSERT OR REPLACE INTO eventPoints (player, name, round, points) VALUES (?1, ?2, ?3, ?4)",
                call.player, kind.name, ReadSeason(call, kind).round, PointsOf(call, kind) + points);
    call.Changed(kind.member);
}

// Wares are counted from 1.
int64_t CountBought(Call& call, const EventKind& kind, int64_t ware) {
    return call.db
        .Find("SELECT count FROM eventWare WHERE player = ?1 AND name = ?2 AND round = ?3 AND ware = ?4",
              call.player, kind.name, ReadSeason(call, kind).round, ware)
        .value_or(0);
}

// All checks come before the first write, so a refused purchase costs nothing. The limit on a ware
// holds for each player and round.
void Buy(Call& call, const EventKind& kind, int64_t id) {
    if (!IsOn(call, kind)) Call::Refuse("The event is over");
    const std::vector<Ware>& shop = EventRules(call, kind).shop;
    if (id < 1 || id > std::ssize(shop)) Call::Refuse("There is no such ware");
    const Ware& ware = shop[static_cast<size_t>(id - 1)];
    const int64_t bought = CountBought(call, kind, id);
    if (bought >= ware.count) Call::Refuse("There is none left");
    if (PointsOf(call, kind) < ware.price) Call::Refuse("The player has too few points");
    AddPoints(call, kind, -ware.price);
    // As with the points, the key leaves out the round, so this also overwrites the count of an
    // earlier round.
    call.db.Run(
        "INSERT OR REPLACE INTO eventWare (player, name, round, ware, count) VALUES (?1, ?2, ?3, ?4, ?5)",
        call.player, kind.name, ReadSeason(call, kind).round, id, bought + 1);
    LogReward(call, fmt::format("chest {}", ware.chest),
              fmt::format("event {}, ware {} for {} points", kind.name, id, ware.price));
    OpenChest(call, ware.chest, "Event",
              {.gold = ware.drop.gold, .gems = ware.drop.gems, .exp = ware.drop.exp});
}

// Winter ids travel as text and those of the other event as numbers, here as well as in
// WriteWare().
void BuyNYItem(Call& call) { Buy(call, winter, ToId(call.Text("id"))); }
void BuySVItem(Call& call) { Buy(call, survivors, call.Number("id")); }

// The two events describe a ware differently. Survivors get the number left and the chest; winter
// gets a state, 0 while the ware can be bought and 1 once it is sold out, and the money in it.
void WriteWare(Call& call, JsonWriter& writer, const EventKind& kind, int64_t id, const Ware& ware) {
    const int64_t left = ware.count - CountBought(call, kind, id);
    WritePrice(writer, "price", {kind.currency, ware.price});
    if (&kind == &survivors) {
        WriteProperty(writer, "id", id);
        WriteProperty(writer, "count", left);
        WriteProperty(writer, "chest", ware.chest);
        return;
    }
    WriteProperty(writer, "id", std::to_string(id));
    WriteProperty(writer, "state", left > 0 ? 0 : 1);
    WriteObject(writer, "drop", [&] { WriteMoney(writer, ware.drop); });
}

// The event is a template argument so that each instance has the plain signature that the family's
// list of members takes.
template <const EventKind& kind>
void WriteEvent(Call& call, JsonWriter& writer) {
    if (!IsOn(call, kind)) return writer.Null();
    WriteObject(writer, [&] {
        WriteProperty(writer, "points", PointsOf(call, kind));
        WriteArray(writer, "shop", [&] {
            int64_t id = 0;
            for (const Ware& ware : EventRules(call, kind).shop) {
                // Raised before use, so that the first ware gets 1, the id that Buy() expects for
                // it.
                WriteObject(writer, [&] { WriteWare(call, writer, kind, ++id, ware); });
            }
            // Called while the array is still open, so its wares follow the event's own.
            if (&kind == &winter) WriteEventWares(call, writer);
        });
    });
}

// Starts or ends an event. It ends at midnight, because all players get their new state then.
std::string BeginOrEnd(Call& call, std::span<const std::string> arguments) {
    // The array holds pointers, so the iterator needs two dereferences to reach the event.
    const auto kind = std::ranges::find(allEvents, arguments[0], &EventKind::name);
    if (kind == std::end(allEvents)) Call::Refuse("The only events are ny and sv");
    constexpr int32_t most = 365;
    const int32_t days = ToNumber(arguments[1], most);
    const Season before = ReadSeason(call, **kind);
    const int64_t now = call.ServerTime();
    // An event that is still on keeps its round, so a repeated order only moves the end and
    // players keep their points. Once it is over, the next order opens a new round.
    const int64_t round = before.round + (now < before.end ? 0 : 1);
    // The integer division drops the time of day. An event started at 15:00 for 1 day ends at the
    // next midnight, 9 hours later.
    const int64_t end = days == 0 ? 0 : (now / Call::millisecondsADay + days) * Call::millisecondsADay;
    call.db.Run("INSERT OR REPLACE INTO eventSeason (name, round, until) VALUES (?1, ?2, ?3)", (*kind)->name,
                round, end);
    // Players who are online have to be told, since the change doesn't come from a command of
    // their own.
    for (const int64_t player : call.world.online()) call.TellChanges(player, {(*kind)->member, "store"});
    return fmt::format("The event {} {}", (*kind)->name, days == 0 ? "has ended" : "is running");
}

}  // namespace

// There is one row for each player, so a new opponent replaces the last one. Outside the event the
// row stays as it is.
void DressOpponent(Call& call, int64_t opponent) {
    if (IsOn(call, winter))
        call.db.Run("INSERT OR REPLACE INTO winterOpponent (player, opponent) VALUES (?1, ?2)", call.player,
                    opponent);
}

// Without a row Find() gives an empty optional, which equals no opponent.
bool IsDressed(Call& call, int64_t opponent) {
    return call.db.Find("SELECT opponent FROM winterOpponent WHERE player = ?1", call.player) == opponent;
}

bool IsWinter(Call& call) { return IsOn(call, winter); }

int64_t WinterRound(Call& call) { return ReadSeason(call, winter).round; }

// Events that run at the same time each pay. For 3 stars and a rule of 10 points, an event pays
// 30.
void PayEventPoints(Call& call, int32_t stars) {
    if (stars <= 0) return;
    for (const EventKind* kind : allEvents) {
        if (!IsOn(call, *kind)) continue;
        const int32_t points = stars * EventRules(call, *kind).points;
        AddPoints(call, *kind, points);
        LogReward(call, fmt::format("{} points", points),
                  fmt::format("event {}, {} stars", kind->name, stars));
        WriteProperty(call.reply, kind->name, points);
    }
}

const Family eventShops{
    .name = "events",
    .schema =
        {"CREATE TABLE eventSeason (name TEXT PRIMARY KEY, round INTEGER NOT NULL, until INTEGER NOT NULL)",
         "CREATE TABLE eventPoints (player INTEGER NOT NULL, name TEXT NOT NULL, round INTEGER NOT NULL, "
         "points INTEGER NOT NULL, PRIMARY KEY (player, name))",
         "CREATE TABLE eventWare (player INTEGER NOT NULL, name TEXT NOT NULL, ware INTEGER NOT NULL, "
         "round INTEGER NOT NULL, count INTEGER NOT NULL, PRIMARY KEY (player, name, ware))",
         "CREATE TABLE winterOpponent (player INTEGER PRIMARY KEY, opponent INTEGER NOT NULL)"},
    .members = {{winter.member, WriteEvent<winter>}, {survivors.member, WriteEvent<survivors>}},
    .commands = {{"BuyNYItem", BuyNYItem}, {"BuySVItem", BuySVItem}},
    .orders = {{"event NAME DAYS", "start the event ny (winter) or sv (survivors); 0 days end it",
                BeginOrEnd}},
};

}  // namespace server
