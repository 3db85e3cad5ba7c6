/*
 * Checks what the chest panel offers for the player's stars, and what happens when its button is
 * pressed. Screens and Ads replace the game's screens and advertisements: they are registered as
 * services, and Screens records what the panel opened. The tests change the account or its star
 * counter, let time pass and compare the visible parts with Seen and the label with Read.
 */
#include "net/shell/IRewardScreens.h"
#include "net/shell/IRewardedAds.h"
#include "widgets/rewards/BarFixture.h"
#include "widgets/rewards/ResourcePanel.h"

namespace widgets {
namespace {

struct Ads : net::IRewardedAds {
    bool IsReady() override { return true; }
    void Show(net::AdType, engine::Event<>, engine::Event<>) override {}
    engine::Event<>& AvailableEvent() override { return available; }
    engine::Event<> available;
};

struct Screens : net::IRewardScreens {
    bool IsChestShopOpen() override { return isOpen; }
    void ShowChestShop() override { isOpen = true; }
    std::shared_ptr<net::IOpenChestControl> ShowOpenChest(net::OpenNextEnum) override {
        // Only counts the call; the null result means that there is no chest control to work with.
        opened++;
        return nullptr;
    }
    void AwaitCup(net::CupNameEnum) override {}
    void ShowCup(net::CupNameEnum, bool, bool) override {}
    void ConfirmChestKeys(const foundation::PriceInfo&, const foundation::PriceInfo&,
                          engine::Event<>) override {}
    void ShowNewRank(net::ClanRankEnum) override {}
    void ShowSurvivalNewStage(int32_t) override {}
    void ShowGemShop(const foundation::PriceInfo&, engine::Event<bool>) override {}

    bool isOpen = false;
    int opened = 0;
};

struct ChestPanelTest : BarFixture {
    ChestPanelTest() {
        services->RegisterSingleton<net::IRewardScreens>(screens);
        services->RegisterSingleton<net::IRewardedAds>(ads);
        // The base fixture created the panel before these services were registered. Switching it
        // off and on activates it again, now with both available.
        bar->GetSceneObject().SetActive(false);
        bar->GetSceneObject().SetActive(true);
    }
    // Screens and ads are destroyed before the base destructor runs, so the panel that may use
    // them has to go first. The base then finds an empty reference.
    ~ChestPanelTest() override { engine::DestroyNow(&bar->GetSceneObject()); }

    // Returns which parts are visible: "Count", the number of stars, or the buttons "Open" and "Ad".
    std::string Seen() const {
        std::string seen;
        for (const char* name : {"Count", "Open", "Ad"})
            if (bar->GetSceneObject()
                    .FindDeepChild(std::string("Above/") + (*name == 'C' ? "" : "Buttons/") + name)
                    ->IsActive())
                seen += name;
        return seen;
    }

    Screens screens;
    Ads ads;
    UIChestPanel& panel = bar->ChestPanel();
};

TEST_F(ChestPanelTest, InvitesByWhatTheStarsAllow) {
    struct Case {
        int64_t real, held;
        bool hasAd;
        const char* seen;
    };
    // What counts is real minus held: 55 - 15 = 40 is below the price of 50, so only the count
    // shows. With 55 free stars the open button wins even though an ad is available.
    for (const Case& test : {Case{40, 0, false, "Count"}, Case{50, 0, false, "Open"}, Case{40, 0, true, "Ad"},
                             Case{55, 15, false, "Count"}, Case{55, 0, true, "Open"}}) {
        SCOPED_TRACE(test.seen);
        Mine().hasChestAD = test.hasAd;
        Mine().starsController.Initialize(test.real);
        Mine().starsController.Reserv(test.held);
        Wait(0.6f);
        EXPECT_EQ(Seen(), test.seen);
        EXPECT_EQ(Read("Above/Count/Label"), std::to_string(test.real - test.held) + "/50");
        // Undoes the case, so that the next one starts without held stars, without an ad and from
        // zero stars.
        Mine().starsController.Return(test.held);
        Mine().hasChestAD = false;
        Mine().starsController.Initialize(0);
        Wait(0.6f);
    }
}

TEST_F(ChestPanelTest, OpensWhatCanBePaidAndElseTheShop) {
    // 40 stars do not pay for a chest of 50, so the shop opens. The second call finds it already
    // open.
    panel.UIOpenChestDialog();
    ASSERT_TRUE(screens.isOpen);
    panel.UIOpenChestDialog();
    screens.isOpen = false;

    Update(R"({ "stars": 60 })");
    panel.UIOpenChestDialog();
    EXPECT_TRUE(screens.isOpen) << "the chest itself is opened directly only with IsFastOpen";
    EXPECT_EQ(screens.opened, 0);
}

TEST_F(ChestPanelTest, ABetterChestComesBeforeThePlayersEyes) {
    Update(R"({ "nextStarsChest": 11 })");
    net::Events::EventAccountUpdated();
    // The dearer chest is presented with a delay: after 1.5 seconds the old price still stands,
    // and 2 seconds later it is 80.
    Wait(1.5f);
    EXPECT_EQ(Read("Above/Count/Label"), "40/50");
    Wait(2);
    EXPECT_EQ(Read("Above/Count/Label"), "40/80");

    Update(R"({ "nextStarsChest": 0 })");
    net::Events::EventAccountUpdated();
    EXPECT_EQ(Read("Above/Count/Label"), "40/50") << "a cheaper chest is shown immediately";
}

TEST_F(ChestPanelTest, AChestWithoutAPriceIsntOffered) {
    // No chest of type 99 is in the document, so it has no price. The 60 stars would pay for the
    // chest of 50, yet no button may appear.
    Update(R"({ "nextStarsChest": 99, "stars": 60 })");
    panel.AnimateChestButton(false);
    EXPECT_EQ(Seen(), "Count");
}

// Every dialog adjusts the panel when it opens and closes, so an error in the panel must not stop it.
TEST_F(ChestPanelTest, DisturbsNoScreenWhenItIsBroken) {
    engine::DestroyNow(bar->GetSceneObject().FindDeepChild("Above"));
    EXPECT_NO_THROW(ReturnResourcePanel(false));
    int hidden = 0;
    // The caller continues in this callback, so it must run exactly once even though the panel's
    // content is gone.
    HideResourceWindow(false, {nullptr, [&] { hidden++; }}, false);
    EXPECT_EQ(hidden, 1);
}

}  // namespace
}  // namespace widgets
