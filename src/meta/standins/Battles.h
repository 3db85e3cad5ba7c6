#pragma once

#include <boost/describe/enum.hpp>
#include <functional>
#include <string>
#include <vector>

#include "net/battles/ProfileReplay.h"

namespace meta {

// A battle that the account offers, or one that was fought. It starts as it will from its page in the menus.
struct Battle {
    // "Duel 1", "Survival 1", "Boss 1"; "Replay 1" is the last one that was fought.
    std::string name;
    std::function<void()> start;
    // What came of it.
    std::string result = {};
};

// On whose page battles stand.
enum class BattlePlace { Duels, Survival, Profile };
BOOST_DESCRIBE_ENUM(BattlePlace, Duels, Survival, Profile)

// Those that can be fought at the moment. They need a player who is logged in.
std::vector<Battle> ListBattles(BattlePlace place);
std::vector<Battle> ListBattles();

// The clan's boss once more, without a touch.
void BeginNextBoss();
// The same, but the player places his heroes.
void FightBossAgain();

// Those that can be seen again, as the server lists them.
std::vector<Battle> ListReplays(const std::vector<net::ProfileReplay>& fought);

}  // namespace meta
