/*
 * Checks what happens to a player as the game grows. One fixture writes a database file with the
 * rules and schema steps of an earlier server and then lets the present server open it, which has
 * to keep what was won and open what is new. Its tests must call Play before they open the file
 * themselves. The other fixture plays on an in-memory server with a small campaign and a clock
 * that the tests move, and shows that rewards, opponents, mobs, clan bosses and balloons follow
 * the player's progress.
 */
#include <fmt/format.h>

#include <algorithm>
#include <list>

#include "base/serialization/Compressor.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/QuestInfo.h"
#include "server/Family.h"
#include "server/Fights.h"
#include "server/Player.h"

// A database of the server that had only thirty towers.

namespace server {
namespace {

using base::JsonValue;

constexpr int32_t formerTowers = 30;

// Cuts the present tables down instead of reading old ones. Towers, challenges and bosses lose
// their last entries, so what the former server had must stay at the beginning of these lists.
Tables FormerRules() {
    Tables rules = ReadRules();
    rules.campaign.towers.resize(formerTowers);
    rules.campaign.challenges.resize(6);
    rules.campaign.bosses.resize(5);
    std::erase_if(rules.heroes, &HeroRow::isGrown);
    // Cups without former conditions keep the present ones.
    for (CupKind& cup : rules.cups)
        if (!cup.former.empty()) cup.conditions = std::exchange(cup.former, {});
    return rules;
}

struct UpdateTest : testing::Test {
    UpdateTest() {
        // A file left by an interrupted run would otherwise be opened with its old progress.
        std::remove(file.c_str());
        // The steps that these families have added since.
        for (const auto& [name, steps] : {std::pair("cups", 2), std::pair("rankings", 1)}) {
            // This is a copy, so that the shared family keeps its full schema. The name has to
            // exist, since the result of the search is used directly.
            Family& family = former.emplace_back(**std::ranges::find(families, name, &Family::name));
            // Without its last steps, the copy creates the database as it was before them. The
            // present server then has to make up for these steps when it opens the file.
            family.schema.resize(family.schema.size() - static_cast<size_t>(steps));
        }
        // A reference to the pointer, so that the vector itself gets the older copy. Families
        // without one stay as they are.
        for (const Family*& family : families)
            for (const Family& older : former)
                if (older.name == family->name) family = &older;
    }
    ~UpdateTest() override { std::remove(file.c_str()); }

    // Wins all towers of the former server with two stars, or the last ten with fewer, and three cups.
    void Play(int32_t lastStars = 2) {
        // This server lives until the end of the method, so it is gone before a test opens the
        // file again. It alone gets the shortened families; the tests construct theirs without
        // them.
        GameServer game(file, FormerRules(), families);
        Player client(game);
        client.LogIn("one");
        game.Order("role 1001 1");
        // Twenty towers bring 40 stars. The last ten bring 20, or 10 if lastStars is 1.
        for (int32_t tower = 1; tower <= formerTowers; tower++)
            client.Claim(std::to_string(tower), tower <= 20 ? 2 : lastStars);
        for (const char* hero : {"Knight", "Axeman", "Archer", "Healer"})
            game.Order(fmt::format("give 1001 hero {} 8", hero));
        game.Order("give 1001 cards Knight 70");
        // The cups are won in their order, which leaves CUP4 as the one that the player is
        // earning.
        for (const char* cup : {"CUP1", "CUP2", "CUP3"}) {
            client.Ask(R"({"cmd":"CompleteCupConditions"})");
            EXPECT_EQ(client.CodeOf(fmt::format(R"({{"cmd":"CompleteCup","name":"{}"}})", cup)), 0);
        }
    }

