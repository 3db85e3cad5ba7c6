#pragma once

#include <boost/describe/enum.hpp>

#include "server/Family.h"

namespace server {

// What a player has some of, and gets back with time.
enum class Good { keys, bonuses, survivalLives, bossTickets, energyX3 };
BOOST_DESCRIBE_ENUM(Good, keys, bonuses, survivalLives, bossTickets, energyX3)

struct Stock {
    int64_t count = 0;
    // When the next one comes. It stays where it was when there are enough.
    int64_t nextReturn = 0;
};
inline constexpr int64_t never = std::numeric_limits<int64_t>::max();

const Supply& SupplyOf(const Tables& tables, Good good);

// With those that came back since. Who has never used any has all.
Stock ReadStock(Call& call, Good good);
void StoreStock(Call& call, Good good, const Stock& stock);
// Takes one, or its price when there is none left.
void TakeOne(Call& call, Good good);

// Books what came back to the player, before he is told. False when there was nothing.
bool BookReturned(Call& call);

}  // namespace server
