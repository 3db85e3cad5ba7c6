#include "server/commands/Ads.h"

#include <algorithm>

#include "base/json/JsonDocument.h"
#include "server/commands/Accounts.h"
#include "server/commands/Chests.h"
#include "server/commands/Clans.h"
#include "server/commands/Families.h"
#include "server/commands/Supplies.h"

// Rewards for watching advertisements, each limited per day.

namespace server {

using base::JsonWriter;

namespace {

constexpr std::string_view starChest = "starChest", freeExp = "freeExp";

struct AdDay {
    int64_t day = 0;
    int64_t taken = 0;
};

AdDay ReadDay(Call& call, const AdBonus& bonus) {
    AdDay stored;
    call.db.Load(std::tie(stored.day, stored.taken),
                 "SELECT day, taken FROM adBonus WHERE player = ?1 AND name = ?2", call.player, bonus.name);
    return call.IsToday(stored.day) ? stored : AdDay{.day = call.Today()};
}

int64_t CountLeft(Call& call, const AdBonus& bonus) {
    if (bonus.name == freeExp && !HasUseForExp(call)) return 0;
    return std::max<int64_t>(bonus.count - ReadDay(call, bonus).taken, 0);
}

const AdBonus& FindBonus(Call& call, std::string_view name) {
    const auto bonus = std::ranges::find(call.tables.adBonuses, name, &AdBonus::name);
    if (bonus == call.tables.adBonuses.end()) Call::Refuse("There is no such bonus for an advertisement");
    return *bonus;
}

const AdBonus& Take(Call& call, std::string_view name) {
    const AdBonus& bonus = FindBonus(call, name);
    if (CountLeft(call, bonus) == 0) Call::Refuse("There is none left today");
    const AdDay today = ReadDay(call, bonus);
    call.db.Run("INSERT OR REPLACE INTO adBonus (player, name, day, taken) VALUES (?1, ?2, ?3, ?4)",
                call.player, name, today.day, today.taken + 1);
    call.Changed("adsBonuses");
    return bonus;
}

// Uses up a bonus, and returns how much it brings.
int32_t TakeAmount(Call& call, std::string_view name, std::string_view what) {
    const base::JsonDocument more(Take(call, name).more);
    return more.Root()[what].AsInt();
}

void GetFreeGold(Call& call) {
    Pay(call, {.gold = TakeAmount(call, "freeGold", "gold")}, "an advertisement");
}

void GetFreeExp(Call& call) { Pay(call, {.exp = TakeAmount(call, freeExp, "exp")}, "an advertisement"); }

void GetFreeChest(Call& call) { OpenChest(call, TakeAmount(call, "freeChest", "chest"), "Ad"); }

// Gives one item to a player who has none left.
void GiveOne(Call& call, Good good, std::string_view member) {
    Stock stock = ReadStock(call, good);
    if (stock.count > 0) Call::Refuse("This is only for players who have none left");
    stock.count++;
    StoreStock(call, good, stock);
    call.Changed(member);
}

void GetFreeSurvivalLife(Call& call) {
    Take(call, "freeSurvivalLife");
    GiveOne(call, Good::survivalLives, "survival");
}

void GetAdClanBossFight(Call& call) {
    ClanOf(call);
    Take(call, "freeClanBossFight");
    GiveOne(call, Good::bossTickets, "clanBossEvent");
}

// Adds a star to the clan's task without taking experience for it.
void GetFreeClanStar(Call& call) {
    Take(call, "freeClanStar");
    AddClanStar(call);
}

constexpr int64_t anHour = 60 * 60 * 1000;

// Returns the moment, or ten o'clock in the morning if it is at night for the player.
int64_t AvoidNight(Call& call, int64_t moment) {
    constexpr int64_t morning = 10 * anHour, evening = 22 * anHour;
    const int64_t local = (moment + UtcOffset(call)) % Call::millisecondsADay;
    if (local >= evening) return moment + Call::millisecondsADay + morning - local;
    return moment + std::max<int64_t>(morning - local, 0);
}

void WriteBonuses(Call& call, JsonWriter& writer) {
    const int64_t midnight = (call.Today() + 1) * Call::millisecondsADay;
    WriteObject(writer, [&] {
        for (const AdBonus& bonus : call.tables.adBonuses) {
            WriteObject(writer, bonus.name, [&] {
                WriteMembers(writer, bonus.more);
                WriteProperty(writer, "count", CountLeft(call, bonus));
                call.WriteTime(writer, "resetTime", midnight);
            });
        }
        // The client reminds players at this time, so it shouldn't be at night.
        call.WriteTime(writer, "chestResetTime", AvoidNight(call, midnight + 10 * anHour));
    });
}

}  // namespace

// The first three chests always take stars: the two of the tutorial, and the first one after it.
bool HasChestAd(Call& call) {
    constexpr int64_t firstChests = 3;
    const AdBonus& bonus = FindBonus(call, starChest);
    return CountStarChests(call) >= firstChests && CountLeft(call, bonus) > 0;
}

void TakeChestAd(Call& call) {
    if (!HasChestAd(call)) Call::Refuse("No chest can be opened for an advertisement now");
    Take(call, starChest);
    call.Changed("hasChestAD");
}

const Family ads{
    .name = "ads",
    .schema = {"CREATE TABLE adBonus (player INTEGER NOT NULL, name TEXT NOT NULL, day INTEGER NOT NULL, "
               "taken INTEGER NOT NULL, PRIMARY KEY (player, name))"},
    .members = {{"adsBonuses", WriteBonuses},
                {"hasChestAD", [](Call& call, JsonWriter& writer) { writer.Value(HasChestAd(call)); }}},
    .commands = {{"GetFreeGold", GetFreeGold},
                 {"GetFreeExp", GetFreeExp},
                 {"GetFreeChest", GetFreeChest},
                 {"GetFreeSurvivalLife", GetFreeSurvivalLife},
                 {"GetAdClanBossFight", GetAdClanBossFight},
                 {"GetFreeClanStar", GetFreeClanStar}},
};

}  // namespace server
