#pragma once

#include "server/Family.h"

namespace server {

// What a player has of something that comes back with time.
struct Stock {
    int64_t count = 0;
    // When the next one comes. It stays where it was when there are enough.
    int64_t nextReturn = 0;
};

// With those that came back since.
Stock Refill(Call& call, Stock stock, const Supply& supply);

// The same by name. Who has never used any has all.
Stock ReadStock(Call& call, std::string_view name, const Supply& supply);
void StoreStock(Call& call, std::string_view name, const Stock& stock);
// Takes one, or its price when there is none left.
void TakeOne(Call& call, std::string_view name, const Supply& supply);

}  // namespace server
