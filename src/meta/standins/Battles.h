#pragma once

#include <boost/describe/enum.hpp>
#include <functional>
#include <string>
#include <vector>


namespace meta {

// A battle that the account offers. It starts as it will from its page in the menus.
struct Battle {
    // "Duel 1", "Survival 1", "Boss 1".
    std::string name;
    std::function<void()> start;
};

// On whose page battles stand.
enum class BattlePlace { Duels, Survival, Clan };
BOOST_DESCRIBE_ENUM(BattlePlace, Duels, Survival, Clan)

// Those that can be fought at the moment. They need a player who is logged in.
std::vector<Battle> ListBattles(BattlePlace place);
std::vector<Battle> ListBattles();

// The clan's boss once more, without a touch.
void BeginNextBoss();
// The same, but the player places his heroes.
void FightBossAgain();

}  // namespace meta
