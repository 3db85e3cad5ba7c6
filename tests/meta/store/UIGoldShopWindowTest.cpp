/*
 * Drives the gold shop window through profile updates and simulated touches, then reads back the
 * visible texts, dots and badges. Each test starts in a scene of its own, opened on top of the
 * services that the store fixture has registered. Most expectations depend on simulated time, so
 * the waits between the steps are part of what is tested.
 */
#include "meta/store/UIGoldShopWindow.h"

#include "meta/store/DailyOffersController.h"
#include "meta/store/StoreFixture.h"
#include "net/services/PictureAds.h"
#include "widgets/marks/NotificationMarkManager.h"

namespace meta {
namespace {

// The base constructor has already activated the services when this scene opens. Requests caused
// by opening are taken away, so that a test starts with none.
struct UIGoldShopWindowTest : StoreFixture {
    UIGoldShopWindowTest() {
        Open("shop-sold-out");
        Update(R"({ "profile": { "store": {} } })");
        TakeSent();
    }
};

TEST_F(UIGoldShopWindowTest, TellsWhatIsSoldOut) {
    const auto touch = [&](int left) {
        // The player owns exactly the price of 900 gems, so only the count decides whether the
        // offer can be bought. With 0 left of 1 the row reads "bought 1/1".
        Update(
            R"({ "profile": { "gems": 900, "store": { "inapp": { "daily": [{ "id": "LegendChestX5", "gemPrice": 900,
                "viewType": "chests", "resetMode": "DAY", "maxCount": 1, "availableCount": )" +
            std::to_string(left) + "}] } } } }");
        Do("touch chests/Buy");
        Wait(1);
        // True if the touch has led to the question whether to spend the gems.
        return ui::UIControlStack::GetActive()->HasControl("UIConfirmGemPurchase");
    };
    EXPECT_FALSE(touch(0));
    EXPECT_NE(See("Daily").find("bought 1/1"), std::string::npos);
    EXPECT_TRUE(touch(1));
}

// A pack that can be bought only once disappears after the purchase, together with the dot of its page.
TEST_F(UIGoldShopWindowTest, HasADotForEachOfferOfTheDay) {
    // Puts the given offers before two fixed ones, so the text must be empty or end with a comma.
    // One more offer gives 1 + 2 = 3 dots.
    const auto countDots = [&](const std::string& more) {
        Update(R"({ "profile": { "store": { "inapp": { "daily": [)" + more +
               R"({ "id": "LegendChestX5", "gemPrice": 900, "viewType": "chests" },
                  { "id": "com.velmora.zelvan.dailygold", "gemPrice": 50, "viewType": "currency" }] } } } })");
        const engine::SceneObject& dots = *Find<DailyOffersController>().GetSceneObject().FindChild("Dots");
        // Inactive children are left out, because a dot may stay in the scene without being shown.
        return std::ranges::count_if(dots.GetChildren(), [](const auto& dot) { return dot->IsActive(); });
    };
    EXPECT_EQ(countDots(R"({ "id": "com.velmora.zelvan.companion1", "viewType": "starter" },)"), 3);
    EXPECT_EQ(countDots(""), 2);
    const auto& shelf = Find<DailyOffersController>().GetSceneObject();
    auto* const second = shelf.FindChild("Dots")->FindComponentsBelow<ui::UIButton>().at(1);
    second->eventClick(*second);
    // The server sends the same offers with each payment, which must not change the page.
    countDots("");
    EXPECT_EQ(shelf.FindComponent<ui::SimpleScrollSnap>()->GetActivePage(), 1);
}

TEST_F(UIGoldShopWindowTest, ExplainsAChestUntilTheNextOfferComes) {
    const auto isExplained = [&] { return See("Frame").find("LEGENDARY") != std::string::npos; };
    Do("touch chests/Content/Chest");
    // The explanation is still there after 4 seconds and has gone after 5, so the two waits
    // enclose the moment at which it ends.
    Wait(4);
    EXPECT_TRUE(isExplained());
    Wait(1);
    EXPECT_FALSE(isExplained());
}

TEST_F(UIGoldShopWindowTest, KeepsTheSizeOfATitleThatIsLeftInItsSpring) {
    auto& window = Find<UIGoldShopWindow>();
    const auto& title = window.GetSceneObject().FindDeepChild("GemsTitle")->GetTransform();
    window.GoToGems();
    // At this moment the title is still away from its normal scale. Hiding the window now must put
    // it back to 1, or it would keep the odd size.
    Wait(0.74f);
    EXPECT_NE(title.GetLocalScale().x, 1);
    window.GetSceneObject().SetActive(false);
    EXPECT_EQ(title.GetLocalScale().x, 1);
}

TEST_F(UIGoldShopWindowTest, HidesExperienceThatHelpsNobody) {
    EXPECT_NE(See("Rows").find("Experience"), std::string::npos);
    Update(R"({ "profile": { "store": { "exp": [] } } })");
    EXPECT_EQ(See("Rows").find("Experience"), std::string::npos);
}

TEST_F(UIGoldShopWindowTest, HasNoBadgeOnceAllWasSeen) {
    Update(
        R"({ "profile": { "activities": { "LOCK_SHOP": 0 }, "piggyBank": { "required": 100, "current": 60, "adsCount": 9 } } })");
    // Six drags of 600 units each move the page along, so that the parts further down come into
    // view as well.
    for (int i = 0; i < 6; i++) Do("drag 600 1000 to 600 1600 in 0.2");
    EXPECT_EQ(widgets::NotificationMarkManager::Instance()[ui::MarkType::GameStore].Count(), 0);
}

}  // namespace
}  // namespace meta