    const std::string file = testing::TempDir() + "zelvan-thirty-towers.db";
    // A list, because the vector below points to its elements, and a list doesn't move them when
    // it grows.
    std::list<Family> former;
    std::vector<const Family*> families{Families().begin(), Families().end()};
};

JsonValue Find(const JsonValue& list, std::string_view key, std::string_view name) {
    for (int32_t i = 0; i < list.Count(); i++)
        if (list[i][key].AsString() == name) return list[i];
    // A missing entry ends the test with its name instead of giving a value to compare.
    throw std::runtime_error(fmt::format("There is no {}", name));
}

std::string Conditions(const JsonValue& cup) {
    std::string text;
    GetArray(cup, "conditions", [&](JsonValue condition) {
        // The last condition is followed by a comma and a space as well, which the expected texts
        // contain.
        text += fmt::format("{} {}, ", condition["name"].AsString(), condition["required"].AsInt());
    });
    return text;
}

TEST_F(UpdateTest, OpensTheNextTowerAndTakesNothing) {
    Play();
    GameServer game(file, ReadRules());
    Player client(game);
    const auto readProfile = [&] {
        return client.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})")["profile"];
    };
    const JsonValue profile = readProfile();
    const JsonValue towers = profile["quests"];
    // The thirty towers that were won and the next one are told, but none after it.
    ASSERT_EQ(towers.Count(), formerTowers + 1);
    for (int32_t i = 0; i < formerTowers; i++) EXPECT_EQ(towers[i]["completionStatus"].AsInt(), 2);
    EXPECT_EQ(towers[formerTowers]["state"].AsString(), "OPEN");

    const JsonValue knight = Find(profile["heroes"], "id", "Knight");
    EXPECT_EQ(knight["level"].AsInt(), 8);
    EXPECT_EQ(knight["exp"].AsInt(), 70);
    const JsonValue newcomer = Find(profile["heroes"], "id", "ElfFire_Mage");
    EXPECT_EQ(newcomer["level"].AsInt(), 8) << "the level with which this hero will join";
    EXPECT_EQ(newcomer["locked"]["quest"].AsString(), "32");

    // The cup that the player was earning keeps its conditions. Later ones are harder now.
    for (const char* cup : {"CUP1", "CUP2", "CUP3"})
        EXPECT_TRUE(Find(profile["cups"], "name", cup)["done"].AsBool()) << cup;
    const JsonValue next = Find(profile["cups"], "name", "CUP4");
    EXPECT_TRUE(next["active"].AsBool());
    EXPECT_EQ(Conditions(next), "TALENTS 25, CHALLENGES 5, ");
    EXPECT_EQ(Conditions(Find(profile["cups"], "name", "CUP5")), "STARS 220, HEROES 25, ");

    EXPECT_EQ(client.CodeOf(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"31"})"), 0);
}

TEST_F(UpdateTest, AsksForTheStarsOfTheNextGate) {
    // Twenty towers with two stars and ten with one make 50. Three stars at tower 21, which had
    // one, add two, and the same at tower 22 leads to the 54 that the gate asks for.
    Play(1);
    GameServer game(file, ReadRules());
    Player client(game);
    client.LogIn("one");
    const std::string ask = R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"31"})";
    EXPECT_EQ(client.CodeOf(ask), 3);
    client.Claim("21", 3);
    EXPECT_EQ(client.CodeOf(ask), 3) << "52 of 54 stars";
    client.Claim("22", 3);
    EXPECT_EQ(client.CodeOf(ask), 0);
}

