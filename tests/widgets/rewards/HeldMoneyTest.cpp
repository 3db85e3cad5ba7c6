/*
 * Checks that gold held back for flying icons is neither lost nor returned twice. The random test
 * performs thousands of actions and after each compares the visible balance with the real one
 * minus the amounts in flying, its own record of icons under way. The other tests use HoldBack
 * directly, without icons.
 */
#include <random>

#include "widgets/rewards/BarFixture.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/RewardItemCreator.h"

namespace widgets {
namespace {

struct HeldMoneyTest : BarFixture {
    net::CurrencyController& gold = Mine().goldController;
    struct Flying {
        engine::Ref<RewardItem> item;
        int64_t amount;
    };
    std::vector<Flying> flying;
    // The fixed seed makes the choices repeat from run to run, so a failure can be reproduced by
    // its step number.
    std::mt19937 random{7};

    int Choose(int count) { return std::uniform_int_distribution(0, count - 1)(random); }

    // Removes icons that have landed or were destroyed, because the counter already includes their amounts.
    void Forget() {
        // An empty reference means a destroyed icon, an empty eventAppearTarget one that has
        // landed.
        std::erase_if(flying, [](const Flying& one) { return !one.item || !one.item->eventAppearTarget; });
    }
    int64_t CountHeld() {
        Forget();
        int64_t held = 0;
        for (const Flying& one : flying) held += one.amount;
        return held;
    }
    void Earn(bool isStarted) {
        const int64_t amount = 1 + Choose(500);
        // The real balance rises first and creating the icon holds the same amount back, so the
        // visible balance stays put even if the icon is never started.
        gold.UpdateValue(gold.Real() + amount);
        RewardItem* const item = RewardItemCreator::CreateGold(amount);
        flying.push_back({item, amount});
        if (isStarted) item->StartAnimation(Choose(2) == 0, TypeStartAnimation(Choose(3)), true);
    }
    void Destroy() {
        if (flying.empty()) return;
        // Relies on flying holding no empty references, which is why Forget must run between two
        // calls; CountHeld does so after each Act.
        engine::DestroyNow(&flying[Choose(static_cast<int>(flying.size()))].item->GetSceneObject());
    }
    void Act() {
        switch (Choose(9)) {
            case 0:
                // Changes the balance by -900 to 1099, independently of the icons.
                return gold.UpdateValue(gold.Real() + Choose(2000) - 900), void();
            case 1:
                return Earn(true);
            case 2:
                return Earn(false);
            case 3:
                return Destroy();
            case 4:
                return bar->GetSceneObject().SetActive(!bar->GetSceneObject().IsActive());
            case 5:
                if (Choose(8) == 0) ui::UIFlyingRewardBase::ClearAllFXs();
                return Wait(0.02f);
            default:
                return Wait(0.1f * static_cast<float>(Choose(8)));
        }
    }
};

// Whatever happens to the icons, the counter must lack exactly what is still flying, and nothing at the end.
TEST_F(HeldMoneyTest, AlwaysComesBackOnce) {
    for (int i = 0; i < 3000; i++) {
        Act();
        engine.Step(0);  // frees icons that were destroyed before their first frame
        ASSERT_EQ(gold.Visual(), gold.Real() - CountHeld()) << "after " << i;
    }
    bar->GetSceneObject().SetActive(true);
    while (!flying.empty()) {
        Destroy();
        Forget();
    }
    Wait(3);
    EXPECT_EQ(gold.Visual(), gold.Real());
    const int64_t shown = gold.Real();
    EXPECT_EQ(Read("Gold/Amount"),
              shown < 100'000 ? std::to_string(shown) : std::to_string(shown / 1000) + "K");
}

TEST_F(HeldMoneyTest, ComesBackFromWhatNobodyHoldsAnyMore) {
    auto held = HoldBack(&net::Account::goldController, 300);
    // The copy shares the hold, so clearing the first one releases nothing: 1000 - 300 = 700 until
    // the copy is called. A further call adds nothing.
    const auto copy = held;
    held = {};
    EXPECT_EQ(gold.Visual(), 700);
    copy();
    EXPECT_EQ(gold.Visual(), 1000);
    copy();
    EXPECT_EQ(gold.Visual(), 1000);
    // The result is discarded, so the hold ends at once.
    HoldBack(&net::Account::goldController, 300);
    EXPECT_EQ(gold.Visual(), 1000);
}

TEST_F(HeldMoneyTest, OfOneLogInIsNothingToTheNext) {
    const auto held = HoldBack(&net::Account::goldController, 300);
    net::Account::Instance = std::make_shared<net::Account>();
    held();
    // The hold belongs to the old account. Returning it to the new one would show 300 instead of
    // 0.
    EXPECT_EQ(Mine().goldController.Visual(), 0);
}

}  // namespace
}  // namespace widgets
