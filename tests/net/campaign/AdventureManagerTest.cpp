/*
 * Checks the levels, stars and chests of the adventure. The first group of tests feeds profile
 * updates to an account and compares the levels as text. The chest test runs a command against
 * scripted replies, with Screens as the registered reward screens, whose dialog is closed by the
 * test itself.
 */
#include "net/campaign/AdventureManager.h"

#include "base/json/JsonDocument.h"
#include "net/AccountFixture.h"
#include "net/CommandFixture.h"
#include "net/chests/Chest.h"
#include "net/shell/IRewardScreens.h"

namespace net {
namespace {

// Lists the levels in their stored order as "id=name", so one comparison covers both the order and
// the numbering.
std::string Ids(const AdventureManager& adventure) {
    std::string ids;
    for (const Quest& level : adventure.GetQuests()) ids += level.id + "=" + level.name + " ";
    return ids;
}

struct AdventureManagerTest : AccountFixture {
    AdventureManager& adventure = *Mine().adventureManager;
};

TEST_F(AdventureManagerTest, NumbersItsLevels) {
    // Names are sorted as text, so "1", "10", "2" gives c, b, a. Each name is then replaced by the
    // level's place, starting at 1.
    Update(
        R"({"adventure":{"quests":[{"id":"a","name":"2"},{"id":"b","name":"10"},{"id":"c","name":"1"}]}})");
    EXPECT_EQ(Ids(adventure), "c=1 b=2 a=3 ");
    // Level a now comes first although its name is the greater one, because mode 1 goes before a
    // level without a mode.
    Update(R"({"adventure":{"quests":[{"id":"a","name":"2","mode":1},{"id":"c","name":"1"}],
        "rewards":[{"chestPrice":6}]}})");
    EXPECT_EQ(Ids(adventure), "a=1 c=2 ");

    // An update without quests or rewards changes only what it contains and keeps both lists.
    Update(R"({"adventure":{"currentStars":7,"resetTime":-1}})");
    EXPECT_EQ(adventure.currentStars, 7);
    EXPECT_EQ(Ids(adventure), "a=1 c=2 ");
    EXPECT_EQ(adventure.GetRewards().size(), 1u);
}

TEST_F(AdventureManagerTest, KeepsItsLevelsWhenTheNewOnesAreBroken) {
    Update(R"({"adventure":{"quests":[{"id":"a","mode":1}]}})");
    // The second level has no id, so the update throws. Level b was fine, but it must not show up
    // either: the list is replaced as a whole or not at all.
    EXPECT_ANY_THROW(Update(R"({"adventure":{"quests":[{"id":"b"},{"name":"2"}]}})"));
    EXPECT_EQ(Ids(adventure), "a=1 ");
}

TEST_F(AdventureManagerTest, TakesTheStarsOfItsOwnBattles) {
    Update(R"({"adventure":{"quests":[{"id":"a","completionStatus":1}]}})");
    // An id that isn't among the levels is ignored and raises no update.
    adventure.InternalUpdateQuestsStatus("tower", 1);
    EXPECT_EQ(updates, 0);
    adventure.InternalUpdateQuestsStatus("a", 2);
    EXPECT_EQ(updates, 1);
    EXPECT_EQ(adventure.GetQuests().front().completionStatus, 2);
    // A worse result never lowers the stars already won.
    adventure.InternalUpdateQuestsStatus("a", 0);
    EXPECT_EQ(adventure.GetQuests().front().completionStatus, 2);
}

// Remembers the id of the chest it was given. It never closes by itself; the test has to raise the
// event.
struct OpenChest : IOpenChestControl {
    void ProcessReward(const Chest& chest) override { shown = chest.id; }
    void HideNow() override {}
    engine::Event<>& EventClose() override { return closed; }
    engine::Event<>& EventHidden() override { return hidden; }

    std::string shown;
    engine::Event<> closed, hidden;
};

// Only ShowOpenChest matters here. It returns the same dialog each time, so the test can look at
// it afterwards.
struct Screens : IRewardScreens {
    bool IsChestShopOpen() override { return false; }
    void ShowChestShop() override {}
    std::shared_ptr<IOpenChestControl> ShowOpenChest(OpenNextEnum) override { return dialog; }
    void AwaitCup(CupNameEnum) override {}
    void ShowCup(CupNameEnum, bool, bool) override {}
    void ConfirmChestKeys(const foundation::PriceInfo&, const foundation::PriceInfo&,
                          engine::Event<>) override {}
    void ShowNewRank(ClanRankEnum) override {}
    void ShowSurvivalNewStage(int32_t) override {}
    void ShowGemShop(const foundation::PriceInfo&, engine::Event<bool>) override {}

    std::shared_ptr<OpenChest> dialog = std::make_shared<OpenChest>();
};

struct AdventureChestTest : CommandFixture {
    // The members are initialized before this body runs, so screens already points to an object.
    AdventureChestTest() { container->RegisterSingleton<IRewardScreens>(screens); }

    std::shared_ptr<Screens> screens = std::make_shared<Screens>();
    AdventureManager& adventure = *Account::Instance->adventureManager;
};

TEST_F(AdventureChestTest, OpensTheNearestOne) {
    // Without any rewards there is nothing to ask the server for, so the callback runs immediately
    // and no request is sent.
    adventure.AdventureChestOpen(0, C());
    EXPECT_EQ(done, "C");
    EXPECT_FALSE(Link().HasAnyRequests());

    const base::JsonDocument chests(R"({"rewards":[{"openStatus":true},{"openStatus":true}]})");
    adventure.UpdateData(chests.Root());
    const std::string request = R"({"cmd":"AdventureChestOpen","n":1})";
    // Index 7 is past the end of the two rewards, and the request is expected to name the last
    // one, 1.
    const auto open = [&] { adventure.AdventureChestOpen(7, C()); };
    Check({open, request, refusal, "C"});
    EXPECT_TRUE(adventure.GetRewards()[1].openStatus);

    // The trace has no "C" yet: after a success the callback waits until the dialog is closed.
    // Only the opened chest loses its openStatus.
    Check({open, request, R"({"chest":{"id":"17","type":10},"profile":{"gold":6}})", "PE"});
    EXPECT_TRUE(adventure.GetRewards()[0].openStatus);
    EXPECT_FALSE(adventure.GetRewards()[1].openStatus);
    EXPECT_EQ(screens->dialog->shown, "17");
    done.clear();
    screens->dialog->closed();
    EXPECT_EQ(done, "C");
}

}  // namespace
}  // namespace net
