#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <filesystem>
#include <map>
#include <optional>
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

// A hero that players can have: from the start, by a tower or a challenge, or else out of a chest, in the
// order of the table.
struct HeroRow {
    battle::HeroEnum type{};
    // From 0; -1 for a hero that comes later.
    int32_t startLevel = -1;
    // From 1; 0 for none.
    int32_t tower = 0;
    int32_t challenge = 0;
    // Cards that the hero brings along, to catch up with the others.
    int32_t cards = 0;
    // Whether the hero joins with the level of the player's fourth best hero instead of level 0.
    bool isGrown = false;

    bool IsWaiting() const { return tower > 0 || challenge > 0; }
};

// The experience that a player needs for a level, and the reward for it.
struct PlayerLevel {
    int64_t exp = 0;
    int32_t gold = 0;
    int32_t gems = 0;
};

// A level to fight. Each star that is won for the first time brings a third of the gold and experience.
struct QuestLevel {
    // The level's JSON as the client gets it, compressed.
    std::string level;
    // The part of the level that the client gets before the battle, as a JSON object.
    std::string publicPart;
    int32_t gold = 0;
    int32_t exp = 0;
    // The record of a three-star win, shown as help until others have won. Only for towers and challenges.
    std::string record{};
};

struct Tower {
    QuestLevel quest;
    int32_t starsForOpen = 0;
    // Chest keys that the first win brings.
    int32_t keys = 0;
    // Gold that the player can collect again and again, once the tower is won.
    int32_t coins = 0;
    // Names a request to rate the game, made at the first win with all stars from this tower on.
    std::string rateUs{};
};

struct Challenge {
    QuestLevel quest;
    // The number of the tower, from 1, whose first win opens the challenge.
    int32_t tower = 0;
};

// An object on the map that is opened by stars.
struct Gate {
    std::string id;
    int32_t starsForOpen = 0;
};

struct Boss {
    std::string name;
    // The boss's tower, counted from 1, and the type of the chest that it leaves.
    int32_t tower = 0;
    int32_t chest = 0;
};

struct Campaign {
    std::vector<Tower> towers;
    std::vector<Challenge> challenges;
    std::vector<Gate> gates;
    std::vector<Boss> bosses;
    // The interval at which won towers get coins, in turn.
    int64_t coinSeconds = 0;
};

struct Adventure {
    struct Chest {
        int32_t stars = 0;
        int32_t type = 0;
    };
    // Added strength of all mobs, in percent.
    int32_t difficulty = 0;
    std::vector<QuestLevel> levels;
    std::vector<Chest> chests;
};

// The achievements that daily tasks count. The clients know the tasks by these names.
enum class TaskName {
    STARS,
    KILL_ENEMIES,
    OPEN_CHEST,
    DUELS_WIN,
    DUELS_CHEST,
    UPGRADE_HERO,
    BUY_GEMS_1,
    BUY_GEMS_2
};
BOOST_DESCRIBE_ENUM(TaskName, STARS, KILL_ENEMIES, OPEN_CHEST, DUELS_WIN, DUELS_CHEST, UPGRADE_HERO,
                    BUY_GEMS_1, BUY_GEMS_2)

struct TaskKind {
    // A name from TaskName.
    std::string name;
    int32_t required = 0;
    int32_t bonus = 1;
    Money reward;
    // The task is set once this tower is open; 0 for always.
    int32_t fromTower = 0;
};

// The clients know the daily gifts by these names.
enum class GiftType { EXP, GOLD, GOLD_BIG, GEMS, GEMS_BIG, STARS, STARS_BIG, CHEST };
BOOST_DESCRIBE_ENUM(GiftType, EXP, GOLD, GOLD_BIG, GEMS, GEMS_BIG, STARS, STARS_BIG, CHEST)

struct Gift {
    GiftType type{};
    int32_t value = 0;
    // If the gift is a chest, the client's number for its type.
    std::optional<int32_t> chest{};
    // Replaces type and value once Tables::growthTower is won.
    struct Late {
        GiftType type{};
        int32_t value = 0;
    };
    std::optional<Late> late{};
};

struct Range {
    int32_t min = 0;
    int32_t max = 0;
};

struct ChestKind {
    // An ability card: its chance in percent, and the client's number for its quality.
    struct Ability {
        int32_t chance = 0;
        int32_t quality = 0;
    };
    int32_t type = 0;
    // The number of hero cards.
    int32_t heroes = 0;
    Price price;
    Range gold;
    Range exp;
    std::vector<Ability> abilities{};
};

