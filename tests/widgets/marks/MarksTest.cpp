#include "engine/resources/Resources.h"
#include "engine/text/Text.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/AccountFixture.h"
#include "net/account/Activities.h"
#include "net/heroes/HeroManager.h"
#include "net/shell/IRewardedAds.h"
#include "net/tutorial/TutorialManager.h"
#include "widgets/marks/NotificationCircleMark.h"
#include "widgets/marks/NotificationMarkManager.h"

namespace widgets {
namespace {

using ui::MarkType;

// Lets a test decide whether an advertisement is ready. Setting isReady tells nobody; the test has
// to raise available as well.
struct Ads : net::IRewardedAds {
    bool IsReady() override { return isReady; }
    void Show(net::AdType, engine::Event<>, engine::Event<>) override {}
    engine::Event<>& AvailableEvent() override { return available; }

    bool isReady = false;
    engine::Event<> available;
};

struct MarksTest : net::AccountFixture {
    MarksTest() {
        auto container = std::make_shared<foundation::IoCContainer>();
        // The container refers to the fixture's own object, so a later change of ads.isReady is
        // seen by the marks.
        container->RegisterSingleton<net::IRewardedAds>(ads);
        foundation::ObjectExtensions::SetActive(container);
        Document(R"({ "profile": { "level": 9, "tooltips": 11 } })", true);
        net::Events::EventAccountUpdated();
    }
    // Runs before the members are destroyed, so the container isn't left active with an object
    // that is gone.
    ~MarksTest() override { foundation::ObjectExtensions::SetActive(nullptr); }

    int Count(MarkType type) { return marks[type].Count(); }
    // Returns the text of the badge, or nothing while it is hidden.
    std::string See() {
        const auto& content = *badge->GetSceneObject().FindChild("Badge");
        return content.IsActive() ? content.FindChild("Count")->FindComponent<engine::Text>()->GetText() : "";
    }
    void MakeBadge(const std::string& type) {
        engine.resources.Add("Badge", [type] {
            return R"({ "NotificationCircleMark": { "markType": ")" + type +
                   R"(", "content": "Badge", "textPro": "Badge/Count", "hideTween": "Badge" },
                      "children": { "Badge": { "rect": "fill", "CanvasGroup": {}, "AlphaScaleTween": {}, "children": { "Count": { "Text": "" } } } } })";
        });
        badge = &engine::Instantiate(engine.resources.Load<NotificationCircleMark>("Badge"));
        // One frame, so that the badge has taken up its mark before the first check.
        engine.Step(0.02f);
    }
    void Wait(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.02f) engine.Step(0.02f);
    }

    Ads ads;
    NotificationMarkManager& marks = NotificationMarkManager::Instance();
    engine::Ref<NotificationCircleMark> badge;
};

TEST(MarkTest, TellsWhatChangesAndIsHiddenUntilThereIsMore) {
    Mark mark;
    std::string seen;
    mark.changed.Add(nullptr, [&] { seen += std::to_string(mark.Count()) + ' '; });
    const auto after = [&](auto change) {
        change();
        return std::exchange(seen, {});
    };
    EXPECT_EQ(after([&] { mark.SetCount(3); }), "3 ");
    // Setting the same count again isn't reported.
    EXPECT_EQ(after([&] { mark.SetCount(3); }), "");
    EXPECT_EQ(after([&] { mark.SetHidden(true); }), "0 ");
    // A hidden mark counts as 0. Going from 3 down to 2 is reported but doesn't bring it back.
    EXPECT_EQ(after([&] { mark.SetCount(2); }), "0 ");
    EXPECT_TRUE(mark.ShouldBeHidden());
    // More than the 2 it had, so the mark is shown again. That is reported first, still with the
    // old count, and then the new count follows.
    EXPECT_EQ(after([&] { mark.SetCount(4); }), "2 4 ");
}

TEST_F(MarksTest, CountWhatWaitsForThePlayer) {
    // A count can be negative. A badge shows -1 as "!".
    EXPECT_EQ(Count(MarkType::ClanBossEvent), -1);
    const int before = Count(MarkType::Play);
    Update(R"({ "bonuses": { "list": [ { "chest": 1 }, { "chest": 1 } ] } })");
    EXPECT_EQ(Count(MarkType::Map), 2);
    // The sum for Play includes the map, so it grows by the same two chests.
    EXPECT_EQ(Count(MarkType::Play), before + 2);
    Update(R"({ "dailyRewards": { "baseList": [ { "type": "GOLD", "value": 50, "days": 0 },
                                                { "type": "GOLD", "value": 50, "days": 1 } ] } })");
    net::Events::EventAccountUpdated();
    // Of the two rewards, the one with 0 days left counts and the one with 1 doesn't.
    EXPECT_EQ(Count(MarkType::DailyReward), 1);
    EXPECT_EQ(Count(MarkType::DailyRewardAndTasks), 1);
}

