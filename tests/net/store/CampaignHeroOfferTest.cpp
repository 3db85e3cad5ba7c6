/*
 * Checks the timed offers that appear when a hero is unlocked, and the piggy bank's announcements.
 * The fixture fills the account's store with two packs and replaces the engine's clock, so a test
 * unlocks heroes, moves time on and asks which offer comes next. Store and offers are updated
 * separately: after a change of catalogue or time, the offers notice it at their own UpdateData.
 * Both live in the shared Account::Instance, which also lets a second offer manager pick up what
 * the first one left.
 */
#include "net/store/CampaignHeroOffer.h"

#include "battle/characters/Hero.h"
#include "net/CommandFixture.h"
#include "net/store/PiggyBankManager.h"
#include "net/store/StoreManager.h"
#include "net/tutorial/TutorialManager.h"

namespace net {
namespace {

using battle::HeroEnum;
using std::chrono::minutes;

struct CampaignHeroOfferTest : CommandFixture {
    CampaignHeroOfferTest() {
        // The clock reads the member now at each call, so Pass takes effect at once. With a zero
        // offset, local time equals UTC.
        engine.time.utcClock = [this] { return now; };
        engine.time.utcOffset = [](int64_t) { return 0; };
        // The archer's pack names its own time of 60, while the healer's has none and falls back
        // to the usual length.
        Sell(
            R"([{"id":"archer","time":60,"viewType":"upgrade","chests":[{"chest":{"heroes":[{"type":"Archer"}]}}]},
                 {"id":"healer","viewType":"upgrade","chests":[{"chest":{"heroes":[{"type":"Healer"}]}}]}])");
        Offers().UpdateData();
    }

    CampaignHeroOffer& Offers() { return *Account::Instance->offerManager; }
    void Sell(const std::string& campaign) {
        const base::JsonDocument store(R"({"inapp":{"campaign":)" + campaign + "}}");
        Account::Instance->storeManager->UpdateData(store.Root());
    }
    void Unlock(HeroEnum type) {
        battle::Hero hero("hero");
        hero.heroType = type;
        Offers().UnlockHero(hero);
        Offers().UpdateState();
    }
    // Converts minutes to the tick unit of base::DateTime, the unit in which now is kept.
    void Pass(minutes time) { now += base::DateTime::duration(time).count(); }

    int64_t now = engine::ReadSystemClock();
};

TEST_F(CampaignHeroOfferTest, AHeroBringsHisPacksForAWhile) {
    EXPECT_FALSE(Offers().data.IsNeedShow);
    Unlock(HeroEnum::Knight);  // no pack is sold for this hero
    EXPECT_FALSE(Offers().data.IsNeedShow);
    Unlock(HeroEnum::Healer);
    Unlock(HeroEnum::Archer);
    EXPECT_TRUE(Offers().data.IsNeedShow);
    // The healer was unlocked first, yet the archer's offer is handed out. Taking it also clears
    // the wish to show the other one.
    const auto archer = Offers().GetAvaibleOffer();
    ASSERT_TRUE(archer);
    EXPECT_EQ(archer->id, HeroEnum::Archer);
    EXPECT_FALSE(Offers().data.IsNeedShow);
    EXPECT_FALSE(Offers().GetAvaibleOffer());

    // After its time the offer is shown again at each log-in, as a last chance.
    Pass(minutes(59));
    Offers().UpdateData();
    // Only the healer's offer has ended, because it lasted the usual 20 minutes.
    EXPECT_EQ(Offers().GetAvaibleOffer()->id, HeroEnum::Healer);
    EXPECT_FALSE(archer->IsTimeOut());
    // Together with the 59 minutes before, 61 have passed, which is just over the archer's 60.
    Pass(minutes(2));
    // While a window is open, an update leaves the ended offer unmarked; the same update after it
    // has closed marks it.
    Offers().IsWindowShown = true;
    Offers().UpdateData();
    EXPECT_FALSE(archer->isNeedShow);
    Offers().IsWindowShown = false;
    Offers().UpdateData();
    EXPECT_TRUE(archer->isNeedShow);

    // A purchase ends the offer, but the pack is still sold.
    Account::Instance->storeManager->FindItem("archer")->CompletedPurchase();
    EXPECT_FALSE(archer->active);
    EXPECT_FALSE(archer->IsAvaibleStoreItems());
    Offers().UpdateData();
    EXPECT_TRUE(archer->IsAvaibleStoreItems());
    EXPECT_FALSE(archer->active);
}

// The archer's offer waits until rewards have landed. Meanwhile the player taps the healer's button.
TEST_F(CampaignHeroOfferTest, ATappedOneComesFirst) {
    Unlock(HeroEnum::Healer);
    const auto healer = Offers().GetAvaibleOffer();
    Unlock(HeroEnum::Archer);
    // The healer's offer was already taken once, so without the tap the archer's would be next.
    // Clearing Clicked brings the archer's back, still waiting to be shown.
    Offers().ClickedButton(*healer);
    EXPECT_EQ(Offers().GetAvaibleOffer(), healer);
    Offers().Clicked = nullptr;
    EXPECT_TRUE(Offers().data.IsNeedShow);
    EXPECT_EQ(Offers().GetAvaibleOffer()->id, HeroEnum::Archer);
}

TEST_F(CampaignHeroOfferTest, TheServerKeepsThem) {
    Unlock(HeroEnum::Archer);
    const auto end = Offers().GetAvaibleOffer()->timer;
    // A fresh manager has seen no unlocking, so the active offer and its end time must come from
    // the account's data.
    CampaignHeroOffer next;
    next.UpdateData();
    const auto archer = next.data.campaignOfferHeroes[5];
    EXPECT_EQ(archer->id, HeroEnum::Archer);
    EXPECT_TRUE(archer->active);
    EXPECT_EQ(archer->timer, end);
    // An offer ends when its pack isn't sold any more.
    Sell("[]");
    next.UpdateData();
    EXPECT_FALSE(archer->active);
}

TEST_F(CampaignHeroOfferTest, ThePiggyBankAnnouncesEachPeriodOnce) {
    PiggyBankManager bank;
    std::string told;
    const auto subscription = PiggyBankManager::PiggyBankUpdatedEvent.Add(
        nullptr,
        [&](int32_t from, int32_t to) { told += std::to_string(from) + "-" + std::to_string(to) + " "; });
    const auto update = [&](const char* json, bool initialize = false) {
        const base::JsonDocument data(json);
        bank.UpdateData(data.Root(), initialize);
    };
    // The initial update stores the period's time but announces nothing, even though the values
    // are new.
    update(R"({"required":100,"current":10,"adsCount":3,"validTime":1800000000000})", true);
    EXPECT_EQ(Account::Instance->GetCachedLong("PiggyTime", 0), 1800000000000);
    EXPECT_FALSE(Account::Instance->ContainsCached("PiggyFTime"));
    EXPECT_EQ(told, "");
    // The amount of 120 is reported as 100, because it is capped at the required amount, which
    // this update leaves out and the bank has kept. A missing adsCount, in contrast, falls to
    // zero.
    update(R"({"current":120})");
    EXPECT_EQ(told, "10-100 ");
    EXPECT_EQ(bank.adsCount, 0);
    EXPECT_TRUE(Account::Instance->ContainsCached("PiggyFTime"));
    // The event is static and the handler writes to a local string, so it must be removed before
    // the test ends.
    PiggyBankManager::PiggyBankUpdatedEvent.Remove(subscription);
}

}  // namespace
}  // namespace net