struct GrowthTest : testing::Test {
    GrowthTest() {
        game.clock = [this] { return now; };
        client.LogIn("one");
        game.Order("role 1001 1");
    }
    // Thirty-five copies of the first tower, whose coins double after the thirtieth.
    static Tables MakeRules() {
        Tables rules = ReadRules();
        Campaign& campaign = rules.campaign;
        // Copied before the campaign is cut to one tower, because tower 31 is gone afterwards.
        const std::string strongLevel = campaign.towers[30].quest.level;
        campaign.towers.resize(1);
        campaign.towers.resize(35, campaign.towers[0]);
        // Indexes begin at 0 and towers at 1, so towers 1 to 30 bring 50 coins and towers 31 to 35
        // bring 100. The gold of gifts and tasks follows this doubling.
        for (size_t i = 0; i < campaign.towers.size(); i++) campaign.towers[i].coins = i < 30 ? 50 : 100;
        rules.growthTower = 30;
        rules.gifts = {{.type = GiftType::GOLD, .value = 50},
                       {.type = GiftType::GEMS, .value = 3, .late = {{GiftType::GEMS_BIG, 10}}}};
        rules.tasks = {{.name = "STARS", .required = 1, .reward = {.gold = 50, .gems = 2}},
                       {.name = "BUY_GEMS_1", .required = 100, .reward = {.stars = 4}, .fromTower = 31}};
        rules.adventure.levels[0].gold = 60;
        // Index 12 is tower 13, which shares its level with the second entry of the adventure.
        // Index 16 is tower 17, where the tests look at the mobs.
        campaign.towers[12].quest.level = rules.adventure.levels[1].level;
        campaign.towers[16].quest.level = strongLevel;
        return rules;
    }
    void Win(int32_t first, int32_t last) {
        for (int32_t tower = first; tower <= last; tower++) client.Claim(std::to_string(tower), 1);
    }
    JsonValue Profile() {
        return client.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})")["profile"];
    }
    // Gifts and tasks.
    std::string Shown() {
        const JsonValue profile = Profile();
        std::string text;
        GetArray(profile["dailyRewards"], "baseList", [&](JsonValue gift) {
            text += fmt::format("{} {}, ", gift["type"].AsString(), gift["value"].AsInt());
        });
        GetArray(profile, "tasks", [&](JsonValue task) {
            text += fmt::format("{} ", task["id"].AsString());
            // A reward without gold adds nothing here, which is why BUY_GEMS_1 stands without a
            // number in the expected texts.
            GetIntValue(task["reward"], "gold", [&](int32_t gold) { text += fmt::format("{} ", gold); });
        });
        return text;
    }
    // Returns the battle of the adventure's first level.
    std::string Adventure() {
        const JsonValue info =
            client.Ask(R"({"cmd":"GetGameInfo","gameType":"adventure","questID":"a1"})")["questInfo"];
        return std::string(info.AsString());
    }
    int64_t GoldFor(const std::string& command) {
        const int64_t before = client.Gold();
        EXPECT_EQ(client.CodeOf(command), 0) << client.reply;
        return client.Gold() - before;
    }

    int64_t now = 20'000 * Call::millisecondsADay;
    GameServer game{":memory:", MakeRules()};
    Player client{game};
};

TEST_F(GrowthTest, KeepsTheWorthOfDailyRewards) {
    Win(1, 29);
    const std::string before = "GOLD 50, GEMS 3, STARS 50 ";
    EXPECT_EQ(Shown(), before);
    // With tower 30 won, the gift of gems gets its late form and the task from tower 31 appears,
    // but the gold stays at 50. It doubles when tower 31, the first with 100 coins, is won.
    Win(30, 30);
    EXPECT_EQ(Shown(), "GOLD 50, GEMS_BIG 10, STARS 50 BUY_GEMS_1 ");
    const std::string lateLevel = MakeRules().campaign.towers[12].quest.level;
    EXPECT_NE(Adventure(), lateLevel);
    const JsonValue told = client.Claim("31", 1)["profile"];
    for (const char* member : {"dailyRewards", "tasks", "adventure"})
        EXPECT_TRUE(told.Find(member)) << member;
    EXPECT_EQ(Shown(), "GOLD 100, GEMS_BIG 10, STARS 100 BUY_GEMS_1 ");
    EXPECT_EQ(Adventure(), lateLevel) << "the adventure leads to the last towers";

    EXPECT_EQ(GoldFor(R"({"cmd":"DailyRewardGet","index":0})"), 100);
    EXPECT_EQ(GoldFor(R"({"cmd":"CompleteTask","taskID":"STARS"})"), 100);
    EXPECT_EQ(client.Claim("a1", 3)["reward"]["gold"].AsInt(), 75);
}

