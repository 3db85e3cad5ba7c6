/*
 * Plays the daily dialog against a server with prepared replies and checks what claims do to
 * tasks, gifts and currency counters. A test opens a scene, may register replies, taps a button
 * and lets time pass, then compares requests, texts and amounts. A counter has a real amount and a
 * visual one, which stays behind while a reward is flying.
 */
#include "meta/daily/TasksAndRewardsDialog.h"
#include "net/daily/DailyTasksManager.h"
#include "shell/SceneFixture.h"

namespace meta {
namespace {

using net::Account;

struct DailyClaimsTest : SceneFixture {
    // Builds an object with the command as its key, such as {"CompleteTask":{"error":{"code":3}}}.
    // The reply is pasted in as it is, so it must be JSON text itself.
    void Answer(const std::string& command, const std::string& reply) {
        const base::JsonDocument replies("{\"" + command + "\":" + reply + "}");
        player->server->AddReplies(replies.Root());
    }
    void Refuse(const char* command) { Answer(command, R"({"error":{"code":3}})"); }
};

TEST_F(DailyClaimsTest, ATaskPaysOnce) {
    Open("daily-tasks");
    Do("touch Take");
    // This update was sent before the server received the claim, so it must not undo the claim.
    const base::JsonDocument older(R"({"tasks":[{"id":"STARS","rewarded":false}]})");
    Account::Instance->tasksManager->UpdateData(older.Root());
    // A refused claim in the same scene leaves this count at 1, so 2 means that the new claim
    // still counts.
    EXPECT_EQ(Account::Instance->tasksManager->RewardedCount(), 2);
    Do("touch Take");
    Wait(5);
    const std::string requests = TakeSent();
    EXPECT_NE(requests.find(R"({"cmd":"CompleteTask","taskID":"STARS"})"), std::string::npos) << requests;
    // The first and the last match are the same, so the second tap didn't request the task again.
    EXPECT_EQ(requests.find("STARS"), requests.rfind("STARS"));
    // The counters have returned to the real amounts, so nothing is reserved any more.
    EXPECT_EQ(Account::Instance->goldController.Visual(), Account::Instance->goldController.Real());
    EXPECT_EQ(Account::Instance->starsController.Visual(), Account::Instance->starsController.Real());
}

TEST_F(DailyClaimsTest, AVipSeesAllHisGemsFly) {
    Open("daily-gift");
    Answer("DailyRewardGet", R"({"reward":{"gems":89},"profile":{"gems":389}})");
    Do("touch Take");
    Wait(0.5f);
    const net::CurrencyController& gems = Account::Instance->gemsController;
    EXPECT_EQ(gems.Real(), 389);
    // The 89 new gems are still on their way: 389 - 89 = 300.
    EXPECT_EQ(gems.Visual(), 300);
    Wait(5);
    EXPECT_EQ(gems.Visual(), 389);
}

TEST_F(DailyClaimsTest, ARefusedClaimLeavesAllAsItWas) {
    Open("daily-tasks");
    Refuse("CompleteTask");
    Refuse("DailyRewardGet");
    const std::string reward = See("Reward");
    const int64_t gold = Account::Instance->goldController.Visual();
    Do("touch Take");
    Wait(1);
    EXPECT_EQ(Account::Instance->tasksManager->RewardedCount(), 1);
    EXPECT_EQ(See("Reward"), reward);
    Do("touch Tabs/Items/Gifts");
    Wait(1);
    const std::string gifts = See("Daily");
    Do("touch Take");
    Wait(1);
    EXPECT_EQ(See("Daily"), gifts);
    EXPECT_EQ(Account::Instance->goldController.Visual(), gold);
}

}  // namespace
}  // namespace meta