// Rules for something that refills over time, one by one. Some supplies can also be bought.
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
    // Compressed, like QuestLevel::level.
    std::string level;
    int32_t difficulty = 0;
    // The gold for a player who collects everything in the level.
    int32_t gold = 0;
};

struct Bonuses {
    Supply slots;
    // A level for each biome of the campaign. The last one is also used for all further biomes.
    std::vector<BonusLevel> levels;
    // Every chestPeriod-th slot has a chest of this type instead of a level.
    int32_t chestPeriod = 0;
    int32_t chest = 0;
};

struct Survival {
    std::string level;
    Supply lives;
    // The price to continue a run after a defeat, and how often that is possible.
    Price continuePrice;
    int32_t continues = 0;
    struct Stage {
        // The checkpoints, as a JSON object for the client.
        std::string checkpoints;
        battle::SurvivalInfo info;
    };
    // Players complete one stage after another. The last one starts again each week.
    std::vector<Stage> stages;
};

struct League {
    battle::LeagueType type{};
    // A player who reaches maxRating moves up to the next league.
    int32_t minRating = 0;
    int32_t maxRating = 0;
    int32_t chest = 0;
    // The number of opponents offered at a time.
    int32_t battles = 0;
    // Paid when a player reaches the league for the first time.
    Money reward;
    std::vector<battle::Configs> squads;
};

// The medals for a range of places, which count from 1.
struct MedalRow {
    int32_t from = 0;
    int32_t to = 0;
    int32_t medals = 0;
};

// The prize for a place: money or a chest.
struct Prize {
    Money money{};
    std::optional<int32_t> chest{};
    // The prize as a JSON object for the client.
    std::string shown{};
};

struct Tournament {
    // The player's level that is needed to join.
    int32_t level = 0;
    // By place, beginning with the first.
    std::vector<Prize> prizes;
    std::vector<MedalRow> medals;
};

// A ware in an event's shop.
struct Ware {
    int32_t chest = 0;
    // The content of the chest. If it is empty, the content is drawn at random.
    Money drop{};
    int32_t price = 0;
    int32_t count = 1;
};

struct EventShop {
    // Points for each star that is won in a duel.
    int32_t points = 0;
    std::vector<Ware> shop;
};

// A step of the duels pass. Its reward is money, a chest or an ability card.
struct PassStep {
    int32_t rating = 0;
    Money money{};
    std::optional<int32_t> chest{};
    // In percent.
    int32_t abilityPower = 0;
    // The step as a JSON object for the client.
    std::string shown{};
};

struct Duels {
    // The initial price of new opponents. It falls to 0 within resetSeconds.
    Price resetPrice;
    int64_t resetSeconds = 0;
    // The crowns for a crown chest.
    int32_t chestPrice = 0;
    // The change of the rating, by stars from 0 to 3. Victories over weak opponents bring less rating, but
    // always as many crowns.
    std::vector<int32_t> rating;
    // Gold for each new star in the lowest league, and the increase from league to league.
    int32_t starGold = 0;
    int32_t leagueGold = 0;
    // Once the whole pass is claimed, players get masterGems for each masterRating crowns.
    int32_t masterRating = 0;
    int32_t masterGems = 0;
    // For the MASTER leagues, at the end of a season.
    std::vector<MedalRow> medals;
    std::vector<PassStep> pass;
    // All leagues, in the order of LeagueType.
    std::vector<League> leagues;
};

// A player created by the server. Others can find and fight them, but nobody ever logs in as them.
struct Resident {
    std::string name;
    std::string avatar;
    std::string locale;
    int32_t level = 0;
    battle::Configs squad;
    int32_t rating = 0;
    int32_t survivalRecord = 0;
    // The number of the resident's clan in Clans::own, from 1; 0 for none.
    int32_t clan = 0;
};

struct AdBonus {
    std::string name;
    // How often players get the bonus each day.
    int32_t count = 0;
    // Further members for the client, as a JSON object.
    std::string more;
};

struct TalentKind {
    // The client's name for the bonus in battle.
    std::string id;
    // The bonus in battle is base + delta * points, and 0 without points.
    double delta = 0;
    double base = 0;
    // The player's level that unlocks the talent.
    int32_t lockLevel = 0;
    // Points are lost this long after the last one was bought; 0 for never.
    int64_t seconds = 0;
};

