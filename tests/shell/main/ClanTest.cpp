#include <fmt/format.h>

#include "foundation/injection/IoCContainer.h"
#include "shell/SceneFixture.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace shell {
namespace {

struct ClanTest : SceneFixture {
    // Nobody answers in these scenes: all is refused, and can be tried again.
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

// A battle that begins takes away all that flies.
TEST_F(ClanTest, CountsAStarThatNeverLands) {
    Open("clan");
    Do("touch Dots/Daily");
    Wait(1);
    ChangeClan(
        R"("dailyTask": { "conditions": [{ "id": 1, "name": "EXP", "reward": 1, "required": 20, "progress": 25 }] })");
    const base::JsonDocument replies(
        R"({ "ClanDailyComplete": { "profile": { "clan": { "id": "7", "dailyTask": { "progress": 5 } } } } })");
    player->server->AddReplies(replies.Root());
    // They fly over the bar's chest.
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
}

TEST_F(ClanTest, ChangesOnlyWhatThePlayerHasChanged) {
    Open("clan-info");
    Do("touch Tabs/Items/Settings");
    Wait(0.5f);
    TakeSent();
    Do("touch Level/More");
    // Somebody else does the same at this moment.
    ChangeClan(R"("name": "Day Watch", "title": "We sleep")");
    Do("touch Save");
    Wait(0.5f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"ClanUpdateSettings\",\"id\":\"7\",\"joinLevel\":6}\n");
}

// Who is thrown out while he looks at the boss doesn't look at him any longer.
TEST_F(ClanTest, TheBossGoesWithTheClan) {
    Open("boss-fight");
    EXPECT_NE(See("Fight"), "");
    Update(R"({ "profile": { "clan": null, "clanBossEvent": null } })");
    Wait(1);
    EXPECT_EQ(See("Fight"), "");
}

// A clan that was founded anew waits for its first one.
TEST_F(ClanTest, AsksNobodyToHurtABossWhoIsToCome) {
    for (const auto& [scene, isThere] : {std::pair{"boss-fight", true}, {"boss-wait", false}}) {
        Open(scene);
        Update(R"({ "profile": { "clanBossEvent": { "members": [] } } })");
        EXPECT_EQ(See("Page/Empty") != "", isThere) << scene;
    }
}

}  // namespace
}  // namespace shell
