/*
 * Checks how heroes grow, join and receive cards, mostly by sending a client's JSON commands to a
 * server in the same process. Orders such as "give" prepare the account, a command changes it, and
 * the reply or a fresh log-in shows the result. The tests expect code 0 for an accepted command
 * and 3 for one that a rule refuses. ShareCards is also called directly, without a server. The
 * last test uses a database file instead of the fixture, because its account must outlive the
 * first server.
 */
#include <fmt/format.h>

#include "server/Player.h"
#include "server/commands/Chests.h"

namespace server {
namespace {

using base::JsonValue;

struct HeroesTest : testing::Test {
    HeroesTest() {
        client.LogIn("one");
        game.Order("role 1001 1");
    }

    // Static, because it runs while `game` is being initialized. 150 gold pays for one upgrade at
    // 100 and leaves 50, which is too little for another.
    static Tables MakeRules() {
        Tables rules = ReadRules();
        rules.start.gold = 150;
        rules.heroPrices[1].value = 100;
        return rules;
    }
    int32_t CodeOf(const char* command, const char* hero) {
        return client.CodeOf(fmt::format(R"({{"cmd":"{}","id":"{}"}})", command, hero));
    }
    // The hero's level and cards.
    std::string Shown(const char* id) {
        // Stays empty if the reply to the log-in doesn't list the hero.
        std::string shown;
        GetArray(
            client.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})")["profile"]["heroes"],
            [&](JsonValue hero) {
                if (hero["id"].AsString() == id)
                    shown = fmt::format("{} {}", hero["level"].AsInt(), hero["exp"].AsInt());
            });
        return shown;
    }

    // Declared before the client, which is built from it. The constructor's body runs after both,
    // so it can log in.
    GameServer game{":memory:", MakeRules()};
    Player client{game};
};

TEST_F(HeroesTest, GrowForCardsAndGold) {
    game.Order("give 1001 cards Knight 4");
    EXPECT_EQ(CodeOf("UpgradeHero", "Knight"), 3) << "a card is missing";
    // The 4 cards from before are still there, so the Knight has 14, and an upgrade for 5 leaves
    // 9.
    game.Order("give 1001 cards Knight 10");
    const JsonValue reply = client.Ask(R"({"cmd":"UpgradeHero","id":"Knight"})");
    EXPECT_EQ(reply["profile"]["tasks"][4]["progress"].AsInt(), 1);
    EXPECT_EQ(reply["level"].AsInt(), 1);
    EXPECT_EQ(reply["exp"].AsInt(), 9);
    const JsonValue profile = reply["profile"];
    EXPECT_EQ(profile["gold"].AsInt(), 50);
    EXPECT_EQ(profile["power"].AsInt(), reply["power"].AsInt());
    EXPECT_LT(reply["power"].AsInt(), reply["nextPower"].AsInt());
    EXPECT_EQ(CodeOf("UpgradeHero", "Knight"), 3) << "the gold is missing";
    EXPECT_EQ(Shown("Knight"), "1 9");
    EXPECT_EQ(client.Gold(), 50);

    EXPECT_EQ(CodeOf("UpgradeHero", "Archer"), 3) << "the hero hasn't joined yet";
    // Cards and gold are plentiful now, so that the level alone can cause the refusal.
    game.Order("give 1001 hero Knight 24");
    game.Order("give 1001 cards Knight 100000");
    game.Order("give 1001 gold 1000000");
    EXPECT_EQ(CodeOf("UpgradeHero", "Knight"), 3) << "there is no higher level";
}

