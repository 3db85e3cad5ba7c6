#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "battle/characters/HeroUtils.h"

namespace server {

struct Money {
    int32_t gold = 0;
    int32_t gems = 0;
    int32_t stars = 0;
    int32_t exp = 0;
};

// A price, with the client's numbers for currencies.
struct Price {
    int32_t currency = 0;
    int32_t value = 0;
};

struct StartHero {
    battle::HeroEnum type{};
    // From 0.
    int32_t level = 0;
};

// What it takes to reach a level of the player, and what it brings.
struct PlayerLevel {
    int64_t exp = 0;
    int32_t gold = 0;
    int32_t gems = 0;
};

struct Tower {
    // As the client gets it: the level's text, packed.
    std::string level;
    int32_t heroesLimit = 0;
    int32_t gold = 0;
    int32_t exp = 0;
    int32_t starsForOpen = 0;
};

struct TaskKind {
    std::string name;
    int32_t required = 0;
    int32_t bonus = 1;
    Money reward;
};

struct Gift {
    std::string type;
    int32_t value = 0;
};

struct ChestKind {
    int32_t type = 0;
    int32_t heroes = 0;
    Price price;
};

struct Keys {
    int32_t most = 0;
    int32_t recommended = 0;
    Price price;
    int64_t returnSeconds = 0;
};

// The rules of the game, as the files in assets/server tell them.
struct Tables {
    Money start;
    std::vector<StartHero> heroes;
    std::vector<int32_t> heroExp;
    std::vector<Price> heroPrices;
    std::vector<PlayerLevel> levels;
    std::vector<std::pair<std::string, std::string>> shared;
    // Parts of the game that are closed, with the level that opens them.
    std::vector<std::pair<std::string, int32_t>> activities;
    std::string leastVersion;
    std::string updateAddress;
    int32_t newVersionGems = 0;
    int32_t gemsToGold = 1;
    Price energyX3;
    int32_t tutorialStep = 0;

    std::vector<Tower> towers;
    std::vector<TaskKind> tasks;
    std::vector<Gift> gifts;
    std::vector<ChestKind> chests;
    int32_t nextStarsChest = 0;
    Keys keys;
};

// Throws with one line for a table that is wrong or names what doesn't exist, and for a level that can't be
// played. The character database has to be there already.
Tables ReadTables(const std::filesystem::path& folder, const std::filesystem::path& levels);

}  // namespace server
