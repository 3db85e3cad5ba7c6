#pragma once

#include <functional>
#include <string>
#include <vector>

// A battle that the account offers. It starts as it will from its page in the menus.
struct Battle {
    // "Tower 1", "Bonus 1", "Duel 1", "Survival", "Boss".
    std::string name;
    std::function<void()> start;
};

// Those that can be fought at the moment. They need a player who is logged in.
std::vector<Battle> ListBattles();