TEST_F(HeroesTest, WaitOnTheirTowers) {
    const auto win = [&](int32_t first, int32_t last) {
        for (int32_t tower = first; tower <= last; tower++) client.Claim(std::to_string(tower), 3);
    };
    win(1, 5);
    EXPECT_EQ(CodeOf("UnlockHero", "Archer"), 3);
    EXPECT_EQ(CodeOf("UnlockHero", "Axeman"), 3) << "this hero comes in a chest";
    win(6, 6);
    const std::string begin = R"({"cmd":"BeginQuest","questID":"7","heroes":[{"id":"Archer","x":0,"y":0}]})";
    // One preparation serves both attempts at tower 7: the battle is refused while the Archer's
    // level is -1, and begins once he is unlocked at level 0.
    client.Ask(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"7"})");
    EXPECT_EQ(client.CodeOf(begin), 3);
    EXPECT_EQ(Shown("Archer"), "-1 0");
    EXPECT_EQ(CodeOf("UnlockHero", "Archer"), 0);
    EXPECT_EQ(Shown("Archer"), "0 0");
    EXPECT_EQ(client.CodeOf(begin), 0);
    EXPECT_EQ(CodeOf("UnlockHero", "Archer"), 0) << "the first reply may have been lost";

    win(7, 15);
    EXPECT_EQ(CodeOf("UnlockHero", "BrakkaAxeman"), 3);
    win(16, 16);
    EXPECT_EQ(CodeOf("UnlockHero", "BrakkaAxeman"), 0);
    EXPECT_EQ(Shown("BrakkaAxeman"), "0 13");

    // The one hero who is stronger than the others doesn't raise the newcomer.
    for (const char* hero : {"Knight", "Axeman", "Fire_Mage", "Archer", "Healer", "Rogue", "Frost_Mage"})
        game.Order(fmt::format("give 1001 hero {} 9", hero));
    // An average of these seven would be above 10, since (20 + 6 * 9) / 7 is 10.6, but the
    // newcomer must join at level 9.
    game.Order("give 1001 hero Knight 20");
    win(17, 31);
    const char* const next = R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"32"})";
    EXPECT_EQ(client.CodeOf(next), 3) << "a newcomer who waits longer would be stronger";
    EXPECT_EQ(CodeOf("UnlockHero", "ElfFire_Mage"), 0);
    EXPECT_EQ(Shown("ElfFire_Mage"), "9 120");
    EXPECT_EQ(client.CodeOf(next), 0);
}

TEST_F(HeroesTest, ShareAChestsCards) {
    const std::vector<OwnedHero> fighters = {
        {"Knight", 2, 0}, {"Axeman", 1, 7}, {"Rogue", 1, 3}, {"Archer", 0, 0}, {"Healer", 3, 0}};
    const auto share = [&](int32_t count, const std::vector<std::string>& squad) {
        std::string text;
        for (const ChestContent::Cards& cards : ShareCards(count, fighters, squad))
            text += fmt::format("{} {}, ", cards.hero, cards.count);
        return text;
    };
    // Healer, the strongest of these four, gets nothing. 40 cards make 13 for each of the other
    // three, and the odd one goes to Rogue, the weakest. Archer isn't in the squad.
    EXPECT_EQ(share(40, {"Knight", "Axeman", "Rogue", "Healer"}), "Rogue 14, Axeman 13, Knight 13, ");
    EXPECT_EQ(share(4, {"Knight", "Healer"}), "Knight 4, ");
    EXPECT_EQ(share(36, {}), "Archer 12, Rogue 12, Axeman 12, ");
    EXPECT_EQ(share(0, {}), "");
    EXPECT_TRUE(ShareCards(5, {}, {}).empty());
    EXPECT_EQ(ShareCards(4, {{"Knight", 9, 10}, {"Axeman", 9, 90}}, {})[0].hero, "Axeman") << "soon grows";
}

TEST_F(HeroesTest, GetCardsWhenOthersOnlyLackGold) {
    // The Axeman has cards to spare and waits for gold, so the chest's cards must go to the Knight
    // of the same level first.
    for (const char* order : {"hero Knight 9", "hero Axeman 9", "cards Axeman 500", "gems 20"})
        game.Order(fmt::format("give 1001 {}", order));
    const JsonValue chest = client.Ask(R"({"cmd":"BuyChest","type":8})")["chest"];
    EXPECT_EQ(chest["heroes"][0]["type"].AsString(), "Knight") << client.reply;
}

TEST(RemovedHeroTest, GetsNoMoreCards) {
    const std::string file = testing::TempDir() + "zelvan-removed-hero.db";
    // A failed ASSERT leaves the test before its last line removes the file, so an earlier run may
    // have left one behind.
    std::remove(file.c_str());
    Tables rules = ReadRulesForVeterans();
    {
        GameServer before(file, rules);
        Player(before).LogIn("one");
    }
    std::erase_if(rules.heroes, [](const HeroRow& hero) { return hero.type != battle::HeroEnum::Knight; });
    {
        GameServer game(file, rules);
        Player client(game);
        client.LogIn("one");
        game.Order("give 1001 gems 1000");
        const JsonValue chest = client.Ask(R"({"cmd":"BuyChest","type":8})")["chest"];
        for (const char* const cards : {"heroes", "heroAbilityPowers"}) {
            ASSERT_EQ(chest[cards].Count(), 1) << cards;
            EXPECT_EQ(chest[cards][0]["type"].AsString(), "Knight") << cards;
        }
    }
    std::remove(file.c_str());
}

}  // namespace
}  // namespace server