TEST_F(MarksTest, TheBarrackCountsHeroesACupAndInItsShowRoomTalents) {
    const auto count = [&] {
        // Makes the mark count again; the tests rely on it after a change of the data or of the
        // setting.
        net::HeroManager::EventHeroesUpdated();
        return Count(MarkType::HeroesAndCupAndMoney);
    };
    const int before = count();
    Update(
        R"({ "talents": { "nextPrice": null, "talentsArray": [{ "id": "HeroesHealth", "current": 1, "required": 3 }] },
                "cups": [{ "name": "CUP1", "active": true, "conditions": [{ "name": "TOWERS", "progress": 14, "required": 14 }] }] })");
    // The cup adds one, as its condition is met with 14 of 14. The talents don't count yet, since
    // the show room is off.
    EXPECT_EQ(count(), before + 1);
    foundation::ApplicationSettings::IsShowRoomActive.SetValue(true);
    EXPECT_EQ(count(), before + 2);
    Update(R"({ "talents": { "nextPrice": { "t": 0, "v": 100 } } })");
    // Now that there is a next price, the talents no longer count, and the cup remains.
    EXPECT_EQ(count(), before + 1);
    // The setting is static and would otherwise stay on for later tests.
    foundation::ApplicationSettings::IsShowRoomActive.SetValue(false);
}

TEST_F(MarksTest, CountWhatTheShopGives) {
    Update(
        R"({ "adsBonuses": { "freeGold": { "count": 3 }, "freeExp": { "count": 1 }, "freeChest": { "count": 1 } },
                "piggyBank": { "required": 100, "current": 50, "adsCount": 2 } })");
    // Expects the sum of the free gifts, here 3 + 1 + 1 = 5, and the count of the piggy bank. The
    // store's mark has to be the total of both.
    const auto isCounted = [&](int free, int piggy) {
        net::TutorialManager::eventStateChanged();
        EXPECT_EQ(Count(MarkType::FreeGold), free > 0 ? 3 : 0);
        EXPECT_EQ(Count(MarkType::Piggy), piggy);
        EXPECT_EQ(Count(MarkType::GameStore), free + piggy);
    };
    // A piggy bank that is exactly half full, 50 of 100, doesn't count. From 51 on it adds its two
    // advertisements.
    isCounted(5, 0);
    Update(R"({ "piggyBank": { "required": 100, "current": 51, "adsCount": 2 } })");
    isCounted(5, 2);
    // With the lock at 99 the shop gives nothing, so the marks are empty. The value is static and
    // is put back right after the check.
    const int32_t before = std::exchange(net::Activities::ShopLockValue, 99);
    isCounted(0, 0);
    net::Activities::ShopLockValue = before;
    Update(
        R"({ "adsBonuses": { "freeGold": { "count": 0 }, "freeExp": { "count": 0 }, "freeChest": { "count": 0 } } })");
}

TEST_F(MarksTest, SumsLackWhatIsHidden) {
    net::Events::NewMessageSupportDesk();
    net::Events::NewMessageSupportDesk();
    EXPECT_EQ(Count(MarkType::Settings), 2);
    marks.SetMarkHidden(MarkType::NewMessageSupportDesk, true);
    EXPECT_EQ(Count(MarkType::Settings), 0);
    marks.SetMarkHidden(MarkType::NewMessageSupportDesk, false);
    // Showing the mark again doesn't bring the two old messages back.
    EXPECT_EQ(Count(MarkType::Settings), 0);
    marks.ClearSupportDeskMessagesCounter();
    net::Events::NewMessageSupportDesk();
    // Counting starts from one again after the counter was cleared.
    EXPECT_EQ(Count(MarkType::Settings), 1);
    marks.ClearSupportDeskMessagesCounter();
}

TEST_F(MarksTest, ABadgeFollowsItsMark) {
    MakeBadge("StarsTournament");
    Mark& tournament = marks[MarkType::StarsTournament];
    EXPECT_EQ(See(), "");
    tournament.SetCount(-1);
    EXPECT_EQ(See(), "!");
    tournament.SetCount(5);
    EXPECT_EQ(See(), "5");
    tournament.SetHidden(true);
    EXPECT_EQ(See(), "5") << "the badge is still fading out";
    Wait(0.5f);
    EXPECT_EQ(See(), "");
    tournament.SetCount(6);
    // The count has risen from 5 to 6, which ends the hiding, and the badge is back at once.
    EXPECT_EQ(See(), "6");
    badge->GetSceneObject().SetActive(false);
    tournament.SetCount(0);
    // An inactive badge doesn't follow its mark and keeps the old count. It catches up when it is
    // activated.
    EXPECT_EQ(badge->GetCount(), 6);
    badge->GetSceneObject().SetActive(true);
    EXPECT_EQ(See(), "");
}

TEST_F(MarksTest, SomeAreShownOnlyWhileAnAdvertisementCanBeSeen) {
    MakeBadge("FreeGold");
    marks[MarkType::FreeGold].SetCount(2);
    // The count alone isn't enough for this type of mark, as no advertisement is ready yet.
    EXPECT_EQ(See(), "");
    ads.isReady = true;
    ads.available();
    EXPECT_EQ(See(), "2");
    badge->GetSceneObject().SetActive(false);
    // The event has no listeners left: the badge stops listening when it is switched off.
    EXPECT_FALSE(ads.available);
    marks[MarkType::FreeGold].SetCount(0);
}

}  // namespace
}  // namespace widgets
