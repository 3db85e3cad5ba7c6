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

// A hero whom a player can have. Who isn't there from the start waits on a tower or a challenge, or else
// comes out of a chest, in the table's order.
struct HeroRow {
    battle::HeroEnum type{};
    // From 0; -1 for none.
    int32_t startLevel = -1;
    // From 1; 0 for none.
    int32_t tower = 0;
    int32_t challenge = 0;
    // Those that he brings along, so that he catches up.
    int32_t cards = 0;

    bool IsWaiting() const { return tower > 0 || challenge > 0; }
};

// What it takes to reach a level of the player, and what it brings.
struct PlayerLevel {
    int64_t exp = 0;
    int32_t gold = 0;
    int32_t gems = 0;
};

// A level that brings a third of its gold and experience with each star that is won for the first time.
struct QuestLevel {
    // As the client gets it: the level's text, packed.
    std::string level;
    // What the client is told of it before it is played: an object.
    std::string publicPart;
    int32_t gold = 0;
    int32_t exp = 0;
    // Of a win with three stars, for whoever needs help before others have won. Only towers and challenges
    // have one.
    std::string record{};
};

struct Tower {
    QuestLevel quest;
    int32_t starsForOpen = 0;
    // Chest keys that the first win brings.
    int32_t keys = 0;
    // Gold that a tower brings again and again, once it was won.
    int32_t coins = 0;
    // From here on the first win with all stars asks to rate the game, under this name.
    std::string rateUs{};
};

struct Challenge {
    QuestLevel quest;
    // The first win of this tower, from 1, opens it.
    int32_t tower = 0;
};

// A thing on the map that stars open.
struct Gate {
    std::string id;
    int32_t starsForOpen = 0;
};

struct Boss {
    std::string name;
    // His tower, from 1, and the kind of chest that he leaves.
    int32_t tower = 0;
    int32_t chest = 0;
};

struct Campaign {
    std::vector<Tower> towers;
    std::vector<Challenge> challenges;
    std::vector<Gate> gates;
    std::vector<Boss> bosses;
    // One tower after the other has coins again, each so long after the last.
    int64_t coinSeconds = 0;
};

struct Adventure {
    struct Chest {
        int32_t stars = 0;
        int32_t type = 0;
    };
    // Added strength of all its mobs, in percent.
    int32_t difficulty = 0;
    std::vector<QuestLevel> levels;
    std::vector<Chest> chests;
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
    // The client's number for it, when it is one.
    std::optional<int32_t> chest;
};

struct Range {
    int32_t min = 0;
    int32_t max = 0;
};

struct ChestKind {
    // In percent, and the client's number for how good the card is.
    struct Ability {
        int32_t chance = 0;
        int32_t quality = 0;
    };
    int32_t type = 0;
    // Cards, of one hero or two.
    int32_t heroes = 0;
    Price price;
    Range gold;
    Range exp;
    std::vector<Ability> abilities{};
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
    // In place of each so many-th level comes a chest of this kind.
    int32_t chestPeriod = 0;
    int32_t chest = 0;
};

struct Survival {
    std::string level;
    Supply lives;
    // Of one continue, and how many a run has.
    Price continuePrice;
    int32_t continues = 0;
    struct Stage {
        // The object that holds the checkpoints, as the client reads it.
        std::string checkpoints;
        battle::SurvivalInfo info;
    };
    // The last one is the seasons'.
    std::vector<Stage> stages;
};

struct League {
    battle::LeagueType type{};
    // Who has the most goes up.
    int32_t minRating = 0;
    int32_t maxRating = 0;
    int32_t chest = 0;
    // Opponents who are offered in it at once.
    int32_t battles = 0;
    // For who reaches it for the first time.
    Money reward;
    std::vector<battle::Configs> squads;
};

// By places, from 1.
struct MedalRow {
    int32_t from = 0;
    int32_t to = 0;
    int32_t medals = 0;
};

// For a place: money or a chest.
struct Prize {
    Money money{};
    std::optional<int32_t> chest{};
    // The members that the client is told.
    std::string shown{};
};

