/*
 * Checks the screen that rewards the player for updating the game. Claiming sends a request, and
 * the visible gems rise only if the server grants it, while the screen goes either way. The last
 * test covers the text about what is new, which is shown only for a version that this client has.
 */
#include "shell/SceneFixture.h"
#include "shell/popups/UIGameUpdateRewardScreen.h"
#include "ui/controls/UIButton.h"

namespace shell {
namespace {

struct UpdateRewardTest : SceneFixture {
    static int64_t Shown() { return net::Account::Instance->gemsController.Visual(); }
};

TEST_F(UpdateRewardTest, GemsFlyOnceTheServerHasGrantedThem) {
    Open("update");
    const engine::Ref<UIGameUpdateRewardScreen> screen = &Find<UIGameUpdateRewardScreen>();
    Do("touch Claim");
    Wait(0.6f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"GetVersionReward\"}\n");
    EXPECT_FALSE(screen);
    // The screen is gone, but the gems are still on their way. They raise the amount from 100 to
    // 125 within the next 0.6 seconds.
    EXPECT_EQ(Shown(), 100);
    Wait(0.6f);
    EXPECT_EQ(Shown(), 125);
}

TEST_F(UpdateRewardTest, GoesWithoutGemsWhenTheServerRefuses) {
    Open("update");
    const base::JsonDocument refusal(R"({ "GetVersionReward": { "error": { "code": 5 } } })");
    // Replaces the server's usual consent, so the amount has to stay at 100.
    player->server->AddReplies(refusal.Root());
    const engine::Ref<UIGameUpdateRewardScreen> screen = &Find<UIGameUpdateRewardScreen>();
    Do("touch Claim");
    Wait(2);
    EXPECT_FALSE(screen);
    EXPECT_EQ(Shown(), 100);
}

TEST_F(UpdateRewardTest, TellsWhatIsNewInThisVersionOnly) {
    Open("update");
    EXPECT_EQ(See("Changes"), "");
    Open("update-news");
    EXPECT_TRUE(See("Changes").starts_with("The road goes on!")) << See("Changes");
    // The message is about a version that this client doesn't have.
    Update(R"({ "shared": { "updateVersion": "99" } })");
    // Starts the open screen again, so that it compares the versions anew.
    Find<UIGameUpdateRewardScreen>().OnStart();
    EXPECT_EQ(See("Changes"), "");
}

}  // namespace
}  // namespace shell
