/*
 * Keeps per player a count and the time of the next refill, and works out refills whenever a stock
 * is read. Reading alone saves nothing: a refill reaches the table when TakeOne uses one up or
 * BookReturned books it. Both start from ReadStock, so an outdated count is never written back.
 */
#include "server/commands/Supplies.h"

#include <algorithm>

#include "server/commands/Families.h"

namespace server {
namespace {

// Without a row, the count stays at the supply's maximum.
Stock ReadStored(Call& call, Good good) {
    Stock stock{.count = SupplyOf(call.tables, good).most};
    call.db.Load(std::tie(stock.count, stock.nextReturn),
                 "SELECT count, nextReturn FROM stock WHERE player = ?1 AND name = ?2", call.player,
                 base::EnumName(good));
    if (stock.nextReturn != never)
        stock.nextReturn = call.DueTime(stock.nextReturn, SupplyOf(call.tables, good).returnSeconds * 1000);
    return stock;
}

}  // namespace

const Supply& SupplyOf(const Tables& tables, Good good) {
    switch (good) {
        case Good::keys:
            return tables.keys.supply;
        case Good::bonuses:
            return tables.bonuses.slots;
        case Good::survivalLives:
            return tables.survival.lives;
        case Good::bossTickets:
            return tables.clanBoss.tickets;
        case Good::energyX3:
            break;
    }
    return tables.boosters.energyX3;
}

Stock ReadStock(Call& call, Good good) {
    const Supply& supply = SupplyOf(call.tables, good);
    Stock stock = ReadStored(call, good);
    // A count above the maximum is kept, not cut down. With "never", the time is never reached, so
    // nothing refills.
    if (stock.count >= supply.most || call.Now() < stock.nextReturn) return stock;
    const int64_t period = supply.returnSeconds * 1000;
    // With a period of 600 s and a refill due 1500 s ago, 1 + 2 = 3 have returned, and the next is
    // due in 300 s.
    const int64_t returned = 1 + (call.Now() - stock.nextReturn) / period;
    stock.nextReturn += returned * period;
    stock.count = std::min<int64_t>(stock.count + returned, supply.most);
    return stock;
}

void StoreStock(Call& call, Good good, const Stock& stock) {
    call.db.Run("INSERT OR REPLACE INTO stock (player, name, count, nextReturn) VALUES (?1, ?2, ?3, ?4)",
                call.player, base::EnumName(good), stock.count, stock.nextReturn);
}

void TakeOne(Call& call, Good good) {
    const Supply& supply = SupplyOf(call.tables, good);
    Stock stock = ReadStock(call, good);
    if (stock.count < 1) return Charge(call, supply.price, base::EnumName(good));
    // While the stock is full, nextReturn is outdated. Without a restart here, the next read would
    // refill at once what is taken now.
    if (stock.count >= supply.most) stock.nextReturn = call.Now() + supply.returnSeconds * 1000;
    stock.count--;
    StoreStock(call, good, stock);
}

bool BookReturned(Call& call) {
    bool hasReturned = false;
    for (const auto& [good, name] : base::EnumEntries<Good>) {
        const Stock stock = ReadStock(call, good);
        if (stock.count == ReadStored(call, good).count) continue;
        StoreStock(call, good, stock);
        hasReturned = true;
    }
    return hasReturned;
}

// Rows are keyed by the enumerator's name, so renaming one in Good would orphan its rows and make
// those stocks read as full.
const Family supplies{
    .name = "supplies",
    .schema = {"CREATE TABLE stock (player INTEGER NOT NULL, name TEXT NOT NULL, count INTEGER NOT NULL, "
               "nextReturn INTEGER NOT NULL, PRIMARY KEY (player, name))",
               "INSERT INTO stock SELECT player, 'keys', count, nextReturn FROM chestKey",
               "DROP TABLE chestKey"},
};

}  // namespace server
