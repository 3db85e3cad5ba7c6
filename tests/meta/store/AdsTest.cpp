/*
 * Runs AdsManager::Show through its outcomes and writes down when the caller hears of the close
 * and of the reward. The supply of advertisements is switched in PictureAds, and a case may end in
 * one of the game's own advertisements or in a chest. A bar in the expected text marks a moment
 * within the case, so it shows what came before and after it.
 */
#include "engine/scene/ComponentLists.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "meta/store/StoreFixture.h"
#include "net/services/PictureAds.h"

namespace meta {
namespace {

using Supply = net::PictureAds::Supply;
using net::Account;
using net::AdsManager;

struct AdsTest : StoreFixture {
    AdsTest() { AdsManager::Create(); }
    // The supply belongs to a shared object, so it is restored for later tests.
    ~AdsTest() override { net::PictureAds::Get().SetSupply(Supply::Ready); }

    // Closes the video after the given time. The cases use 14 and 16 seconds, on either side of
    // the point where the reward is earned.
    void Watch(double seconds) {
        Wait(static_cast<float>(seconds));
        engine.components.Find<net::VideoAd>().front()->Close();
    }
    void LeaveOwnAd() {
        Wait(1);
        Do("touch UICustomAd/Page/Head/Close");
        Wait(1);
    }
};

// AdsManager::Show() calls the caller's events in this order.
TEST_F(AdsTest, KeepTheirOrder) {
    struct Case {
        const char* name;
        std::function<void()> prepare, play;
        const char* order;
    };
    Account& account = *Account::Instance;
    std::string order;
    // The returned function keeps its own copy of the value, because it runs after this call has
    // ended.
    const auto supply = [](Supply value) { return [value] { net::PictureAds::Get().SetSupply(value); }; };
    // The cases share one account and run in this order. What a case sets stays for the next: the
    // supply set to None, for instance, also serves the cases below it.
    const Case cases[] = {
        {"an account without them", [&] { account.AdsFree = true; }, [] {}, "close reward "},
        {"watched to its end", [&] { account.AdsFree = false; }, [&] { Wait(21); }, "reward close "},
        {"closed early", {}, [&] { Watch(14); }, "close "},
        {"closed late", {}, [&] { Watch(16); }, "reward close "},
        {"one of our own is due",
         [&] {
             // With a period of 2 and the counter at zero, one of our own follows this video. The
             // reward then waits until that one is closed.
             account.SelfAdPeriod = 2;
             AdsManager::shownAdsCounter.SetValue(0);
         },
         [&] {
             Wait(21);
             order += "| ";
             LeaveOwnAd();
         },
         "close | reward "},
        {"the service fails", supply(Supply::Fails), [] {}, "close "},
        {"none is ready", supply(Supply::None),
         [&] {
             // LeaveOwnAd() waits one more second before it taps, so together the advertisement is
             // seen for its full duration.
             Wait(static_cast<float>(account.SelfAdDuration) - 1);
             order += "| ";
             LeaveOwnAd();
         },
         "| close reward "},
        {"our own sells its pack",
         {},
         [&] {
             Wait(1);
             Do("touch Buy");
             Wait(1);
             Do("touch Pay");
             Wait(3);
             order += "| ";
             // The bought pack opens a chest, and the reward waits for it to close. The test
             // raises that event itself.
             UIOpenChestControl::StaticEventClose(*ui::UIControl::Load<UIOpenChestControl>());
         },
         "close | reward "},
        {"the same where something holds the interface, and with it the chest",
         [&] { ui::UIControlStack::GetActive()->LockInterface(); },
         [&] {
             Wait(1);
             Do("touch Buy");
             Wait(1);
             Do("touch Pay");
             Wait(3);
             ui::UIControlStack::GetActive()->UnlockInterface();
         },
         "close reward "},
        {"we have none either", [&] { Update(R"({ "profile": { "store": { "inapp": { "ads": [] } } } })"); },
         [] {}, "close reward "},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        order.clear();
        // Several cases leave this function empty, and calling an empty std::function throws.
        if (test.prepare) test.prepare();
        AdsManager::Show(net::AdType::FreeGold, {nullptr, [&] { order += "close "; }},
                         {nullptr, [&] { order += "reward "; }});
        test.play();
        EXPECT_EQ(order, test.order);
        // Waits until the next advertisement is ready.
        Wait(6);
    }
}

}  // namespace
}  // namespace meta
