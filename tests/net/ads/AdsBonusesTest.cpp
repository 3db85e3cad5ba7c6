/*
 * Checks how server data fills the static advertisement bonuses and what each reward command sends
 * and hands back. The first test feeds JSON directly to UpdateData. The second passes a table of
 * cases to the fixture's Check, each with an action, the request it has to send, the reply and the
 * expected trace. Gold is static, so the fixture renews it after each test.
 */
#include "net/ads/AdsBonuses.h"

#include "base/json/JsonDocument.h"
#include "net/CommandFixture.h"
#include "net/chests/Chest.h"

namespace net {
namespace {

struct AdsBonusesTest : CommandFixture {
    ~AdsBonusesTest() override {
        AdsBonuses::Gold = AdsBonuses::FreeCurrency(AdsBonuses::Gold.Price.Currency());
    }
};

TEST_F(AdsBonusesTest, AreUpdatedOneByOne) {
    int updates = 0;
    AdsBonuses::Gold.EventUpdated.Add(nullptr, [&] { updates++; });
    // Preset so that the check below can tell an untouched count from one set to 0. A "freeExp"
    // that is a number instead of an object leaves the 3 alone.
    AdsBonuses::Exp.Count = 3;
    const auto update = [](const char* text) {
        const base::JsonDocument data(text);
        AdsBonuses::UpdateData(data.Root());
    };
    update(R"({"freeGold":{"gold":50,"count":2}})");
    update(R"({"freeGold":null,"freeExp":7})");
    EXPECT_EQ(updates, 1);
    EXPECT_EQ(AdsBonuses::Gold.Price.Value, 50);
    EXPECT_EQ(AdsBonuses::Gold.Count, 2);
    EXPECT_EQ(AdsBonuses::Exp.Count, 3);
    // A count sent as text reads as 0 and still replaces the earlier 2.
    update(R"({"freeGold":{"count":"2"}})");
    EXPECT_EQ(AdsBonuses::Gold.Count, 0);
}

TEST_F(AdsBonusesTest, TellWhetherTheyWereGiven) {
    const auto given = CallWith<bool>([](bool isGiven) { return isGiven ? "+" : "-"; });
    // A refusal calls back with a null chest, hence the test of the pointer before its gold is
    // read.
    const auto chest = CallWith<const Chest*>(
        [](const Chest* opened) { return opened ? std::to_string(opened->gold) : "-"; });
    const Case cases[] = {
        {[&] { AdsBonuses::Gold.GetReward(given); }, R"({"cmd":"GetFreeGold"})", profile, "PEC+"},
        {[&] { AdsBonuses::Exp.GetReward(given); }, R"({"cmd":"GetFreeExp"})",
         R"({"NewLevel":{"level":2},"profile":{"gold":7}})", "PEC+L"},
        {[&] { AdsBonuses::Exp.GetReward(given); }, R"({"cmd":"GetFreeExp"})", refusal, "C-"},
        {[&] { AdsBonuses::GetFreeChest(chest); }, R"({"cmd":"GetFreeChest"})",
         R"({"chest":{"type":1,"gold":9}})", "C9"},
        {[&] { AdsBonuses::GetFreeChest(chest); }, R"({"cmd":"GetFreeChest"})", refusal, "C-"},
        {[&] { AdsBonuses::GetFreeClanStar(given); }, R"({"cmd":"GetFreeClanStar"})", refusal, "C-"},
        {[&] { AdsBonuses::GetFreeSurvivalLife(given); }, R"({"cmd":"GetFreeSurvivalLife"})",
         R"({"profile":{"gold":8}})", "PEC+"},
        {[&] { AdsBonuses::GetAdClanBossFight(given); }, R"({"cmd":"GetAdClanBossFight"})", "{}", "C+"},
    };
    for (const Case& test : cases) Check(test);
}

}  // namespace
}  // namespace net