TEST_F(GrowthTest, FindsOpponentsByTheLastDuels) {
    for (const char* present : {"gems 1000", "level 6"}) game.Order(fmt::format("give 1001 {}", present));
    // Ends all duels with this result, and returns the highest rating of the next opponents.
    const auto fight = [&](int32_t stars) {
        std::vector<std::string> duels;
        GetArray(Profile()["duels"], "enemies",
                 [&](JsonValue enemy) { duels.emplace_back(enemy["id"].AsString()); });
        for (const std::string& duel : duels) {
            client.Ask(R"({"cmd":"GetGameInfo","gameType":"arena"})");
            client.Ask(R"({"cmd":"DuelBegin","heroes":[{"id":"Knight","x":0,"y":0}],"id":")" + duel + "\"}");
            client.Ask(
                fmt::format(R"({{"cmd":"DuelComplete","id":"{}","debug":true,"stars":{}}})", duel, stars));
        }
        int32_t highest = 0;
        GetArray(client.Ask(R"({"cmd":"DuelsReset"})")["profile"]["duels"], "enemies",
                 [&](JsonValue enemy) { highest = std::max(highest, enemy["rating"].AsInt()); });
        return highest;
    };
    const auto& leagues = ReadRules().duels.leagues;
    const int32_t strong = leagues[static_cast<size_t>(battle::LeagueType::BLUE_I)].minRating;
    // Ten rounds are won altogether, the last one within the check. After that, a single lost
    // round has to bring weaker opponents.
    for (int i = 0; i < 9; i++) fight(3);
    EXPECT_GT(fight(3), strong);
    EXPECT_LT(fight(0), strong);
}

TEST_F(GrowthTest, KeepsStrongPlayersWithALowRatingAwayFromBeginners) {
    const auto grow = [&](int player, int level) {
        for (const char* hero : {"Knight", "Axeman", "Archer", "Healer"})
            game.Order(fmt::format("give {} hero {} {}", player, hero, level));
    };
    for (const char* order : {"level 6", "rating 600"}) game.Order(fmt::format("give 1001 {}", order));
    grow(1001, 15);
    // Others can meet everybody who has begun a duel.
    client.Ask(R"({"cmd":"GetGameInfo","gameType":"arena"})");
    const std::string duel(Profile()["duels"]["enemies"][0]["id"].AsString());
    // Player 1001 has to be among those who can be met, or the check at the end would pass without
    // showing anything.
    ASSERT_EQ(
        client.CodeOf(R"({"cmd":"DuelBegin","heroes":[{"id":"Knight","x":0,"y":0}],"id":")" + duel + "\"}"),
        0);
    Player beginner(game);
    beginner.LogIn("two");
    for (const char* order : {"level 6", "gems 1000"}) game.Order(fmt::format("give 1002 {}", order));
    grow(1002, 7);
    const JsonValue duels = beginner.Ask(R"({"cmd":"DuelsReset"})")["profile"]["duels"];
    GetArray(duels, "enemies", [](JsonValue enemy) { EXPECT_NE(enemy["profile"]["id"].AsString(), "1001"); });
}

TEST_F(GrowthTest, LowersTheMobsForThoseWhoLoseOnSeveralDays) {
    // Returns the level and the health of a mob.
    const auto mob = [&] {
        const JsonValue info =
            client.Ask(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"17"})")["questInfo"];
        const auto level =
            battle::QuestInfo::Deserialize(base::Compressor::DecompressToString(info.AsString()));
        return std::pair(level->entities[0]->level, level->entities[0]->GetHealthAmountFP().AsInt());
    };
    Win(1, 16);
    const auto [level, health] = mob();
    // The days since the last battle, and the levels by which the mobs are lowered.
    for (const auto& [days, lower] : {std::pair{0, 0}, {0, 0}, {1, 1}, {0, 1}, {2, 2}}) {
        // Each round ends with defeats, and the next shows their effect. The second is on the same
        // day, so nothing is lowered yet. A day later the mobs are one level lower, and more
        // defeats on that day don't add to it. The last round comes two days later but lowers them
        // by just one more level, because days with defeats count and not the days that pass.
        now += days * Call::millisecondsADay;
        const auto lowered = mob();
        EXPECT_EQ(lowered.first, level - lower);
        // A level takes a tenth of the health: 1000 becomes 900 and then 800. The tolerance of 1
        // is for rounding.
        EXPECT_NEAR(lowered.second, health * (10 - lower) / 10, 1);
        // Defeats at a tower that is won already don't count.
        for (const char* tower : {"17", "16"}) client.Claim(tower, 0);
        EXPECT_EQ(mob(), lowered) << "the battle is repeated";
    }
    // A victory doesn't bring the strong mobs back on the same day. A day later they have their
    // full level.
    client.Claim("17", 1);
    EXPECT_EQ(mob().first, level - 2) << "the battle is repeated for more stars";
    now += Call::millisecondsADay;
    EXPECT_EQ(mob().first, level);
}

