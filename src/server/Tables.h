#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "battle/characters/Configs.h"
#include "battle/characters/HeroUtils.h"
#include "battle/levels/LeagueType.h"
#include "battle/levels/SurvivalInfo.h"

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
    // Who wins it for the first time is asked to rate the game, under this name.
    std::string rateUs{};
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

// What comes back with time, one after the other. Some can be bought beyond that.
struct Supply {
    int32_t most = 0;
    int64_t returnSeconds = 0;
    Price price{};
};

struct Keys {
    Supply supply;
    int32_t recommended = 0;
};

struct BonusLevel {
    // Packed, like a tower's.
    std::string level;
    int32_t difficulty = 0;
    // For who collects it all.
    int32_t gold = 0;
};

struct Bonuses {
    Supply slots;
    std::vector<BonusLevel> levels;
};

struct Survival {
    std::string level;
    Supply lives;
    // Of one continue, and how many a run has.
    Price continuePrice;
    int32_t continues = 0;
    // The object that holds the checkpoints, as the client reads it.
    std::string checkpoints;
    battle::SurvivalInfo info;
};

struct League {
    battle::LeagueType type{};
    // Who has the most goes up.
    int32_t minRating = 0;
    int32_t maxRating = 0;
    int32_t chest = 0;
    int32_t battles = 0;
    std::vector<battle::Configs> squads;
};

struct Duels {
    // The price of new opponents falls to nothing until they are due.
    Price resetPrice;
    int64_t resetSeconds = 0;
    int32_t chestPrice = 0;
    // By stars, from none.
    std::vector<int32_t> rating;
    std::vector<std::string> names;
    // All there are, in their order.
    std::vector<League> leagues;
};

struct BossLevel {
    std::string level;
    int32_t targetDamage = 0;
    // When it falls.
    Money reward;
};

struct ClanBoss {
    Supply tickets;
    int32_t fightSeconds = 0;
    int32_t cooldownSeconds = 0;
    // The last one comes again and again.
    std::vector<BossLevel> levels;
};

struct Boosters {
    // Activations of energy x3 in the campaign.
    Supply energyX3;
    // The object that holds those of a survival run, as the client reads it.
    std::string survival;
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
    std::string newestVersion;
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
    Bonuses bonuses;
    Survival survival;
    Duels duels;
    ClanBoss clanBoss;
    Boosters boosters;
};

// Throws with one line for a table that is wrong or names what doesn't exist, and for a level that can't be
// played. The character database has to be there already.
Tables ReadTables(const std::filesystem::path& folder, const std::filesystem::path& levels);

}  // namespace server
