/*
 * Checks the displays of gold and stars against a fake gold system and a fake account. Tests set
 * the plain fields of these two, raise a hub or account event, and read the labels. Some changes
 * must show at once, such as those of a restored game, while others count up over time, so the
 * waits before a check are part of what is tested. Bonus gold is a share of a reward of 250, and
 * with a maximum of 100 the amounts are percentages.
 */
#include "battle_ui/DisplayTest.h"
#include "battle_ui/displays/BonusGoldController.h"
#include "battle_ui/displays/SurvivalGoldController.h"
#include "battle_ui/displays/UIStarsAndGoldController.h"

namespace battle_ui {
namespace {

struct Player : NoAccount {
    int32_t GetGoldBonusLevel() override { return 250; }
    int32_t GetCurrentRewardGold() override { return gold; }
    int32_t gold = 0;
};

// One object answers for both the amount of gold and the stars, and tests write its fields
// directly. With the default maximum of 100, an amount of 50 is half of the gold.
struct Gold : battle::IEcsSystem, battle::IGoldAmountSystem, battle::IEcsCompletionStatusSystem {
    int32_t GetPriority() const override { return 0; }
    void Inject(battle::Injector&) override {}
    int32_t GetGoldAmount() const override { return amount; }
    int32_t GetMaxGoldAmount() const override { return most; }
    battle::QuestCompletionStatus GetCompletionStatus() const override { return status; }
    void SetDebugCompletionStatus(battle::QuestCompletionStatus) override {}
    int32_t amount = 0, most = 100;
    battle::QuestCompletionStatus status = battle::QuestCompletionStatus::Star2;
};

struct GoldDisplaysTest : DisplayTest {
    GoldDisplaysTest() {
        // The base class has already registered its own account under this interface, so that one
        // is removed before the player takes its place.
        services->Delete<INetworkBroker>();
        services->RegisterSingleton<INetworkBroker>(player);
        pools->Initialize(*effects);
        services->RegisterSingleton(effects);
        battle.frame.EcsSystems.Add(gold);
    }
    // Destroys the displays before "player", because they have to unsubscribe from it.
    ~GoldDisplaysTest() override { engine::DestroyNow(&canvas); }
    std::string GetText(const engine::Component& display, const char* label) const {
        return display.GetSceneObject().FindChild(label)->FindComponent<engine::Text>()->GetText();
    }

    Player player;
    // Declared before the effects, whose constructor takes the pools.
    std::shared_ptr<presentation::PoolSystem> pools = std::make_shared<presentation::PoolSystem>();
    std::shared_ptr<presentation::FXSystem> effects = std::make_shared<presentation::FXSystem>(*pools);
    std::shared_ptr<Gold> gold = std::make_shared<Gold>();
};

struct BonusGoldTest : GoldDisplaysTest {
    // Drops this amount of gold at this distance, as three coins.
    void Burst(int32_t amount, float distance) {
        // The assertion after this leaves only this method, not the test, and needs a method that
        // returns void.
        auto* const burst = engine::As<presentation::FXGoldEntity>(effects->Play(
            "Treasure", {0, 0, distance}, glm::quat(1, 0, 0, 0), nullptr, presentation::Placement::Global));
        ASSERT_TRUE(burst);
        Wait(0.2f);
        for (const engine::Particle& coin : burst->GetCoins()->GetParticles())
            EXPECT_GT(burst->GetCoins()->ToWorld(coin.position).y, 0.25f) << "It has to fly up";
        // Fixes the number of coins, so that the tests can expect exactly three whatever the
        // effect emits.
        burst->GetCoins()->GetParticles().resize(3);
        hub->IncreaseGoldFromObject({burst, amount, 0});
    }
    size_t CountCoins() const { return canvas.FindComponentsBelow<UICoinEffect>().size(); }
    std::string Shown() const { return GetText(display, "Amount"); }

