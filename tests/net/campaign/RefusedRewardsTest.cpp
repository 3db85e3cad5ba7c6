/*
 * Checks that a refused reward leaves the campaign in a consistent state. The fixture starts with
 * one tower that has coins and with a boss's chest that is ready. The tests then play the server's
 * replies and look at the tower's state, its reward and the chest's flag.
 */
#include "base/json/JsonDocument.h"
#include "net/CommandFixture.h"
#include "net/campaign/Campaign.h"
#include "net/requests/ChestRequests.h"

namespace net {
namespace {

struct RefusedRewardsTest : CommandFixture {
    RefusedRewardsTest() {
        const base::JsonDocument profile(R"({"quests":[{"id":"1","name":"1","state":"DIG_2"}],
            "campaign":{"mainTask":{"quest":1,"complete":true}}})");
        Account::Instance->UpdateProfile(profile.Root());
    }
    Campaign& campaign = *Account::Instance->campaign;
};

TEST_F(RefusedRewardsTest, LeaveTheTowersCoinsWhereTheyWere) {
    Campaign::Tower& tower = campaign.GetTower(0);
    const auto gather = [&] { tower.Gather(C()); };
    const std::string request = R"({"cmd":"QuestGather","questID":"1"})";
    // The reply contains no profile, so the trace has no "P".
    Check({gather, request, R"({"reward":{"gold":20}})", "EC"});
    EXPECT_EQ(tower.quest->state, QuestState::COMPLETE);
    EXPECT_EQ(tower.quest->reward->Gold, 20);
    // As the map does it meanwhile.
    tower.quest->state = QuestState::NONE;
    // The tower still holds the 20 gold of the first reply. The refusal has to bring back DIG_2
    // and also drop that reward.
    Check({gather, request, refusal, "C"});
    EXPECT_EQ(tower.quest->state, QuestState::DIG_2);
    EXPECT_FALSE(tower.quest->reward) << "an older reward would fly again";
    EXPECT_EQ(campaign.CoinsCount, 1);
}

TEST_F(RefusedRewardsTest, AreNotOfferedAgain) {
    EXPECT_TRUE(campaign.NextBossRewardReady);
    Check({[&] { ServerRequest::CampaignOpenChest(C()); }, R"({"cmd":"CampaignOpenChest"})", refusal, "C"});
    EXPECT_FALSE(campaign.NextBossRewardReady);

    // Set by hand, because the refusal has just cleared it. A campaign without a mainTask has to
    // clear it as well.
    campaign.NextBossRewardReady = true;
    const base::JsonDocument last(R"({"campaign":{}})");
    Account::Instance->UpdateProfile(last.Root());
    EXPECT_FALSE(campaign.NextBossRewardReady);
}

}  // namespace
}  // namespace net
