/*
 * Checks how players buy points for talents: what they cost, when no more can be had, when the
 * temporary ones expire, and what battles and other players get to see. The client doesn't choose
 * the talent; the reply tells which one grew. The fixture therefore locks most talents and sets
 * small round prices, so that the results can be foretold. Its clock reads a member that the tests
 * move forward to reach the next day.
 */
#include <fmt/format.h>

#include <algorithm>

#include "math/PseudoRandomDistribution.h"
#include "server/Player.h"

namespace server {
namespace {

using base::JsonValue;

struct TalentsTest : testing::Test {
    TalentsTest() {
        game.clock = [this] { return now; };
        client.LogIn("one");
        game.Order("role 1001 1");
    }

    static Tables MakeRules() {
        Tables rules = ReadRules();
        // Level 0 opens the activities to a new player.
        for (auto& [activity, level] : rules.activities) level = 0;
        rules.start.gold = 600;
        rules.talents.price.value = 100;
        rules.talents.priceStep = 50;
        // Only the first talent and the two temporary ones can be upgraded.
        for (TalentKind& talent : rules.talents.kinds)
            talent.lockLevel = talent.id == "HeroesHealth" || talent.seconds > 0 ? 0 : 100;
        return rules;
    }
    int32_t Upgrade() { return client.CodeOf(R"({"cmd":"UpgradeTalent"})"); }
    JsonValue Profile() {
        return client.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})")["profile"];
    }
    int64_t now = 20'000 * Call::millisecondsADay;
    GameServer game{":memory:", MakeRules()};
    Player client{game};
};

TEST_F(TalentsTest, GrowByPointsThatCostMoreEachTime) {
    const int64_t gold = client.Gold();
    const int32_t power = Profile()["power"].AsInt();
    std::string prices;
    for (int i = 0; i < 4; i++) {
        const int64_t before = client.Gold();
        const JsonValue reply = client.Ask(R"({"cmd":"UpgradeTalent"})");
        const JsonValue profile = reply["profile"];
        EXPECT_EQ(reply["deltaPower"].AsInt(), 10);
        EXPECT_EQ(profile["power"].AsInt(), power + 10 * (i + 1));
        const std::string id(reply["talent"]["id"].AsString());
        EXPECT_GT(profile["gameData"][id].AsDouble(), 0) << "battles read the value from gameData";
        EXPECT_EQ(profile["talents"]["totalTalents"].AsInt(), i + 1);
        prices += fmt::format("{} ", before - client.Gold());
    }
    // The first point of a day is free. The others cost 100 and then 50 more each time, which
    // makes 450 for these four.
    EXPECT_EQ(prices, "0 100 150 200 ");
    EXPECT_EQ(client.CodeOf(R"({"cmd":"ResetPrice"})"), 0);
    EXPECT_EQ(Upgrade(), 0);
    // After the reset the next point is free again, so the gold is still 450 below the start.
    EXPECT_EQ(client.Gold(), gold - 450);
    EXPECT_EQ(client.CodeOf(R"({"cmd":"ResetPrice"})"), 3) << "once a day";
    now += Call::millisecondsADay;
    EXPECT_EQ(Upgrade(), 0);
    EXPECT_EQ(client.Gold(), gold - 450);
    EXPECT_EQ(client.CodeOf(R"({"cmd":"ResetPrice"})"), 0);
    EXPECT_EQ(Upgrade(), 0);
    EXPECT_EQ(Upgrade(), 0);
    // On the second day two points were free and one cost 100, which leaves 50 of the 600 coins.
    // The next point would cost 150.
    EXPECT_EQ(Upgrade(), 3) << "the gold is missing";
    EXPECT_EQ(client.Gold(), gold - 550);
}