TEST_F(GrowthTest, JudgesABattleThatBeginsAfterMidnightByTheMobsThatItHas) {
    Win(1, 16);
    game.Order("give 1001 hero Knight 2");
    client.Claim("17", 0);
    // The battle is fetched on the day of the defeat, when the mobs still have their full level.
    // By the time it begins on the server, a day has passed, and a new request would bring lower
    // mobs.
    const JsonValue info = client.Ask(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"17"})");
    const auto record = std::make_shared<battle::ReplayInfo>();
    record->questInfo =
        battle::QuestInfo::Deserialize(base::Compressor::DecompressToString(info["questInfo"].AsString()));
    // The seeds are those that the server sent, so that both sides have the same battle.
    record->seed = info["seed"].AsInt();
    record->gameSeed = info["gameSeed"].AsInt();
    record->heroesConfigs = MakeSquad({{"Knight", {0, 3}}});
    battle::BattlePlay play(record, {});
    play.Begin();
    while (play.Step()) {
    }
    now += Call::millisecondsADay;
    const std::string begin = R"({"cmd":"BeginQuest","questID":"17",)" + WriteSquad(record->heroesConfigs);
    const std::string id(client.Ask(begin + "}")["gameID"].AsString());
    // Doubled braces give single ones in the text, and the report is filled in as members without
    // braces of its own.
    client.Ask(fmt::format(R"({{"cmd":"CompleteQuest","questID":"17","gameID":"{}",{}}})", id,
                           Report(play).Members()));
    const auto judged = battle::ReplayInfo::CreateFromJson(
        client.Ask(R"({"cmd":"GetSavedReplay","replayID":")" + id + "\"}")["replay"]);
    // If the server had made the battle anew at its beginning, this mob would be one level lower.
    EXPECT_EQ(judged->questInfo->entities[0]->level, record->questInfo->entities[0]->level);
}

TEST_F(GrowthTest, BringsAClanAStrongerBoss) {
    game.Order("give 1001 level 10");
    game.Order("give 1001 gold 1000");
    const auto health = [&] {
        return client
            .Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})")["profile"]["clanBossEvent"]
                                                                                  ["targetDamage"]
            .AsInt();
    };
    // The outer braces become one pair around foundClan, which has the members of the request
    // without them.
    ASSERT_EQ(client.CodeOf(fmt::format("{{{}}}", foundClan)), 0) << client.reply;
    const int32_t least = ReadRules().clanBoss.health;
    EXPECT_EQ(health(), least);
    for (const char* hero : {"Knight", "Axeman", "Archer", "Healer"})
        game.Order(fmt::format("give 1001 hero {} 20", hero));
    client.Claim("1", 3);
    EXPECT_GT(health(), 2 * least);
}

TEST_F(GrowthTest, LeadsBalloonsToThePlayersBiome) {
    const auto level = [&] {
        return client.Ask(R"({"cmd":"GetGameInfo","gameType":"bonus","questID":"bonus1"})")["questInfo"]
            .AsString();
    };
    const auto& levels = ReadRules().bonuses.levels;
    Win(1, 19);
    // Nineteen towers still lead to the first level of the bonuses, and the twentieth leads to the
    // second. The reply to that victory already brings the new bonuses.
    EXPECT_EQ(level(), levels[0].level);
    EXPECT_TRUE(client.Claim("20", 1)["profile"].Find("bonuses"));
    EXPECT_EQ(level(), levels[1].level);
}

}  // namespace
}  // namespace server