struct Talents {
    // The points that complete each quality of a talent.
    std::vector<int32_t> steps;
    // How much power each point gives the player.
    int32_t power = 0;
    // The first point of a day is free. The second has this price, and each further one costs priceStep more.
    Price price;
    int32_t priceStep = 0;
    std::vector<TalentKind> kinds;
};

// The achievements for which cups are won.
enum class CupCondition {
    TOWERS,
    CHALLENGES,
    STARS,
    HEROES,
    HERO_LEVEL,
    ENEMIES,
    CHESTS,
    TALENTS,
    DUELS,
    DISTANCE,
};
BOOST_DESCRIBE_ENUM(CupCondition, TOWERS, CHALLENGES, STARS, HEROES, HERO_LEVEL, ENEMIES, CHESTS, TALENTS,
                    DUELS, DISTANCE)

struct CupKind {
    struct Condition {
        // A name from CupCondition.
        std::string name;
        int64_t required = 0;
    };
    std::string name;
    std::vector<Condition> conditions;
    // Earlier, easier conditions. They still hold for players who were earning the cup when it changed.
    std::vector<Condition> former{};
    std::optional<int32_t> chest;
    // Whether the chest contains the cup's avatar.
    bool isAvatarInside = false;
};

// A product, even if it is no longer sold. Never change price or content: somebody may still pay for it.
struct Product {
    std::string id;
    // By the language's code.
    std::map<std::string, std::string, std::less<>> titles{};
    // The price in euro cents (in Russia the same number of roubles), or else in gems.
    int32_t cents = 0;
    int32_t gems = 0;
    // Given at once: money, days as a VIP, and the removal of advertisements.
    Money money{};
    int32_t vipDays = 0;
    bool isAdsFree = false;
    // The content of a gift chest, as a JSON object for the client.
    std::string content{};
    // If "content" is empty: the number of chests that are given, and their type.
    int32_t chests = 0;
    int32_t chestType = 0;
};

// When a player can buy a sold-out ware again: the next day, in the next winter event, or never.
enum class Restock { Day, Event, Never };
BOOST_DESCRIBE_ENUM(Restock, Day, Event, Never)

// A product on a shelf of the shop.
struct WareOnSale {
    std::string id;
    // An earlier product with the same content. Its purchases count towards the limit.
    std::string former{};
    // Offered once this tower is open.
    int32_t fromTower = 0;
    // How often a player can buy it until it is restocked; 0 for no limit.
    int32_t limit = 0;
    Restock restock = Restock::Day;
    // How long each player is offered the product; 0 for ever.
    int32_t minutes = 0;
    // Whether the first purchase gives twice the gems.
    bool isDouble = false;
    // Whether the product is only sold during the winter event.
    bool isWinterly = false;
    // Further members for the client, as a JSON object.
    std::string more{};
};

// An amount of gold or experience, and its price in gems.
struct Exchange {
    int32_t amount = 0;
    int32_t gems = 0;
};

struct PiggyBank {
    int32_t required = 0;
    // Gems for a won battle and for an advertisement, and the maximum of advertisements within periodDays.
    int32_t gemsAWin = 0;
    int32_t gemsAnAd = 0;
    int32_t ads = 0;
    // The product that pays out the full bank.
    std::string ware;
    int32_t fromTower = 0;
    int32_t periodDays = 0;
};

struct Shop {
    std::vector<Exchange> gold, exp;
    // Gems that a VIP gets with each daily gift.
    int32_t vipGems = 0;
    std::vector<Product> wares;
    // The shelves by name, in the client's order, with their products. The first shelf has the gems.
    std::vector<std::pair<std::string, std::vector<WareOnSale>>> shelves{};
    PiggyBank piggy;

    // Returns null for an unknown id.
    const Product* Find(std::string_view id) const;
};

struct ClanBoss {
    // An ability card: its power in percent, and the type of its chest.
    struct Card {
        int32_t power = 0;
        int32_t chest = 0;
    };
    Supply tickets;
    int32_t fightSeconds = 0;
    int32_t cooldownSeconds = 0;
    // Compressed levels in which the boss is fought. They take turns each time the boss itself gains a level.
    std::vector<std::string> levels;
    // The boss's health for each active member at level 1, and the increase per further level in percent.
    int32_t health = 0;
    int32_t growth = 0;
    // Each point of a member's power above powerFrom adds powerHealth.
    int32_t powerFrom = 0;
    int32_t powerHealth = 0;
    // By the boss's level. The last card is used for all higher levels.
    std::vector<Card> cards;
    // By place, beginning after the players who get cards. The last prize is used for all further places.
    std::vector<Money> prizes;
};

