/*
 * Runs a server on an in-memory database with shortened cup rules and plays through it as a
 * logged-in player. The requests are JSON commands, and the tests read the replies, the log-in
 * profile or the profile that another player sees. The sequence matters within a test, since the
 * stars, the claims and the opened chest all change the same account that the next step relies on.
 * The last test uses the unchanged rules instead.
 */
#include <fmt/format.h>

#include "server/Player.h"

namespace server {
namespace {

using base::JsonValue;

struct CupsTest : testing::Test {
    CupsTest() {
        client.LogIn("one");
        game.Order("role 1001 1");
    }

    // The first two cups are easy, and the second one's chest holds its avatar, but no new hero.
    static Tables MakeRules() {
        Tables rules = ReadRules();
        // Five stars are needed, so a test can stay below the limit with 3 and reach it with 2
        // more.
        rules.cups[0].conditions = {{"TOWERS", 2}, {"STARS", 5}, {"HEROES", 1}, {"HERO_LEVEL", 1}};
        rules.cups[1].conditions = {{"TOWERS", 2}, {"CHALLENGES", 0}};
        rules.cups[1].chest = 13;
        return rules;
    }
    JsonValue Complete(const char* cup) {
        return client.Ask(fmt::format(R"({{"cmd":"CompleteCup","name":"{}"}})", cup));
    }
    // The names of the completed cups, and of the active ones.
    std::string Shown() {
        // Logs in again to read the cups, so the result is what a returning player sees and not a
        // cached reply.
        std::string done, active;
        GetArray(
            client.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})")["profile"]["cups"],
            [&](JsonValue cup) {
                if (cup["done"].AsBool()) (done += cup["name"].AsString()) += ' ';
                if (cup["active"].AsBool()) (active += cup["name"].AsString()) += ' ';
            });
        return done + "| " + active;
    }

    // The client refers to the game, so the game has to be declared first and is destroyed last.
    GameServer game{":memory:", MakeRules()};
    Player client{game};
};

TEST_F(CupsTest, AreEarnedOneAfterTheOther) {
    EXPECT_EQ(Shown(), "| CUP1 ARENA MARATHON ");
    client.Claim("1", 3);
    EXPECT_TRUE(Complete("CUP1").Find("error")) << "there are too few stars";
    const JsonValue won = client.Claim("2", 2)["profile"]["cups"][0];
    // The 3 stars of the first claim and the 2 of the second make 5, exactly what the condition
    // asks for.
    EXPECT_EQ(won["conditions"][1]["progress"].AsInt(), 5);
    EXPECT_TRUE(Complete("CUP2").Find("error")) << "the first cup has to be claimed before";
    EXPECT_TRUE(Complete("CUP").Find("error"));
    EXPECT_EQ(Complete("CUP1")["profile"]["avatar"].AsString(), "CUP1");
    EXPECT_TRUE(Complete("CUP1").Find("error")) << "the cup was already claimed";
    EXPECT_EQ(Shown(), "CUP1 | CUP2 ARENA MARATHON ");

    // Read before the chest is opened, to be compared with the gold afterwards.
    const int64_t gold = client.Gold();
    const JsonValue reply = Complete("CUP2");
    EXPECT_EQ(reply["chest"]["avatar"].AsString(), "CUP2");
    EXPECT_GT(reply["chest"]["gold"].AsInt(), 0);
    EXPECT_FALSE(reply["profile"].Find("gold") || reply["profile"].Find("heroes"))
        << "the client applies this profile only after the chest has changed these values";
    const std::string id(reply["chest"]["id"].AsString());
    const JsonValue opened = client.Ask(R"({"cmd":"CompleteChest","id":")" + id + "\"}");
    EXPECT_EQ(opened["profile"]["avatar"].AsString(), "CUP2");
    EXPECT_GT(client.Gold(), gold);

    Player other(game);
    other.LogIn("two");
    const JsonValue info = other.Ask(R"({"cmd":"GetFullProfile","id":"1001"})")["info"];
    ASSERT_EQ(info["cups"].Count(), 2);
    EXPECT_EQ(info["cups"][1]["name"].AsString(), "CUP2");
    EXPECT_EQ(info["cups"][1]["count"].AsInt(), 1);
}

TEST_F(CupsTest, AreCompleteWhenAnAdministratorSaysSo) {
    // This works because the fixture has given the player role 1.
    EXPECT_EQ(client.CodeOf(R"({"cmd":"CompleteCupConditions"})"), 0);
    const JsonValue reply = Complete("CUP1");
    EXPECT_FALSE(reply.Find("error")) << client.reply;
}

// The log-in fails if a cup has a condition that nothing counts.
TEST(CupTables, AskForWhatIsCounted) {
    GameServer game{":memory:", ReadRules()};
    Player client{game};
    client.LogIn("one");
    const base::JsonDocument account(client.reply);
    EXPECT_EQ(account.Root()["profile"]["cups"].Count(), 8);
}

}  // namespace
}  // namespace server
