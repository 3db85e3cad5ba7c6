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
    EXPECT_EQ(Shown(), 100);
    Wait(0.6f);
    EXPECT_EQ(Shown(), 125);
}

TEST_F(UpdateRewardTest, StaysWhereTheServerRefuses) {
    Open("update");
    const base::JsonDocument refusal(R"({ "GetVersionReward": { "error": { "code": 5 } } })");
    player->server->AddReplies(refusal.Root());
    const engine::Ref<UIGameUpdateRewardScreen> screen = &Find<UIGameUpdateRewardScreen>();
    Do("touch Claim");
    Wait(2);
    ASSERT_TRUE(screen);
    EXPECT_EQ(Shown(), 100);
    Do("touch Claim");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"GetVersionReward\"}\n{\"cmd\":\"GetVersionReward\"}\n");
}

}  // namespace
}  // namespace shell
