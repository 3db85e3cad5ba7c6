/*
 * Opens cup screens and checks the rows of the conditions, their change after a server update, and
 * that completing a cup sends a single command and hides the screen.
 */
#include "meta/cups/UICupControl.h"

#include "net/cups/CupManager.h"
#include "shell/SceneFixture.h"

namespace meta {
namespace {

using CupScreensTest = SceneFixture;

TEST_F(CupScreensTest, ShowsWhatIsMissing) {
    Open("cup");
    EXPECT_EQ(See("Open/Rows"), "Towers won\n9/14\nStars on the map\nHeroes freed\n4/6\n");
    Update(
        R"({"profile":{"cups":[{"name":"CUP1","conditions":[{"name":"TOWERS","progress":1,"required":14}]}]}})");
    // The updated profile lists one condition for this cup, so a single row with 1/14 has to
    // remain.
    Find<UICupControl>().UpdateData(&net::Account::Instance->cupManager->GetCup(net::CupNameEnum::CUP1));
    EXPECT_EQ(See("Open"), "Towers won\n1/14\n");
}

TEST_F(CupScreensTest, CompletesACupOnce) {
    Open("cup-ready");
    auto& screen = Find<UICupControl>();
    EXPECT_EQ(See("Open"), "");
    screen.UIClickComplete();
    screen.UIClickComplete();
    // A command from the second click would add another line here.
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"CompleteCup\",\"name\":\"CUP2\"}\n");
    EXPECT_TRUE(screen.IsHidden());
}

}  // namespace
}  // namespace meta