TEST_F(TalentsTest, RefuseWhatIsFull) {
    // Three talents can be upgraded, by 26 points each.
    for (int day = 0; day < 78; day++) {
        ASSERT_EQ(Upgrade(), 0) << client.reply;
        // A round takes a second, not a day, so no temporary point expires before all 78 are had.
        now += 1000;
        game.Order("give 1001 gold 100000");
    }
    const int64_t gold = client.Gold();
    EXPECT_EQ(Upgrade(), 3);
    EXPECT_EQ(client.Gold(), gold);
    const JsonValue talent = Profile()["talents"]["talentsArray"][0];
    EXPECT_EQ(talent["quality"].AsInt(), 4);
    EXPECT_EQ(talent["current"].AsInt(), 8);
    EXPECT_EQ(talent["required"].AsInt(), 8);
    // The value is 30 for each of the 26 points.
    EXPECT_EQ(talent["info"]["value"].AsDouble(), 780);
}

TEST_F(TalentsTest, LetTheFirstFallenHeroRiseAsOftenAsPromised) {
    Tables rules = MakeRules();
    for (TalentKind& talent : rules.talents.kinds)
        talent.lockLevel = talent.id == "PassiveResurrectionChance" ? 0 : 100;
    GameServer server(":memory:", std::move(rules));
    Player player(server);
    player.LogIn("one");
    server.Order("give 1001 gold 100000");
    for (int points = 1; points <= 26; points++) {
        const JsonValue reply = player.Ask(R"({"cmd":"UpgradeTalent"})");
        EXPECT_EQ(reply["talent"]["info"]["value"].AsDouble(), points);
        const double chance = reply["profile"]["gameData"]["PassiveResurrectionChance"].AsDouble();
        // This distribution raises the chance with each failure, beginning with cValue. The chance
        // in gameData is the average one, which is larger, so the promised percentage is compared
        // with the beginning: 5 points have to give a cValue of about 0.05.
        const math::PseudoRandomDistribution first(math::FP(chance / 100));
        EXPECT_NEAR(first.cValue.AsFloat(), points / 100.0, 0.0002);
    }
}

TEST_F(TalentsTest, RunOutBetweenBattlesAlone) {
    const auto points = [&](JsonValue profile) {
        int32_t sum = 0;
        GetArray(profile["talents"]["talentsArray"], [&](JsonValue talent) {
            if (talent["id"].AsString().starts_with("Resettable")) sum += talent["current"].AsInt();
        });
        return sum;
    };
    // The gold has to suffice for as many points as it takes until a temporary one comes.
    game.Order("give 1001 gold 1000000");
    while (points(Profile()) == 0) ASSERT_EQ(Upgrade(), 0) << client.reply;
    now += Call::millisecondsADay - 1;
    EXPECT_GT(points(Profile()), 0);
    // A battle that began before the points expired ends with the same values.
    client.Ask(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"1"})");
    // This millisecond completes the day, so the points are gone when the battle ends.
    now++;
    const JsonValue reply = client.Claim("1", 3);
    EXPECT_EQ(points(reply["profile"]), 0) << client.reply;
    EXPECT_EQ(reply["profile"]["gameData"]["ResettableCritPower"].AsDouble(), 0);

    // A new point doesn't renew an expired one.
    const auto upgrade = [&] { return client.Ask(R"({"cmd":"UpgradeTalent"})")["profile"]; };
    while (points(upgrade()) == 0) continue;
    // There is exactly one temporary point now, since the loop stops at the first. A day later it
    // has expired, and the new point makes up for it in the total.
    const int32_t total = Profile()["talents"]["totalTalents"].AsInt();
    now += Call::millisecondsADay;
    EXPECT_EQ(upgrade()["talents"]["totalTalents"].AsInt(), total);
}

TEST_F(TalentsTest, AreShownToOthersWithoutPrices) {
    ASSERT_EQ(Upgrade(), 0);
    Player other(game);
    other.LogIn("two");
    const JsonValue talents = other.Ask(R"({"cmd":"GetFullProfile","id":"1001"})")["info"]["talents"];
    // Talents without points are listed, too: one point was bought, but there are 13 entries.
    EXPECT_EQ(talents["talentsArray"].Count(), 13);
    EXPECT_EQ(talents["power"].AsInt(), 10);
    EXPECT_FALSE(talents.Find("nextPrice"));
}

}  // namespace
}  // namespace server
