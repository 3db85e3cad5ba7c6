#include <fmt/format.h>

#include <algorithm>
#include <list>

#include "server/Family.h"
#include "server/Player.h"

// A database of the server that had only thirty towers.

namespace server {
namespace {

using base::JsonValue;

constexpr int32_t formerTowers = 30;

Tables FormerRules() {
    Tables rules = ReadRules();
    rules.campaign.towers.resize(formerTowers);
    rules.campaign.challenges.resize(6);
    rules.campaign.bosses.resize(5);
    std::erase_if(rules.heroes, &HeroRow::isGrown);
    for (CupKind& cup : rules.cups)
        if (!cup.former.empty()) cup.conditions = std::exchange(cup.former, {});
    return rules;
}

struct UpdateTest : testing::Test {
    UpdateTest() {
        std::remove(file.c_str());
        // The steps that these families have added since.
        for (const auto& [name, steps] : {std::pair("cups", 2), std::pair("rankings", 1)}) {
            Family& family = former.emplace_back(**std::ranges::find(families, name, &Family::name));
            family.schema.resize(family.schema.size() - static_cast<size_t>(steps));
        }
        for (const Family*& family : families)
            for (const Family& older : former)
                if (older.name == family->name) family = &older;
    }
    ~UpdateTest() override { std::remove(file.c_str()); }

    // Wins all towers of the former server with two stars, or the last ten with fewer, and three cups.
    void Play(int32_t lastStars = 2) {
        GameServer game(file, FormerRules(), families);
        Player client(game);
        client.LogIn("one");
        game.Order("role 1001 1");
        for (int32_t tower = 1; tower <= formerTowers; tower++)
            client.Claim(std::to_string(tower), tower <= 20 ? 2 : lastStars);
        for (const char* hero : {"Knight", "Axeman", "Archer", "Healer"})
            game.Order(fmt::format("give 1001 hero {} 8", hero));
        game.Order("give 1001 cards Knight 70");
        for (const char* cup : {"CUP1", "CUP2", "CUP3"}) {
            client.Ask(R"({"cmd":"CompleteCupConditions"})");
            EXPECT_EQ(client.CodeOf(fmt::format(R"({{"cmd":"CompleteCup","name":"{}"}})", cup)), 0);
        }
    }

    const std::string file = testing::TempDir() + "zelvan-thirty-towers.db";
    std::list<Family> former;
    std::vector<const Family*> families{Families().begin(), Families().end()};
};

JsonValue Find(const JsonValue& list, std::string_view key, std::string_view name) {
    for (int32_t i = 0; i < list.Count(); i++)
        if (list[i][key].AsString() == name) return list[i];
    throw std::runtime_error(fmt::format("There is no {}", name));
}

std::string Conditions(const JsonValue& cup) {
    std::string text;
    GetArray(cup, "conditions", [&](JsonValue condition) {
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

}  // namespace
}  // namespace server
