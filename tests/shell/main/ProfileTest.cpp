/*
 * Checks the way from the main screen and from a list's row to a player's profile. Account changes
 * are applied first and then announced by EventAccountUpdated, upon which the visible name and
 * power must follow. Requests are counted by listening to the server, and replies arrive some
 * frames later.
 */
#include "base/json/JsonDocument.h"
#include "meta/profile/OpenProfile.h"
#include "meta/profile/ProfileItem.h"
#include "meta/profile/ShortProfileInfo.h"
#include "meta/profile/UIProfileDialog.h"
#include "net/account/Events.h"
#include "shell/GameFixture.h"

namespace shell {
namespace {

using ProfileTest = GameFixture;

TEST_F(ProfileTest, TheMainScreenShowsWhoPlaysAndLeadsToHisProfile) {
    auto& info = *Main().Canvas().GetSceneObject().FindComponentBelow<meta::ShortProfileInfo>();
    const auto see = [&info](const char* part) {
        return info.GetSceneObject().FindDeepChild(part)->FindComponent<engine::Text>()->GetText();
    };
    EXPECT_EQ(see("Name") + " " + see("Amount"), "Player1002 4090");
    const base::JsonDocument change(R"({"profile":{"name":"Rook","power":5000}})");
    Player::Change(change.Root());
    net::Events::EventAccountUpdated();
    EXPECT_EQ(see("Name") + " " + see("Amount"), "Rook 5000");
    info.Click();
    EXPECT_TRUE(ui::UIControlStack::GetActive()->GetControl<meta::UIProfileDialog>());
}

// The player may have closed the list or tapped on another row before the server answers.
TEST_F(ProfileTest, OpensTheProfileOfOneRowThatIsStillSeen) {
    const base::JsonDocument replies(R"({"GetFullProfile":{"info":{"id":"1003"}}})");
    player->server->AddReplies(replies.Root());
    int asked = 0;
    player->server->told.Add(nullptr, [&](std::string_view, std::string_view what) {
        asked += what.find("GetFullProfile") != what.npos;
    });
    auto& row =
        engine::Instantiate(engine.resources.Load<meta::ProfileItem>("Look/PlayerRow"), &Main().Canvas());
    // Asks for two profiles from the same row before any reply can arrive, then shows or hides the
    // row and waits for the answer. The dialog may appear only if the row is still visible.
    const auto open = [&](bool isSeen) {
        ui::UIControlStack::GetActive()->HideAll(false);
        meta::OpenProfile("1003", row);
        meta::OpenProfile("1004", row);
        row.GetSceneObject().SetActive(isSeen);
        Frames(3);
        return ui::UIControlStack::GetActive()->GetControl<meta::UIProfileDialog>() != nullptr;
    };
    EXPECT_TRUE(open(true));
    EXPECT_FALSE(open(false));
    // Four calls lead to two requests: in each round the second call is dropped while the first is
    // still waiting. The hidden row in the second round must not block its own request.
    EXPECT_EQ(asked, 2);
}

}  // namespace
}  // namespace shell
