/*
 * Checks the screen where the player chooses a game mode: its cards, its pages and the list of
 * events. The fixture opens the scene, and the tests change the profile by JSON, tap buttons and
 * compare the texts or the window's current mode. Some states can't be reached that way, so the
 * tests also set the ticket time, lock the interface or copy an event's item.
 */
#include "engine/storage/Preferences.h"
#include "foundation/time/Clock.h"
#include "net/survival/SurvivalManager.h"
#include "shell/SceneFixture.h"
#include "shell/main/ModeItemClanBoss.h"
#include "shell/main/ModeItemDuels.h"
#include "shell/main/ModeWindow.h"
#include "ui/dialogs/UIControlStack.h"

namespace shell {
namespace {

using Mode = ModeWindow::ScreenMode;

struct ModesTest : SceneFixture {
    ModesTest() { Open("modes"); }

    void UpdateProfile(const std::string& members) { Update(R"({ "profile": )" + members + " }"); }
    Mode GetMode() const { return Find<ModeWindow>().GetMode(); }
};

TEST_F(ModesTest, DuelsShowTheLeagueOrWhenTheyOpen) {
    EXPECT_EQ(See("DuelsCard/Stake"), "Blue II\n1130\n");
    UpdateProfile(R"({ "duels": { "league": "EPIC_I", "rating": 2200 } })");
    EXPECT_EQ(See("DuelsCard/Stake"), "Epic I\n2200\n");
    // The level in the data counts from 0, so 4 is shown as level 5.
    UpdateProfile(R"({ "activities": { "OPEN_ARENA": 4 } })");
    EXPECT_EQ(See("DuelsCard/Lock"), "Opens at level 5\n");
}

TEST_F(ModesTest, EachModeHasItsPageAndTheBackKeyLeadsAway) {
    EXPECT_EQ(GetMode(), Mode::MAIN);
    // Each row holds a button, the mode it leads to and the text expected in the head. Two buttons
    // lead to the campaign, and only survival has a title.
    for (const auto& [button, mode, title] : {std::tuple("CampaignButton", Mode::CAMPAIGN, ""),
                                              {"Modes/Picture", Mode::CAMPAIGN, ""},
                                              {"DuelsCard", Mode::DUELS, ""},
                                              {"SurvivalCard", Mode::SURVIVAL, "SURVIVAL\n"}}) {
        Do(std::string("touch ") + button);
        EXPECT_EQ(GetMode(), mode);
        EXPECT_EQ(See("Head"), title);
        EXPECT_EQ(foundation::GetPreferences().GetInt("SelectGameScreen/Mode", 0), static_cast<int>(mode));
        Do("key escape");
        EXPECT_EQ(GetMode(), Mode::MAIN);
    }
    Do("touch CampaignButton");
    Wait(1);
    Do("touch Campaign/Close");
    EXPECT_EQ(GetMode(), Mode::MAIN);
    Do("touch DuelsCard");
    // While the interface is locked the back key does nothing, so the duels stay open.
    ui::UIControlStack::GetActive()->LockInterface();
    Do("key escape");
    EXPECT_EQ(GetMode(), Mode::DUELS);
}

TEST_F(ModesTest, ANewPlayerHasTheCampaignAlone) {
    UpdateProfile(R"({ "tooltips": 3 })");
    EXPECT_EQ(See("DuelsCard") + See("SurvivalCard"), "");
    Do("touch CampaignButton");
    Do("key escape");
    // Without other modes to choose from, the back key doesn't lead to the main page.
    EXPECT_EQ(GetMode(), Mode::CAMPAIGN);
}

TEST_F(ModesTest, TheBossTellsWhatTheClanCanDo) {
    const auto tell = [&](const std::string& boss) {
        UpdateProfile(R"({ "clanBossEvent": { )" + boss + " } }");
    };
    UpdateProfile(R"({ "clan": { "id": "c" } })");
    // Of 1000 damage 300 is done, so 70% of the boss is left.
    tell(R"("state": "ACTIVE", "bossLevel": 3, "targetDamage": 1000, "currentDamage": 300)");
    EXPECT_EQ(See("ClanBoss/Active"), "BOSS LEVEL: 3\n70%\nTo battle!\n");
    UpdateProfile(R"({ "clan": null, "activities": { "OPEN_CLANS": 0 } })");
    EXPECT_EQ(See("ClanBoss/Lock"), "Join a clan\n");
    // The clan is still missing, but the lock now names the level, which comes first.
    UpdateProfile(R"({ "activities": { "OPEN_CLANS": 5 } })");
    EXPECT_EQ(See("ClanBoss/Lock"), "Opens at level 6\n");
}

TEST_F(ModesTest, OnlyWhoLacksALifeWaitsForOne) {
    // The time lies ahead for both counts, so with 3 of 3 lives it is the full count that hides
    // the waiting time.
    net::Account::Instance->survivalManager->ticketTime = foundation::Now() + std::chrono::hours(1);
    for (const int lives : {2, 3}) {
        UpdateProfile(R"({ "survival": { "tickets": )" + std::to_string(lives) + " } }");
        EXPECT_EQ(See("SurvivalCard/Stake"), std::to_string(lives) + "/3\n");
        EXPECT_EQ(See("SurvivalCard/Left").empty(), lives == 3);
    }
}

TEST_F(ModesTest, PagesOfEventsTurnForwardAndBack) {
    auto& events = Find<ButtonsSlider>();
    auto& list = Find<ui::SimpleScrollSnap>();
    events.SetActiveItem(1);
    Wait(1);
    UpdateProfile(R"({ "starsTournament": null })");
    EXPECT_EQ(events.GetActiveButton(), nullptr);
    for (int copies = 0; copies < 2; copies++)
        engine::Instantiate(&Find<ModeItemClanBoss>(), list.GetContent());
    // The data stays the same. The update lets the window take notice of the copied items.
    UpdateProfile("{}");
    std::string pages;
    for (int turn = 0; turn < 6; turn++) {
        pages += std::to_string(list.GetActivePage());
        const auto& marks = events.GetActiveButton()->GetSceneObject().GetParent()->GetChildren();
        // Exactly one mark is enlarged on each page, the one of the current page.
        EXPECT_EQ(std::ranges::count_if(
                      marks, [](const auto& mark) { return mark->GetTransform().GetLocalScale().x > 1; }),
                  1);
        Wait(5);
    }
    // Three pages turn every five seconds and go back from the last one step by step, instead of
    // jumping from 2 to 0.
    EXPECT_EQ(pages, "012101");
    // If the current page disappears, the page before it is shown.
    events.SetActiveItem(2);
    Wait(1);
    list.GetContent()->GetSceneObject().GetChildren().back()->SetActive(false);
    UpdateProfile("{}");
    EXPECT_EQ(list.GetActivePage(), 1);
}

}  // namespace
}  // namespace shell
