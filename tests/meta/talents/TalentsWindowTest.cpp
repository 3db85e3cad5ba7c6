/*
 * Checks the talent window with prepared server replies: the roll over the icons, the lock on the
 * interface, the dialogs for new talents and the price on the button. A reply has to be queued
 * before the upgrade is requested, since the request takes it from the queue. The tests then step
 * through simulated time and look at the window at moments chosen within the animation.
 */
#include "meta/talents/UITalentsWindow.h"

#include <fmt/format.h>

#include "net/talents/TalentManager.h"
#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {
namespace {

struct TalentsWindowTest : SceneFixture {
    TalentsWindowTest() {
        Open("talents");
        window = &Find<UITalentsWindow>();
    }

    // Takes the members of the talent object without their braces. Call it before the click that
    // asks for the upgrade.
    void Answer(const std::string& talent) {
        const base::JsonDocument replies(R"({"UpgradeTalent":{"talent":{)" + talent +
                                         R"(},"deltaPower":10}})");
        player->server->AddReplies(replies.Root());
    }
    // The id of the talent that shows "+1".
    std::string Winner() {
        for (const UITalentIcon* icon : window->GetSceneObject().FindComponentsBelow<UITalentIcon>())
            if (icon->GetSceneObject().FindChild("Add")->IsActive()) return icon->Talent()->Id();
        return "nobody";
    }

    engine::Ref<UITalentsWindow> window;
};

TEST_F(TalentsWindowTest, TheRollStopsAtWhomTheServerNames) {
    const auto& talents = net::Account::Instance->talentManager->Talents();
    for (size_t i = 0; i < 100; i++) {
        // Steps of five make consecutive winners lie apart. With 12 talents, for example, i = 3
        // would give 15 % 12 = 3.
        const std::string id = talents[i * 5 % talents.size()]->Id();
        // The talent doesn't reach a new quality, so no dialog opens.
        Answer(fmt::format(R"("id":"{}","current":2,"required":8,"quality":0)", id));
        window->ClickUpgrade();
        // After 0.9 seconds the roll has stopped at the winner and the interface is still locked.
        // At 0.9 + 1.2 = 2.1 seconds both have been undone, which the next round needs.
        Wait(0.9f);
        ASSERT_EQ(Winner(), id) << i;
        ASSERT_TRUE(ui::UIControlStack::GetActive()->IsInterfaceLocked());
        Wait(1.2f);
        ASSERT_EQ(Winner(), "nobody") << i;
        ASSERT_FALSE(ui::UIControlStack::GetActive()->IsInterfaceLocked());
    }
}

TEST_F(TalentsWindowTest, NothingComesBetweenTwoPoints) {
    const auto& talents = net::Account::Instance->talentManager->Talents();
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    const auto buy = [&](size_t talent, int quality = 0) {
        Answer(fmt::format(R"("id":"{}","current":2,"required":8,"quality":{})", talents[talent]->Id(),
                           quality));
        window->ClickUpgrade();
    };
    buy(0);
    Wait(0.9f);
    buy(1);
    // This is 2 seconds after the first purchase but only 1.1 after the second. The end of the
    // first must neither hide the second winner nor unlock the interface. One more second
    // completes the 2.1 that a single roll is given above.
    Wait(1.1f);
    EXPECT_EQ(Winner(), talents[1]->Id());
    EXPECT_TRUE(stack.IsInterfaceLocked());
    Wait(1);
    EXPECT_FALSE(stack.IsInterfaceLocked());
    // If something else has locked the interface before the reply, it stays locked.
    stack.LockInterface();
    buy(0);
    Wait(3);
    EXPECT_TRUE(stack.IsInterfaceLocked());
    // Takes back the test's own lock, so that the next part starts from an unlocked interface.
    stack.UnlockInterface();
    // While a dialog announces the talent's new quality, the interface also stays locked.
    buy(0, 1);
    Wait(0.9f);
    buy(1);
    Wait(2);
    EXPECT_TRUE(stack.HasControl("UITalentNewQualityDialog"));
    EXPECT_TRUE(stack.IsInterfaceLocked());
}

TEST_F(TalentsWindowTest, CelebratesWhatIsNew) {
    const auto& stack = *ui::UIControlStack::GetActive();
    const auto buy = [&](const char* talent) {
        Answer(talent);
        Do("touch Upgrade");
        // The exact text also proves that one touch sends one request.
        EXPECT_EQ(TakeSent(), "{\"cmd\":\"UpgradeTalent\"}\n");
        Wait(3);
    };
    // With 1 point at quality 0 the talent counts as newly opened. The other tests use 2 points,
    // which open no dialog.
    buy(R"("id":"HeroesHealth","current":1,"required":3,"quality":0)");
    EXPECT_TRUE(stack.HasControl("UITalentOpenedDialog"));
    Do("touch Go");
    Wait(1);
    buy(R"("id":"HeroesHealth","current":0,"required":4,"quality":1)");
    EXPECT_TRUE(stack.HasControl("UITalentNewQualityDialog"));
    Do("touch Go");
    Wait(1);
    // A talent that this client doesn't know.
    buy(R"("id":"Another","current":1,"required":3,"quality":0)");
    EXPECT_TRUE(stack.IsEmpty());
}

TEST_F(TalentsWindowTest, WhatIsTouchedNextTakesTheHintsPlace) {
    Do("touch T10");
    EXPECT_EQ(See("Line/Plate"), "Opens at level 10\n");
    // The second touch must both clear the plate of the first talent and fill the caption with its
    // own.
    Do("touch T5");
    EXPECT_EQ(See("Line/Plate"), "");
    EXPECT_EQ(See("Head/Caption"), "Free spell\n");
}

TEST_F(TalentsWindowTest, WhatIsFreeTakesATouchAtOnce) {
    Answer(R"("id":"HeroesHealth","current":2,"required":8,"quality":0)");
    // Showing the window again must not start the delay that follows a change of price, so the
    // touch comes without any wait.
    window->GetSceneObject().SetActive(false);
    window->GetSceneObject().SetActive(true);
    Do("touch Upgrade");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"UpgradeTalent\"}\n");
}

TEST_F(TalentsWindowTest, OffersAnotherPriceAsTheServerSays) {
    EXPECT_EQ(See("Upgrade"), "Train\nfree\n");
    Update(R"({"profile":{"gold":500,"talents":{"nextPrice":{"t":0,"v":100},"hasAdReset":true}}})");
    // A tap right after the price has changed is ignored, because the player expects a free upgrade.
    Do("touch Upgrade");
    EXPECT_EQ(TakeSent(), "");
    // After this wait the button shows the new price and no longer the free upgrade.
    Wait(1.2f);
    EXPECT_EQ(See("Upgrade"), "Train\n<sprite name=Gold>100\n");
    EXPECT_NE(See("Reset"), "");
    Update(
        R"({"profile":{"talents":{"discount":0.5,"discountTime":1798500000000,"nextPrice":{"t":0,"v":100}}}})");
    // The full price stays visible before the reduced one: 100 * 0.5 = 50.
    EXPECT_EQ(See("Upgrade"), "Train\n<sprite name=Gold>100\n<sprite name=Gold>50\n");
    // Without enough gold no request is sent.
    Update(R"({"profile":{"gold":3}})");
    Do("touch Upgrade");
    // 3 gold don't cover the 50, so the dialog that sells gold opens instead.
    EXPECT_EQ(TakeSent(), "");
    EXPECT_TRUE(ui::UIControlStack::GetActive()->HasControl("BuyGoldDialog"));
}

}  // namespace
}  // namespace meta
