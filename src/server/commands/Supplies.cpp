#include "server/commands/Supplies.h"

#include <algorithm>

#include "server/commands/Families.h"

namespace server {

Stock Refill(Call& call, Stock stock, const Supply& supply) {
    if (stock.count >= supply.most || call.Now() < stock.nextReturn) return stock;
    const int64_t period = supply.returnSeconds * 1000;
    const int64_t returned = 1 + (call.Now() - stock.nextReturn) / period;
    stock.nextReturn += returned * period;
    stock.count = std::min<int64_t>(stock.count + returned, supply.most);
    return stock;
}

Stock ReadStock(Call& call, std::string_view name, const Supply& supply) {
    Stock stock{.count = supply.most};
    call.db.Each(
        "SELECT count, nextReturn FROM stock WHERE player = ?1 AND name = ?2",
        [&](const Row& row) {
            stock = {row.Number(0), row.Number(1)};
        },
        call.player, name);
    return Refill(call, stock, supply);
}

void StoreStock(Call& call, std::string_view name, const Stock& stock) {
    call.db.Run("INSERT OR REPLACE INTO stock (player, name, count, nextReturn) VALUES (?1, ?2, ?3, ?4)",
                call.player, name, stock.count, stock.nextReturn);
}

void TakeOne(Call& call, std::string_view name, const Supply& supply) {
    Stock stock = ReadStock(call, name, supply);
    if (stock.count < 1) return Charge(call, supply.price);
    if (stock.count >= supply.most) stock.nextReturn = call.Now() + supply.returnSeconds * 1000;
    stock.count--;
    StoreStock(call, name, stock);
}

const Family supplies{
    .name = "supplies",
    .schema = {"CREATE TABLE stock (player INTEGER NOT NULL, name TEXT NOT NULL, count INTEGER NOT NULL, "
               "nextReturn INTEGER NOT NULL, PRIMARY KEY (player, name))",
               "INSERT INTO stock SELECT player, 'keys', count, nextReturn FROM chestKey",
               "DROP TABLE chestKey"},
};

}  // namespace server