struct Tournament {
    // The player's, from which on he can join.
    int32_t level = 0;
    // From the first place on.
    std::vector<Prize> prizes;
    std::vector<MedalRow> medals;
};

// Of an event's shop.
struct Ware {
    int32_t chest = 0;
    // What is certain to be in it; the rest is drawn.
    Money drop{};
    int32_t price = 0;
    int32_t count = 1;
};

struct EventShop {
    // For each star that is won in a duel.
    int32_t points = 0;
    std::vector<Ware> shop;
};

// It brings money, a chest, or a card with an ability.
struct PassStep {
    int32_t rating = 0;
    Money money{};
    std::optional<int32_t> chest{};
    // In percent.
    int32_t abilityPower = 0;
    // The members that the client is told.
    std::string shown{};
};

struct Duels {
    // The price of new opponents falls to nothing until they are due.
    Price resetPrice;
    int64_t resetSeconds = 0;
    // The rating that fills the crown chest.
    int32_t chestPrice = 0;
    // By stars, from none.
    std::vector<int32_t> rating;
    // Of each star that is new, and how much more from league to league.
    int32_t starGold = 0;
    int32_t leagueGold = 0;
    // What each so much rating brings once the whole pass is claimed.
    int32_t masterRating = 0;
    int32_t masterGems = 0;
    // Of the MASTER leagues, at a season's end.
    std::vector<MedalRow> medals;
    std::vector<PassStep> pass;
    // All there are, in their order.
    std::vector<League> leagues;
};

// A player whom the server brings along: others can find him, but he never comes.
struct Resident {
    std::string name;
    std::string avatar;
    std::string locale;
    int32_t level = 0;
    battle::Configs squad;
    int32_t rating = 0;
    int32_t survivalRecord = 0;
    // Which of the server's clans will be his, from 1; 0 for none.
    int32_t clan = 0;
};

struct AdBonus {
    std::string name;
    // How many there are each day.
    int32_t count = 0;
    // The object of what else the client shows.
    std::string more;
};

struct TalentKind {
    // The client's name for what it adds in battle.
    std::string id;
    // What each point adds, behind what the first one begins with.
    double delta = 0;
    double base = 0;
    // The player's level that opens it.
    int32_t lockLevel = 0;
    // How long its points last after the last one; 0 for ever.
    int64_t seconds = 0;
};

struct Talents {
    // The points that each quality takes.
    std::vector<int32_t> steps;
    // Of a point.
    int32_t power = 0;
    // The first point of a day is free. Then comes this price, which grows with each.
    Price price;
    int32_t priceStep = 0;
    std::vector<TalentKind> kinds;
};

struct CupKind {
    struct Condition {
        std::string name;
        int64_t required = 0;
    };
    std::string name;
    std::vector<Condition> conditions;
    std::optional<int32_t> chest;
    // Its avatar comes out of that.
    bool isAvatarInside = false;
};

// Something that the shop has ever sold. Its price and what it gives stay: somebody may pay for it later.
struct Product {
    std::string id;
    // By the language's code.
    std::map<std::string, std::string, std::less<>> titles{};
    // In euro cents; in Russia the same number is whole roubles. Or else in gems.
    int32_t cents = 0;
    int32_t gems = 0;
    // What is the player's at once; for how many days he is a VIP; and whether he sees no advertisements any
    // more.
    Money money{};
    int32_t vipDays = 0;
    bool isAdsFree = false;
    // What comes in a chest of its own, as the client shows it: an object.
    std::string content{};
    // Or chests of a kind.
    int32_t chests = 0;
    int32_t chestType = 0;
};

// When a player may buy again what he has had enough of: the next day, in the next winter event, or never.
enum class Restock { Day, Event, Never };
BOOST_DESCRIBE_ENUM(Restock, Day, Event, Never)

// A ware on a shelf of the shop.
struct WareOnSale {
    std::string id;
    // What brought the same before: who has bought that has had this.
    std::string former{};
    // Once this tower is open.
    int32_t fromTower = 0;
    // How often until then, 0 for any number.
    int32_t limit = 0;
    Restock restock = Restock::Day;
    // How long it is offered to each player; 0 for ever.
    int32_t minutes = 0;
    // The first time it gives twice its gems.
    bool isDouble = false;
    // What else the client shows: an object.
    std::string more{};
};

