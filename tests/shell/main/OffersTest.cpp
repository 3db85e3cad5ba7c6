/*
 * Checks the life of hero offers: how a window opens for them, how time, a purchase or a refusal
 * ends them, and how the shop shows them. The tests put packs into the store by JSON or use those
 * of a scene, then follow the window on the active control stack and the offer's entry in the
 * account's offer manager. What has been shown once is kept outside the single CampaignHeroOffer,
 * so tests that depend on it reset it before they open a scene.
 */
#include "meta/map/MapControl.h"
#include "meta/offers/HeroOffers.h"
#include "meta/offers/UICampaignHeroOffer.h"
#include "net/store/StoreManager.h"
#include "shell/SceneFixture.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/UIControlFaders.h"
#include "ui/dialogs/UIControlStack.h"

namespace shell {
namespace {

using namespace meta;
using net::Account;
using ui::UIControlStack;

struct OffersTest : SceneFixture {
    // Sells a single pack for one minute.
    void SellForAMinute() {
        Update(
            R"({ "profile": { "store": { "inapp": { "campaign": [{ "id": "com.velmora.zelvan.archer1", "viewType": "upgrade",
            "time": 1, "chests": [{ "chest": { "heroes": [{ "type": "Archer", "value": 40 }],
            "abilities": [{ "hero": "Archer", "power": 150 }], "gold": 3000 } }] }] } } } })");
    }
    template <class Window = UICampaignHeroOffer>
    static bool IsOpen() {
        // Asks the control stack of the current scene, so a window that has left the stack counts
        // as closed.
        return UIControlStack::GetActive()->GetControl<Window>() != nullptr;
    }
    std::string Time() { return See("Poster/Timer/Label"); }
    static const net::CampaignHeroOffer::ItemHero& Archer() {
        // Looked up anew on each call, so it follows the account's current offer manager. The list
        // needs at least six entries.
        return *Account::Instance->offerManager->data.campaignOfferHeroes[5];
    }
};

TEST_F(OffersTest, AnOfferLives) {
    // The pack has to be on sale before the scene opens, because the window is expected right
    // after that.
    SellForAMinute();
    Open("offer");
    ASSERT_TRUE(IsOpen());
    EXPECT_TRUE(UIControlStack::GetActive()->IsInterfaceLocked());
    // The window grows out of this button when it opens, and shrinks back into it.
    const auto& button = MapControl::Instance->OfferPanel().GetSceneObject();
    auto& fader =
        *Find<UICampaignHeroOffer>().GetSceneObject().FindComponent<ui::UIControlFaderScalePosition>();
    EXPECT_EQ(fader.attachTransform->GetSceneObject().GetParent()->GetParent()->GetParent(), &button);
    using ui::RectTransformExtension::GetScreenPosition;
    // At 0 the window is shrunk to the button, so both places must be less than 1 apart. It is set
    // back to 1 before the close button is touched.
    fader.SetNormalizedValue(0);
    const glm::vec2 window = GetScreenPosition(*fader.targetTransform);
    EXPECT_LT(glm::distance(window, GetScreenPosition(*fader.attachTransform)), 1);
    fader.SetNormalizedValue(1);
    Do("touch Poster/Close");
    Wait(1);
    EXPECT_FALSE(IsOpen());
    const engine::Text& left = *button.FindComponentBelow<engine::Text>();
    // A few seconds of the minute have passed, so the label reads 00:5 and another digit. That
    // last digit is left out because it depends on the exact time.
    EXPECT_NE(left.GetText().find("00</mspace>:<mspace=0.55em>5"), std::string::npos) << left.GetText();
    // After the next log-in the offer is still active, with the same timer.
    net::CampaignHeroOffer next;
    next.UpdateData();
    EXPECT_TRUE(next.data.campaignOfferHeroes[5]->active);
    EXPECT_EQ(next.data.campaignOfferHeroes[5]->timer, Archer().timer);
    // With the second waited above, about 51 of the 60 seconds are over, so nothing opens yet. The
    // next 12 lead to about 63, past the end.
    Wait(50);
    EXPECT_FALSE(IsOpen());

    // After its time the offer is shown as a last chance. Closing it has to be confirmed.
    Wait(12);
    ASSERT_TRUE(IsOpen());
    EXPECT_EQ(See("Poster/Timer"), "Last chance\n");
    Do("touch Poster/Close");
    Wait(1);
    // Cancel keeps the last chance open. Only Ok ends the offer and also removes its button from
    // the map.
    Do("touch UIConfirmCancelOffer/Cancel");
    Wait(1);
    EXPECT_TRUE(IsOpen());
    Do("touch Poster/Close");
    Wait(1);
    Do("touch UIConfirmCancelOffer/Ok");
    Wait(1);
    EXPECT_FALSE(IsOpen());
    EXPECT_FALSE(Archer().active);
    EXPECT_FALSE(button.FindComponentBelow<OfferUpgradeHeroButton>());
}

