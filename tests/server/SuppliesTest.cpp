/*
 * Plays as a client of an in-memory server and checks how supplies are spent, come back with time,
 * are bought, and are given away within daily limits. The fixture gives the server a clock that
 * reads a member, so a test lets time pass by adding milliseconds to it. Requests go through the
 * client as JSON text, while orders go directly to the server. Code 0 means that a request was
 * accepted, and 3 that it was refused.
 */
#include "server/commands/Supplies.h"

#include "server/Player.h"

namespace server {
namespace {

// Supplies are used up and return with time, such as survival lives and keys.
struct SuppliesTest : testing::Test {
    SuppliesTest() {
        // The clock is set before the login, so that the player's first entries already have the
        // time of the test.
        game.clock = [this] { return now; };
        client.LogIn("one");
        game.Order("role 1001 1");
        game.Order("give 1001 level 5");
        client.Ask(std::string("{") + foundClan + "}");
    }
    int64_t Has(const char* member, const char* count) {
        // Logging in again brings a profile as of the present time.
        client.LogIn("one");
        const base::JsonDocument document(client.reply);
        return document.Root()["profile"][member][count].AsLong();
    }

    // Declared before the server, so that it is set before the clock can be read and outlives the
    // server.
    int64_t now = 20'000 * Call::millisecondsADay;
    GameServer game{":memory:", ReadRules()};
    Player client{game};
};

TEST_F(SuppliesTest, ComeBackOneAfterTheOther) {
    // Begins with a comma and closes the object, because it is put behind the open text of a
    // request.
    const std::string squad = R"(,"heroes":[{"id":"Knight","x":0,"y":0}]})";
    const struct {
        Good good;
        const char* member;
        std::string info, begin, complete;
    } cases[] = {
        {Good::survivalLives, "survival",
         R"({"cmd":"GetGameInfo","gameType":"survival","questID":"survival"})",
         R"({"cmd":"SurvivalBegin","id":"survival")" + squad,
         R"({"cmd":"SurvivalProcess","complete":true,"debug":true,"gameID":")"},
        {Good::bossTickets, "clanBossEvent", R"({"cmd":"GetGameInfo","gameType":"clanBoss"})",
         R"({"cmd":"ClanBossBegin")" + squad, R"({"cmd":"ClanBossComplete","debug":true,"gameID":")"},
    };
    game.Order("give 1001 level 6");
    for (const auto& [good, member, info, begin, complete] : cases) {
        const Supply supply = SupplyOf(ReadRules(), good);
        const int64_t period = supply.returnSeconds * 1000;
        for (int32_t used = 0; used < supply.most; used++) {
            client.Ask(info);
            const std::string id(client.Ask(begin)["gameID"].AsString());
            ASSERT_EQ(client.CodeOf(complete + id + "\"}"), 0) << client.reply;
            now += 1000;
        }
        // While the others are used, the time until the first one returns goes on.
        now -= supply.most * 1000;
        // With a period of 60,000 ms, nothing is back at 59,999 and one supply at 60,000. The
        // second follows at 120,000, although it was used a second later than the first.
        for (int32_t back = 0; back < supply.most; back++) {
            now += period - 1;
            EXPECT_EQ(Has(member, "tickets"), back) << member;
            now++;
            EXPECT_EQ(Has(member, "tickets"), back + 1) << member;
        }
        // Waiting longer doesn't bring more than the most.
        now += 10 * period;
        EXPECT_EQ(Has(member, "tickets"), supply.most) << member;
    }
}

TEST_F(SuppliesTest, BoughtKeysAreHad) {
    const int64_t keys = Has("chestKeys", "keys");
    EXPECT_EQ(client.Ask(R"({"cmd":"BuyChestKeys","count":2})")["profile"]["chestKeys"]["keys"].AsLong(),
              keys + 2);
    // Bought keys aren't lost with time.
    now += 10 * Call::millisecondsADay;
    EXPECT_EQ(Has("chestKeys", "keys"), keys + 2);
}

TEST_F(SuppliesTest, TheShopSellsItsChestsAlone) {
    game.Order("give 1001 gems 50");
    const int64_t gems = client.Ask(R"({"cmd":"BuyChestKeys","count":1})")["profile"]["gems"].AsLong();
    // An arena's chest has no price.
    for (const char* type : {"0", "4", "99", "-1", "\"2\"", "14"})
        EXPECT_EQ(client.CodeOf(std::string(R"({"cmd":"BuyChest","type":)") + type + "}"), 3) << type;
    // The refused requests cost nothing: the gems are compared with those left after the key, so
    // 30 is the price of this chest alone.
    const base::JsonValue bought = client.Ask(R"({"cmd":"BuyChest","type":2})");
    EXPECT_EQ(bought["profile"]["gems"].AsLong(), gems - 30);
    EXPECT_EQ(bought["chest"]["type"].AsInt(), 2);
    EXPECT_EQ(client.CodeOf(R"({"cmd":"CompleteChest","id":")" +
                            std::string(bought["chest"]["id"].AsString()) + "\"}"),
              0);
}

TEST_F(SuppliesTest, AdvertisementsBringSoMuchADay) {
    // The second round shows that the limits are renewed after a day.
    for (int day = 0; day < 2; day++) {
        const int64_t gold = client.Gold();
        for (int i = 0; i < 3; i++) EXPECT_EQ(client.CodeOf(R"({"cmd":"GetFreeGold"})"), 0);
        EXPECT_EQ(client.CodeOf(R"({"cmd":"GetFreeGold"})"), 3);
        EXPECT_EQ(client.Gold(), gold + 300);
        EXPECT_EQ(client.Ask(R"({"cmd":"GetFreeChest"})")["chest"]["type"].AsInt(), 13);
        EXPECT_EQ(client.CodeOf(R"({"cmd":"GetFreeChest"})"), 3);
        now += Call::millisecondsADay;
    }
}

}  // namespace
}  // namespace server