// So much of something for gems.
struct Exchange {
    int32_t amount = 0;
    int32_t gems = 0;
};

struct PiggyBank {
    int32_t required = 0;
    // For a won battle, and for an advertisement, of which there are so many in each period.
    int32_t gemsAWin = 0;
    int32_t gemsAnAd = 0;
    int32_t ads = 0;
    // Pays out the full bank.
    std::string ware;
    int32_t fromTower = 0;
    int32_t periodDays = 0;
};

struct Shop {
    std::vector<Exchange> gold, exp;
    // What each day's gift brings a VIP besides.
    int32_t vipGems = 0;
    std::vector<Product> wares;
    // By the client's names, in its order. The gems lie on the first one.
    std::vector<std::pair<std::string, std::vector<WareOnSale>>> shelves{};
    PiggyBank piggy;

    // Null when it was never sold.
    const Product* Find(std::string_view id) const;
};

struct ClanBoss {
    // An ability's power in percent, and the kind of chest that it comes in.
    struct Card {
        int32_t power = 0;
        int32_t chest = 0;
    };
    Supply tickets;
    int32_t fightSeconds = 0;
    int32_t cooldownSeconds = 0;
    // They take turns.
    std::vector<std::string> levels;
    // For each member at the first level, and what each further one has more, in percent.
    int32_t health = 0;
    int32_t growth = 0;
    // By the boss's level. The last one stays.
    std::vector<Card> cards;
    // For the places behind the cards. The last one stays.
    std::vector<Money> prizes;
};

// From the highest.
enum class ClanRank { LEADER, LEADER_VICE, GENERAL, OFFICER, VETERAN, SOLDIER, NOOB };
BOOST_DESCRIBE_ENUM(ClanRank, LEADER, LEADER_VICE, GENERAL, OFFICER, VETERAN, SOLDIER, NOOB)

struct Clans {
    // What the holders of a rank may do, and with whom.
    struct Rights {
        bool canInvite = false;
        bool canUpdateSettings = false;
        std::vector<ClanRank> canRankKick;
        std::vector<ClanRank> canRankUp;
        std::vector<ClanRank> canRankDown;
    };
    // One that the server brings along.
    struct Own {
        std::string name;
        std::string emblem;
        std::string title;
        int32_t level = 0;
    };
    Price price;
    // Experience to the next level.
    std::vector<int32_t> levels;
    // At the first level and at the last.
    Range places;
    // What a star takes, and how many each member brings in a day.
    int32_t starExp = 0;
    int32_t stars = 0;
    Money taskReward;
    // Of the tournament, by the clan's place.
    std::vector<Money> tournament;
    // By rank; the object is for the client.
    std::vector<Rights> rights;
    std::string rankRules;
    // What a member brings from one change of his rank to the next. 0 for a rank that is only given.
    std::vector<int32_t> rankStars;
    std::vector<Own> own;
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
    std::vector<HeroRow> heroes;
    std::vector<int32_t> heroExp;
    std::vector<Price> heroPrices;
    // Whose looks every hero can have, by the beginning of their names.
    std::vector<std::string> heroSkins;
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

    Campaign campaign;
    Adventure adventure;
    std::vector<TaskKind> tasks;
    std::vector<Gift> gifts;
    std::vector<ChestKind> chests;
    // The kinds that stars buy one after the other; the last again and again.
    std::vector<int32_t> starChests;
    // Those that the shop sells.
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
    // The shop's journal; empty for none.
    std::filesystem::path payments;
    std::vector<Resident> residents;
};

// From the hand-written tables, and what the build has made: levels and players. Throws with one line for a
// table that is wrong or names what doesn't exist, and for a level that can't be played. The character
// database has to be there already.
Tables ReadTables(const std::filesystem::path& folder, const std::filesystem::path& made);

// What is sold, for whoever takes the money.
Shop ReadShop(const std::filesystem::path& folder);

}  // namespace server