    BonusGoldController& display = Open<BonusGoldController>("Battle/BonusGold");
};

// The value is a percentage of the reward of 250: 37 gives 92.5, shown as 92, and 100 gives 250.
// After a restored game the amount 50 of 100 gives 125 at once, and 50 more without a burst count
// up to 250.
TEST_F(BonusGoldTest, ShowsTheShareOfTheReward) {
    display.SetValue(37, false);
    EXPECT_EQ(Shown(), "92");
    display.SetValue(100, false);
    EXPECT_EQ(Shown(), "250");
    gold->amount = 50;
    hub->GameRestored();
    EXPECT_EQ(Shown(), "125");
    hub->IncreaseGoldFromObject({nullptr, 50, 0});
    Wait(2);
    EXPECT_EQ(Shown(), "250");
}

// Burst itself takes 0.2 seconds, so the coins set off between 1.3 and 1.5 seconds after the
// effect began. While paused they neither arrive nor change the counter.
TEST_F(BonusGoldTest, CoinsFlyToTheCounter) {
    Burst(7, 2);
    Wait(1.1f);
    EXPECT_EQ(CountCoins(), 0u);
    Wait(0.2f);
    EXPECT_EQ(CountCoins(), 3u);
    Pause(true);
    Wait(3);
    EXPECT_EQ(CountCoins(), 3u);
    EXPECT_EQ(Shown(), "0");
    Pause(false);
    Wait(0.85f);
    // One coin has arrived and two are still on their way, so they don't all land together.
    EXPECT_EQ(CountCoins(), 2u);
    Wait(2);
    EXPECT_EQ(CountCoins(), 0u);
    // 7 percent of 250 is 17.5, shown as 17.
    EXPECT_EQ(Shown(), "17");
}

// No unit is in this battle, so nobody ever reaches the gold at distance 50. The coins still wait
// after 3.7 seconds in all, but set off before 4.6.
TEST_F(BonusGoldTest, CoinsWaitForTheSquadButNotForEver) {
    Burst(7, 50);
    Wait(3.5f);
    EXPECT_EQ(CountCoins(), 0u);
    Wait(0.9f);
    EXPECT_EQ(CountCoins(), 3u);
    // The coins are counted below the canvas, not below the display, yet they have to go with it
    // even in mid-flight.
    engine::DestroyNow(&display.GetSceneObject());
    Wait(0.1f);
    EXPECT_EQ(CountCoins(), 0u);
}

// The first two events report the same 20 gold, which must count once: 20 percent of 250 is 50,
// not 100.
TEST_F(BonusGoldTest, CountsChestsThatTheSquadHasPassed) {
    hub->IncreaseGoldFromObject({nullptr, 20, 0});
    hub->GoldChanged({}, 20, 20, 1);
    Wait(2);
    EXPECT_EQ(Shown(), "50");
    // No coins burst out of this one.
    hub->GoldChanged({}, 30, 50, 1);
    Wait(2);
    EXPECT_EQ(Shown(), "125");
}

TEST_F(GoldDisplaysTest, StarsAndShareOfTheGold) {
    gold->amount = 70;
    auto& display = Open<UIStarsAndGoldController>("Battle/StarsAndGold");
    display.GetSceneObject().SetActive(true);
    const auto* stars = display.GetSceneObject().FindComponentBelow<UIStarsProgressControl>();
    EXPECT_EQ(stars->GetStarsCount(), 2);
    EXPECT_TRUE(stars->GetSceneObject().FindChild("Two/Won")->IsActive());
    EXPECT_FALSE(stars->GetSceneObject().FindChild("Three/Won")->IsActive());
    EXPECT_TRUE(stars->GetSceneObject().FindChild("Three/Open")->IsActive());
    EXPECT_EQ(GetText(display, "Gold/Share"), "70%");
    // The status is changed before the event, since the display has to find the new one when it
    // reacts. The fake's amount stays 70, so the 20% can only come from the event.
    gold->status = battle::QuestCompletionStatus::Star1;
    hub->GoldChanged({}, 50, 20, -1);
    Wait(1.5f);
    EXPECT_EQ(stars->GetStarsCount(), 1);
    EXPECT_EQ(GetText(display, "Gold/Share"), "20%");

    // Opens a new display each time and tries to switch it on; if it is inactive afterwards, it
    // has refused. This happens in a fake game and when the maximum is 0, where no share could be
    // computed.
    const auto isShown = [this] {
        auto& other = Open<UIStarsAndGoldController>("Battle/StarsAndGold").GetSceneObject();
        other.SetActive(true);
        return other.IsActive();
    };
    battle.game.QuestInfo->fakeGame = true;
    EXPECT_FALSE(isShown());
    // Reset first, so that the next check depends on the maximum alone.
    battle.game.QuestInfo->fakeGame = false;
    gold->most = 0;
    EXPECT_FALSE(isShown());
}

TEST_F(GoldDisplaysTest, OnlyTowersAskForGold) {
    // Wraps the panel in a parent named "Panels", so that it is found under the same kind of path
    // as in a whole screen.
    engine.resources.Add("Panels", [] {
        return R"({ "rect": "fill", "children": { "Panels": { "rect": "fill", "children": { "ThreeStars": "Battle/ThreeStars" } } } })";
    });
    const auto open = [this] {
        return Open<engine::RectTransform>("Panels").GetSceneObject().FindChild("Panels/ThreeStars");
    };
    battle.game.QuestInfo->condition3Stars = 82;
    EXPECT_EQ(GetText(open()->GetTransform(), "Share"), "82%");
    // In an adventure the panel hides itself. The display opened below keeps its stars and loses
    // only its gold.
    battle.game.QuestInfo->questType = battle::GameType::adventure;
    EXPECT_FALSE(open()->IsActive());
    auto& stars = Open<UIStarsAndGoldController>("Battle/StarsAndGold").GetSceneObject();
    stars.SetActive(true);
    EXPECT_TRUE(stars.FindChild("Stars")->IsActiveInHierarchy());
    EXPECT_FALSE(stars.FindChild("Gold")->IsActive());
}

TEST_F(GoldDisplaysTest, OnlyTowersShowHowToWin) {
    // Looks into the loaded resource without creating an instance; FindChild gives null for a
    // screen without tips.
    const auto hasHelp = [this](const std::string& screen) {
        return engine.resources.Load<engine::SceneObject>("UIControls/" + screen)->FindChild("Panels/Tips") !=
               nullptr;
    };
    EXPECT_TRUE(hasHelp("UICampaignGameController"));
    EXPECT_FALSE(hasHelp("UIBonusGameController"));
}

TEST_F(GoldDisplaysTest, TheGoldOfARunComesFromTheServer) {
    auto& display = Open<SurvivalGoldController>("Battle/SurvivalGold");
    player.gold = 40;
    // The first call returns the event and the second raises it. The label must not jump to 40 but
    // count up to it, whereas a restored game shows 90 at once.
    player.EventAccountUpdated()();
    EXPECT_NE(GetText(display, "Amount"), "40");
    Wait(1.5f);
    EXPECT_EQ(GetText(display, "Amount"), "40");
    player.gold = 90;
    hub->GameRestored();
    EXPECT_EQ(GetText(display, "Amount"), "90");
}

}  // namespace
}  // namespace battle_ui