TEST_F(OffersTest, APurchaseEndsIt) {
    int price = 1;
    for (const char* const id : {"com.velmora.zelvan.archer1", "com.velmora.zelvan.archer2"}) {
        const auto product = std::make_shared<net::Product>();
        // The first pack costs 1 and the second 2, so archer2 is the dearer one. The prices have
        // to be known before the window opens, since it chooses its first page by them.
        product->localizedPrice = price++;
        Account::Instance->storeManager->FindItem(id)->SetProduct(product);
    }
    Open("offer");
    ASSERT_TRUE(IsOpen<UICampaignHeroOfferDouble>());
    auto& window = Find<UICampaignHeroOfferDouble>();
    // The window begins with the more expensive of its two packs.
    EXPECT_EQ(See("Hero/Count"), "140\n");
    // Neither -1 nor 7 is a page of this window. They lead to the nearest one, the cheaper and the
    // dearer pack. If the pages went round, both would show the same pack, as the numbers differ
    // by 8.
    window.OnClickPage(-1);
    EXPECT_EQ(See("Hero/Count"), "40\n");
    window.OnClickPage(7);
    EXPECT_EQ(See("Hero/Count"), "140\n");
    const auto dearer = Account::Instance->storeManager->FindItem("com.velmora.zelvan.archer2");
    // The payment lasts from here until CompletedPurchase, and in between a tap on the other pack
    // is ignored.
    dearer->ProcessPurchase(dearer->Product);
    Do("touch Choice/First");
    Wait(0.1f);
    EXPECT_EQ(See("Hero/Count"), "140\n") << "the pack can't be changed during a payment";
    dearer->CompletedPurchase();
    EXPECT_TRUE(window.IsHidden());
    // A late tap on the hidden window must neither open an offer nor make the finished one active
    // again.
    window.OnClickPage(0);
    Wait(2);
    EXPECT_FALSE(IsOpen());
    EXPECT_FALSE(Archer().active);
}

TEST_F(OffersTest, ALostLinkBringsNoWindowBack) {
    // The function returns a reference to a flag that all offers share, so a value left by an
    // earlier test would keep the window from opening.
    net::CampaignHeroOffer::IsShownOnceStarterPack() = false;
    Open("offer-starter");
    ASSERT_TRUE(IsOpen<UICampaignHeroOfferStarterPack>());
    const auto starter = Account::Instance->offerManager->data.starterPackOfferHeroes.front();
    // Each log-in creates another CampaignHeroOffer.
    net::CampaignHeroOffer next;
    next.UpdateData();
    // The new object finds the offer active with the same timer, but doesn't ask for its window
    // again.
    EXPECT_FALSE(next.data.IsNeedShow || next.data.IsNeedShowStarterPack);
    EXPECT_TRUE(next.data.starterPackOfferHeroes.front()->active);
    EXPECT_EQ(next.data.starterPackOfferHeroes.front()->timer, starter->timer);
}

TEST_F(OffersTest, WhatNoWindowShowsIsForgotten) {
    Update(R"({ "profile": { "store": { "inapp": { "campaign": [{ "id": "odd", "viewType": "chests",
        "chests": [{ "chest": { "heroes": [{ "type": "Archer", "value": 40 }] } }] }] } } } })");
    Open("offer");
    EXPECT_TRUE(complaints.starts_with("No window shows the offer")) << complaints;
    // This complaint is expected, so it is removed from the record once it has been checked.
    complaints = "";
    EXPECT_TRUE(UIControlStack::GetActive()->IsEmpty());
    // The offer must not count as shown, although it was chosen for a window that doesn't exist.
    EXPECT_FALSE(Account::Instance->offerManager->IsWindowShown);
    EXPECT_FALSE(Archer().active);
}

TEST_F(OffersTest, TheShopShowsItsOwnOnes) {
    using net::CampaignHeroOffer;
    // Both flags are reset, because the shop shows each of the two offers only once.
    CampaignHeroOffer::IsShownOnceStarterPack() = CampaignHeroOffer::IsShownOnceUpgradePack() = false;
    Open("main");
    Update(R"({ "profile": { "tooltips": 11, "activities": { "LOCK_SHOP": 0 } } })");
    Do("touch Row/Store");
    Wait(0.5f);
    Account::Instance->offerManager->UpdateData();
    HeroOffers::ShowInStore();
    Wait(0.5f);
    ASSERT_TRUE(IsOpen());
    EXPECT_EQ(See("Poster/Ribbon"), "A spell of 195%\n");
    HeroOffers::ShowInStore();
    // The window is still open, so the second call adds nothing to the stack.
    EXPECT_EQ(UIControlStack::GetActive()->GetStack(true).size(), 1u);
    UIControlStack::GetActive()->HideAll(false);
    Wait(0.1f);
    HeroOffers::ShowInStore();
    EXPECT_TRUE(IsOpen<UICampaignHeroOfferStarterPack>());
    UIControlStack::GetActive()->HideAll(false);
    Wait(0.1f);
    // Both offers have had their turn, so this call opens nothing.
    HeroOffers::ShowInStore();
    EXPECT_TRUE(UIControlStack::GetActive()->IsEmpty());
}

}  // namespace
}  // namespace shell
