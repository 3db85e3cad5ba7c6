#pragma once

#include <boost/describe/enum.hpp>

#include "server/Family.h"

namespace server {

// Supplies that players use up, and that refill over time.
enum class Good { keys, bonuses, survivalLives, bossTickets, energyX3 };
BOOST_DESCRIBE_ENUM(Good, keys, bonuses, survivalLives, bossTickets, energyX3)

struct Stock {
    int64_t count = 0;
    // The time at which "count" next rises. Not updated while the stock is full.
    int64_t nextReturn = 0;
};
inline constexpr int64_t never = std::numeric_limits<int64_t>::max();

const Supply& SupplyOf(const Tables& tables, Good good);

// Returns a player's stock, including what has refilled since it was stored. It is full by default.
Stock ReadStock(Call& call, Good good);
void StoreStock(Call& call, Good good, const Stock& stock);
// Takes one from the stock, or charges its price if there is none.
void TakeOne(Call& call, Good good);

// Stores what has refilled, so that the player is only told once. Returns false if nothing has refilled.
bool BookReturned(Call& call);

}  // namespace server
