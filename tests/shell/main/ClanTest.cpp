#include <fmt/format.h>

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/InputField.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/clans/ClanInfoView.h"
#include "meta/clans/ClanMessageView.h"
#include "meta/clans/ClanWindow.h"
#include "meta/clans/MemberItems.h"
#include "meta/clans/boss/ClanBossScreen.h"
#include "net/account/Profile.h"
#include "net/clans/Clan.h"
#include "shell/SceneFixture.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace shell {
namespace {

struct ClanTest : SceneFixture {
    // The gallery's server refuses these requests, so a second tap has to send them again.
    void ExpectTwice(const std::string& button, const std::string& command) {
        for (int i = 0; i < 2; ++i) {
            Do("touch " + button);
            Wait(1);
            EXPECT_EQ(TakeSent(), "{\"cmd\":" + command + "}\n");
        }
    }
    void ChangeClan(const std::string& members) {
        Update(R"({ "profile": { "clan": { "id": "7", )" + members + " } } }");
    }
};

TEST_F(ClanTest, OffersWhatIsRefusedAgain) {
    Open("clan");
    Do("touch Dots/Daily");
    Wait(1);
    ChangeClan(
        R"("dailyTask": { "conditions": [{ "id": 1, "name": "EXP", "reward": 1, "required": 20, "progress": 25 }] })");
    TakeSent();
    ExpectTwice("Daily/Task/Way/Add", R"("ClanDailyComplete")");
    EXPECT_NE(See("Daily/Task").find("4/9"), std::string::npos) << See("Daily/Task");
}

// A battle that begins removes all flying rewards.
TEST_F(ClanTest, CountsAStarThatNeverLands) {
    Open("clan");
    Do("touch Dots/Daily");
    Wait(1);
    ChangeClan(
        R"("dailyTask": { "conditions": [{ "id": 1, "name": "EXP", "reward": 1, "required": 20, "progress": 25 }] })");
    const base::JsonDocument replies(
        R"({ "ClanDailyComplete": { "profile": { "clan": { "id": "7", "dailyTask": { "progress": 5 } } } } })");
    player->server->AddReplies(replies.Root());
    // The star needs the resource panel, because it flies to the chest there.
    foundation::ObjectExtensions::SetActive(std::make_shared<foundation::IoCContainer>());
    engine::Instantiate(engine.resources.Load<engine::SceneObject>("UIControls/UIResourceWindow"));
    Do("touch Daily/Task/Way/Add");
    Wait(0.5f);
    EXPECT_NE(See("Daily/Task").find("4/9"), std::string::npos) << See("Daily/Task");
    ui::UIFlyingRewardBase::ClearAllFXs();
    Wait(0.1f);
    EXPECT_NE(See("Daily/Task").find("5/9"), std::string::npos) << See("Daily/Task");
    foundation::ObjectExtensions::SetActive(nullptr);
}

TEST_F(ClanTest, KeepsAPrizeThatIsRefused) {
    Open("boss-prize");
    TakeSent();
    ExpectTwice("Prize/Reward/Claim", R"("ClanBossGetReward")");

    // The screen can't be closed while the prize flies. Later the back key first closes the records over it.
    const base::JsonDocument replies(R"({ "ClanBossGetReward": { "reward": { "gold": 1000 } } })");
    player->server->AddReplies(replies.Root());
    engine::Instantiate(engine.resources.Load<engine::SceneObject>("UIControls/UIResourceWindow"));
    Do("touch Prize/Reward/Claim");
    Wait(0.5f);
    Do("key escape");
    EXPECT_FALSE(Find<meta::ClanBossScreen>().IsHidden());
    Do("touch Records");
    Wait(3.5f);
    Do("key escape");
    EXPECT_FALSE(Find<meta::ClanBossScreen>().IsHidden());
    Do("key escape");
    EXPECT_TRUE(Find<meta::ClanBossScreen>().IsHidden());
}

TEST_F(ClanTest, ChangesOnlyWhatThePlayerHasChanged) {
    Open("clan-info");
    Do("touch Tabs/Items/Settings");
    Wait(0.5f);
    TakeSent();
    Do("touch Level/More");
    // Another member changes other settings at this moment.
    ChangeClan(R"("name": "Day Watch", "title": "We sleep")");
    Do("touch Save");
    Wait(0.5f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"ClanUpdateSettings\",\"id\":\"7\",\"joinLevel\":6}\n");
}

// The player may join or leave a clan while the tab is open, closed or being opened.
TEST_F(ClanTest, ShowsOnePageAtATime) {
    Open("clan");
    const auto& window = Find<meta::ClanWindow>();
    engine::SceneObject& tab = window.GetSceneObject();
    const auto isSeen = [&](const char* page) {
        const engine::SceneObject& object = *tab.FindChild(page);
        return object.IsActiveInHierarchy() && object.FindComponent<engine::CanvasGroup>()->GetAlpha() == 1;
    };
    constexpr int steps = 4;
    for (int way = 0; way < 81; way++) {
        std::string told;
        for (int step = 0, rest = way; step < steps; step++, rest /= 3) {
            if (rest % 3 == 0) {
                const bool leaves = net::Account::Instance->HasClan();
                const base::JsonDocument change(
                    leaves
                        ? R"({ "profile": { "clan": null } })"
                        : R"({ "profile": { "clan": { "id": "7", "name": "Lanterns", "members": [] } } })");
                Player::Change(change.Root());
                net::Events::EventAccountUpdated();
                told += leaves ? "leaves, " : "joins, ";
            } else if (rest % 3 == 1) {
                tab.SetActive(!tab.IsActive());
                told += tab.IsActive() ? "comes, " : "goes, ";
            } else {
                Wait(0.1f);
                told += "waits, ";
            }
        }
        tab.SetActive(true);
        Wait(0.5f);
        const bool hasClan = net::Account::Instance->HasClan();
        EXPECT_EQ(isSeen("Own"), hasClan) << told;
        EXPECT_EQ(isSeen("Start"), !hasClan) << told;
        EXPECT_NE(tab.FindChild("Own")->IsActive(), tab.FindChild("Start")->IsActive()) << told;
    }
}

// After the list has changed, the row beside the open menu shows another member.
TEST_F(ClanTest, AMembersMenuStaysHis) {
    Open("clan-info");
    const auto& members = net::Account::Instance->clan->members;
    auto& row = *Find<meta::ClanInfoView>().GetSceneObject().FindComponentsBelow<meta::ClanItemContent>()[1];
    row.UpdateData(members[1], 1);
    row.Click();
    Wait(0.5f);
    row.UpdateData(members[2], 1);
    Do("touch Content/Kick");
    Wait(0.5f);
    const std::string question = See("UIConfirmationDialog");
    EXPECT_NE(question.find(members[1]->profile->name), std::string::npos) << question;
}

// The rows are sorted by rank, so after a promotion another member moves to the tapped row.
TEST_F(ClanTest, ASecondTapPromotesNobodyElse) {
    for (const bool hasSomebodyLeft : {false, true}) {
        SCOPED_TRACE(hasSomebodyLeft);
        Open("clan-info");
        Do("touch Days");
        if (hasSomebodyLeft) net::Account::Instance->clan->RemoveMember("9010");
        Update("{}");
        const base::JsonDocument replies(
            R"({ "ClanRank": { "profile": { "clan": { "id": "7", "members": [{ "id": "9003", "rank": "GENERAL" }] } } } })");
        player->server->AddReplies(replies.Root());
        Wait(1);
        TakeSent();
        const auto tap = [&] {
            constexpr size_t row = 4;
            Find<meta::ClanInfoView>()
                .GetSceneObject()
                .FindComponentsBelow<meta::RoleControlPanel>()[row]
                ->ClickRankUp();
            Wait(0.2f);
            return TakeSent();
        };
        EXPECT_EQ(tap(), "{\"cmd\":\"ClanRank\",\"profileID\":\"9003\",\"type\":\"up\"}\n");
        EXPECT_EQ(tap(), "");
        Wait(0.5f);
        EXPECT_EQ(tap(), "{\"cmd\":\"ClanRank\",\"profileID\":\"9004\",\"type\":\"up\"}\n");
    }
}

// The next member immediately moves up to the same row, so a second tap would expel them, too.
TEST_F(ClanTest, AsksBeforeSomebodyIsThrownOut) {
    Open("clan-info");
    Do("touch Days");
    Wait(0.5f);
    TakeSent();
    Do("touch Roles/Kick");
    Wait(0.5f);
    EXPECT_EQ(TakeSent(), "");
    Do("touch UIConfirmationDialog/Ok");
    Wait(0.5f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"ClanKick\",\"profileID\":\"9001\"}\n");
}

// The player is expelled while a menu of the clan's page is open.
TEST_F(ClanTest, AMenuGoesWithTheClan) {
    Open("clan");
    Do("touch Dots/Daily");
    Wait(1);
    Find<meta::ClanWindow>().GetSceneObject().FindComponentBelow<meta::ClanItemContent>()->Click();
    Wait(0.5f);
    EXPECT_NE(See("Content/Profile"), "");
    Update(R"({ "profile": { "clan": null } })");
    Wait(1);
    EXPECT_EQ(See("Content/Profile"), "");
}

// The back key discards the typed notice. Only the edit button sends it.
TEST_F(ClanTest, AnnouncesOnlyWhatIsDone) {
    for (const auto& [end, sent] :
         {std::pair{"key escape", ""}, {"touch Notice/Edit", R"({"cmd":"ClanNotice","message":"Come"})"}}) {
        Open("clan");
        Do("touch Notice/Edit");
        TakeSent();
        Find<meta::ClanMessageView>().GetSceneObject().FindComponentBelow<engine::InputField>()->SetText(
            "Come");
        Do(end);
        Wait(0.1f);
        EXPECT_EQ(TakeSent(), *sent ? std::string(sent) + "\n" : "") << end;
    }
}

// The player taps the edit button but types nothing. The same button also ends the input.
TEST_F(ClanTest, ANoticeStaysAsItWas) {
    for (const char* const end : {"touch Dots/Notice", "touch Notice/Edit"}) {
        Open("clan");
        Do("touch Notice/Edit");
        Do(end);
        EXPECT_NE(See("Notice/Ok"), "") << end;
    }
}

TEST_F(ClanTest, TheBossGoesWithTheClan) {
    Open("boss-fight");
    EXPECT_NE(See("Fight"), "");
    Update(R"({ "profile": { "clan": null, "clanBossEvent": null } })");
    Wait(1);
    EXPECT_EQ(See("Fight"), "");
}

// A new clan has to wait for its first boss.
TEST_F(ClanTest, AsksNobodyToHurtABossWhoIsToCome) {
    for (const auto& [scene, isThere] : {std::pair{"boss-fight", true}, {"boss-wait", false}}) {
        Open(scene);
        Update(R"({ "profile": { "clanBossEvent": { "members": [] } } })");
        EXPECT_EQ(See("Page/Empty") != "", isThere) << scene;
    }
}

}  // namespace
}  // namespace shell
