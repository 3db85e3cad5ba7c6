/*
 * Opens the map's screens, taps their buttons and checks the texts, the requests and whether the
 * screen closes. The tests of the boss's reward count eventCompleteAndClose, which must fire once
 * however the screen ends: by a tap, by HideAll or with a chest that is already gone. Requests
 * from the opening count too, unless TakeSent drops them first.
 */
#include "base/json/JsonDocument.h"
#include "meta/map/UIBossRewardScreen.h"
#include "meta/map/UIChallengeDescriptionScreen.h"
#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {
namespace {

using net::Account;

struct MapScreensTest : SceneFixture {
    static bool IsAnyOpen() { return !ui::UIControlStack::GetActive()->IsEmpty(); }
};

TEST_F(MapScreensTest, TheBalloonLeadsToItsLevelOrOpensItsChest) {
    Open("balloon");
    EXPECT_TRUE(Account::Instance->IsHint(Account::Hint::BaloonButton));
    EXPECT_EQ(See("Dungeon"), "Bonus level 4\nThe balloon has found gold. Carry home what you can!\n");
    EXPECT_EQ(See("Chest"), "");
    // Drops what the first scene has sent, so that the check below only concerns the second one.
    TakeSent();
    Open("balloon-chest");
    EXPECT_EQ(See("Dungeon"), "");
    // The balloon's hint is already marked as seen, so no request is sent for it.
    EXPECT_EQ(TakeSent(), "");
    Do("touch Go");
    Wait(0.1f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"BonusOpenChest\"}\n");
    EXPECT_FALSE(IsAnyOpen());
}

TEST_F(MapScreensTest, ABossGivesHisChestOnce) {
    Open("boss-reward");
    int closed = 0;
    Find<UIBossRewardScreen>().eventCompleteAndClose.Add(nullptr, [&] { closed++; });
    Do("touch Go");
    Wait(1);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"CampaignOpenChest\"}\n");
    EXPECT_EQ(closed, 1);
}

TEST_F(MapScreensTest, TheLastBossEndsTheRoad) {
    Open("boss-reward");
    EXPECT_EQ(See("Caption"), "The boss has fallen!\n");
    Open("boss-reward-last");
    EXPECT_EQ(See("Caption"), "The road is yours!\n");
}

TEST_F(MapScreensTest, ABossWhoIsPutAwayKeepsHisChestAndHoldsNobody) {
    Open("boss-reward");
    int closed = 0;
    Find<UIBossRewardScreen>().eventCompleteAndClose.Add(nullptr, [&] { closed++; });
    // Closes the screen without a tap on its button. The event must still fire, or whoever waits
    // for it would be held up, but the chest must not be asked for.
    ui::UIControlStack::GetActive()->HideAll(false);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(TakeSent(), "");
}

TEST_F(MapScreensTest, AChestThatWasOpenedElsewhereIsNotAskedForAgain) {
    Open("boss-reward");
    int closed = 0;
    Find<UIBossRewardScreen>().eventCompleteAndClose.Add(nullptr, [&] { closed++; });
    // The main task now comes without "complete", so there is no chest to ask for. The tap must
    // then close the screen at once, which is why no wait follows it.
    Update(R"({ "profile": { "campaign": { "mainTask": { "quest": 15 } } } })");
    Do("touch Go");
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(TakeSent(), "");
}

TEST_F(MapScreensTest, AChallengeWaitsForAllItsHeroes) {
    struct {
        const char* scene;
        const char* rules;
        size_t heroes;
        bool canBegin;
    } cases[] = {{"challenge", "Only these heroes may fight.\nTwo heroes at most\n", 2, true},
                 {"challenge-missing",
                  "Only these heroes may fight.\nArcher waits at tower 4\nLizard healer waits at tower 62\n",
                  4, false},
                 {"challenge-free", "Three heroes at most\n", 0, true}};
    for (const auto& [scene, rules, heroes, canBegin] : cases) {
        SCOPED_TRACE(scene);
        Open(scene);
        auto& screen = Find<UIChallengeDescriptionScreen>();
        EXPECT_EQ(See("Gains"), rules);
        EXPECT_EQ(See("Forward"), canBegin ? "" : "Show on the map\n");
        EXPECT_EQ(screen.GetSceneObject().FindComponentsBelow<battle_ui::UICharacterCard>().size(), heroes);
        bool hasBegun = false;
        // Sets callbacks of the test's own, of which the second reports that the challenge begins.
        // With heroes missing, the tap on Go must still close the screen but leave hasBegun false.
        screen.UpdateData(Account::Instance->campaign->GetChallengeTower(0),
                          {nullptr, [&] { hasBegun = true; }});
        Do("touch Go");
        Wait(1);
        EXPECT_EQ(hasBegun, canBegin);
        EXPECT_FALSE(IsAnyOpen());
    }
}

}  // namespace
}  // namespace meta