// From the highest rank to the lowest.
enum class ClanRank { LEADER, LEADER_VICE, GENERAL, OFFICER, VETERAN, SOLDIER, NOOB };
BOOST_DESCRIBE_ENUM(ClanRank, LEADER, LEADER_VICE, GENERAL, OFFICER, VETERAN, SOLDIER, NOOB)

struct Clans {
    // The rights of a rank. The lists contain the ranks of members whom it may dismiss, promote or demote.
    struct Rights {
        bool canInvite = false;
        bool canUpdateSettings = false;
        std::vector<ClanRank> canRankKick;
        std::vector<ClanRank> canRankUp;
        std::vector<ClanRank> canRankDown;
    };
    // A clan created by the server.
    struct Own {
        std::string name;
        std::string emblem;
        std::string title;
        int32_t level = 0;
    };
    Price price;
    // The experience for each next level.
    std::vector<int32_t> levels;
    // The number of members allowed at the first level and at the last.
    Range places;
    // The experience that a star costs, and the stars that the daily task needs for each active member.
    int32_t starExp = 0;
    int32_t stars = 0;
    Money taskReward;
    // Each member's prize in the tournament, by the clan's place.
    std::vector<Money> tournament;
    // By rank. rankRules has the same as a JSON object for the client.
    std::vector<Rights> rights;
    std::string rankRules;
    // The stars that earn each rank, counted from the last change of rank; 0 if stars don't earn it.
    std::vector<int32_t> rankStars;
    std::vector<Own> own;
};

struct Boosters {
    // Activations of the booster "energy x3" in the campaign.
    Supply energyX3;
    // The boosters of a survival run, as a JSON object for the client.
    std::string survival;
};

// The rules of the game, read from the files in assets/server.
struct Tables {
    Money start;
    std::vector<HeroRow> heroes;
    std::vector<int32_t> heroExp;
    std::vector<Price> heroPrices;
    // Prefixes of skins that every hero can wear: with "Elf", an Archer can look like an ElfArcher.
    std::vector<std::string> heroSkins;
    std::vector<PlayerLevel> levels;
    std::vector<std::pair<std::string, std::string>> shared;
    // Parts of the game that are locked at first, with the player's level or the won towers that unlock them.
    std::vector<std::pair<std::string, int32_t>> activities;
    std::string leastVersion;
    std::string newestVersion;
    std::string updateAddress;
    int32_t newVersionGems = 0;
    int32_t gemsToGold = 1;
    Price energyX3;
    // Once this tower is won, other rewards grow with those of the towers: see Grow() in commands/Campaign.h.
    int32_t growthTower = 0;

    Campaign campaign;
    Adventure adventure;
    std::vector<TaskKind> tasks;
    std::vector<Gift> gifts;
    std::vector<ChestKind> chests;
    // The types of chests that stars buy, in this order. The last one is repeated.
    std::vector<int32_t> starChests;
    // The types of chests that the shop sells.
    std::vector<int32_t> shopChests;
    Keys keys;
    Bonuses bonuses;
    Survival survival;
    Duels duels;
    Talents talents;
    std::vector<CupKind> cups;
    Tournament starsTournament;
    Tournament survivalTournament;
    EventShop winterEvent;
    EventShop survivorsEvent;
    ClanBoss clanBoss;
    Clans clans;
    Boosters boosters;
    std::vector<AdBonus> adBonuses;
    Shop shop;
    // The file of the shop's journal; empty for none.
    std::filesystem::path payments;
    std::vector<Resident> residents;
};

// Reads the hand-written tables in "folder", and the levels and players that the build has generated in
// "made". Throws for a table that has a mistake or names something unknown, and for a level that can't be
// played. Load the character database first.
Tables ReadTables(const std::filesystem::path& folder, const std::filesystem::path& made);

// Compares versions: 1.10 is newer than 1.9.
bool IsOlder(std::string_view version, std::string_view than);

// Reads only the shop's table, for the program that takes the payments.
Shop ReadShop(const std::filesystem::path& folder);

}  // namespace server
