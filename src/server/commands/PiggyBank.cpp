/*
 * Keeps one row of savings for each player and brings it up to the current period whenever it is
 * read. That turnover happens in memory and reaches the database with the next StoreSavings, so
 * changes have to start from ReadSavings. Won battles and advertisements add gems through Save up
 * to a limit, and PayOutPiggyBank takes them out again.
 */
#include "server/commands/PiggyBank.h"

#include <algorithm>

#include "server/commands/Campaign.h"
#include "server/commands/Families.h"

// The piggy bank collects gems during a period. A product of the shop pays them out.

namespace server {

using base::JsonWriter;

namespace {

struct Savings {
    int64_t period = 0;
    int64_t gems = 0;
    int64_t adsWatched = 0;
    // How often the bank was paid out.
    int64_t level = 0;
    // Whether the bank of an earlier period was full, and hasn't been paid for.
    bool isOwed = false;
};

// The division rounds down, so periods start on the same day for all players: with 7 days, days 14
// to 20 are period 2.
int64_t PeriodOf(Call& call) { return call.Today() / call.tables.shop.piggy.periodDays; }

bool IsFull(Call& call, const Savings& savings) { return savings.gems >= call.tables.shop.piggy.required; }

Savings ReadSavings(Call& call) {
    Savings savings;
    call.db.Each(
        "SELECT period, gems, adsWatched, level, isOwed FROM piggyBank WHERE player = ?1",
        [&](const Row& row) {
            // The order of the columns must match that of the fields in Savings.
            savings = {row.Number(0), row.Number(1), row.Number(2), row.Number(3), row.Number(4) != 0};
        },
        call.player);
    // A new period clears gems and advertisements but keeps the level. IsFull still sees the old
    // savings here, as they are replaced only afterwards. If 100 gems are required, 100 left over
    // become owed, while 99 are lost. Several full periods still owe only one bank.
    if (const int64_t now = PeriodOf(call); savings.period != now)
        savings = {.period = now, .level = savings.level, .isOwed = savings.isOwed || IsFull(call, savings)};
    return savings;
}

void StoreSavings(Call& call, const Savings& savings) {
    call.db.Run(
        "INSERT OR REPLACE INTO piggyBank (player, period, gems, adsWatched, level, isOwed) "
        "VALUES (?1, ?2, ?3, ?4, ?5, ?6)",
        call.player, savings.period, savings.gems, savings.adsWatched, savings.level, savings.isOwed);
    call.Changed("piggyBank");
}

void Save(Call& call, Savings savings, int32_t gems) {
    // Gems above the limit are lost: with 95 saved and 100 required, 10 more make 100.
    savings.gems = std::min<int64_t>(savings.gems + gems, call.tables.shop.piggy.required);
    StoreSavings(call, savings);
}

bool HasPiggyBank(Call& call) { return IsTowerOpen(call, call.tables.shop.piggy.fromTower); }

void PiggyGetAd(Call& call) {
    const PiggyBank& rules = call.tables.shop.piggy;
    Savings savings = ReadSavings(call);
    if (!HasPiggyBank(call) || IsFull(call, savings))
        Call::Refuse("The piggy bank is full or not available yet");
    // The count starts again with each period, because ReadSavings resets it.
    if (savings.adsWatched >= rules.ads) Call::Refuse("There is none left in this period");
    savings.adsWatched++;
    Save(call, savings, rules.gemsAnAd);
}

void CountWins(Call& call, Deed deed, int64_t count) {
    if (deed != Deed::BattlesWon || !HasPiggyBank(call)) return;
    Save(call, ReadSavings(call), static_cast<int32_t>(count) * call.tables.shop.piggy.gemsAWin);
}

void WritePiggyBank(Call& call, JsonWriter& writer) {
    const PiggyBank& rules = call.tables.shop.piggy;
    const Savings savings = ReadSavings(call);
    WriteObject(writer, [&] {
        WriteProperty(writer, "required", rules.required);
        WriteProperty(writer, "current", savings.gems);
        WriteProperty(writer, "adsCount", rules.ads - savings.adsWatched);
        WriteProperty(writer, "level", savings.level);
        WriteProperty(writer, "adsGems", rules.gemsAnAd);
        WriteProperty(writer, "productId", rules.ware);
        // This is the start of the next period: with 7 days, period 2 ends when day 21 begins.
        call.WriteTime(writer, "validTime", (savings.period + 1) * rules.periodDays * Call::millisecondsADay);
    });
}

}  // namespace

bool IsPiggyBankFull(Call& call) { return HasPiggyBank(call) && IsFull(call, ReadSavings(call)); }

// Pays the larger of the bank's gems and elsewhere, unless an earlier bank is owed and the current
// one isn't full. With 100 required, 40 saved and a bank owed, it pays 100 and keeps the 40. With
// 60 saved and nothing owed, it pays 60 against 50 elsewhere and empties the bank; against 80, it
// returns 80 and changes nothing. If the current bank is full too, it goes first and the owed one
// stays for the next payout.
int32_t PayOutPiggyBank(Call& call, int32_t elsewhere) {
    Savings savings = ReadSavings(call);
    int64_t content = savings.gems;
    if (savings.isOwed && !IsFull(call, savings)) {
        content = call.tables.shop.piggy.required;
        savings.isOwed = false;
    } else if (content > elsewhere) {
        savings.gems = 0;
    } else {
        return elsewhere;
    }
    savings.level++;
    StoreSavings(call, savings);
    return static_cast<int32_t>(content);
}

// The second statement needs the table from the first, and its default marks existing rows as not
// owed.
const Family piggyBank{
    .name = "piggyBank",
    .schema = {"CREATE TABLE piggyBank (player INTEGER PRIMARY KEY, period INTEGER NOT NULL, "
               "gems INTEGER NOT NULL, adsWatched INTEGER NOT NULL, level INTEGER NOT NULL)",
               "ALTER TABLE piggyBank ADD COLUMN isOwed INTEGER NOT NULL DEFAULT 0"},
    .members = {{"piggyBank", WritePiggyBank, HasPiggyBank}},
    .commands = {{"PiggyGetAd", PiggyGetAd}},
    .count = CountWins,
};

}  // namespace server
