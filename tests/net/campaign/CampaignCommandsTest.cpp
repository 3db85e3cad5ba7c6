/*
 * Checks the campaign commands that collect coins and open a boss's chest, each with a refusal and
 * then a success or a new profile. Update prepares the account, and Check runs the action and
 * compares the request and the trace. The point of the tests is what the campaign's state looks
 * like after the reply.
 */
#include "base/json/JsonDocument.h"
#include "net/CommandFixture.h"
#include "net/campaign/Campaign.h"
#include "net/requests/ChestRequests.h"

namespace net {
namespace {

struct CampaignCommandsTest : CommandFixture {
    void Update(const char* json) {
        const base::JsonDocument document(json);
        Account::Instance->UpdateProfile(document.Root());
        // Drops what the update itself left in the trace, so that Check starts with an empty one.
        done.clear();
    }

    Campaign& campaign = *Account::Instance->campaign;
};

TEST_F(CampaignCommandsTest, RefusedCoinsStayInTheirTower) {
    Update(R"({"quests":[{"id":"q","name":"1","state":"DIG_2"}]})");
    const auto gather = [&] {
        campaign.GetTower(0).Gather(C());
        // Changes the state while the request is still waiting. The reply has to set it again, or
        // CoinsCount wouldn't be 1 after the refusal.
        campaign.GetTower(0).quest->state = QuestState::NONE;
    };
    const std::string request = R"({"cmd":"QuestGather","questID":"q"})";
    Check({gather, request, refusal, ""});
    EXPECT_EQ(campaign.CoinsCount, 1);
    // The tower's reward comes from "reward", which is 5, and not from the profile's total of 10.
    Check({gather, request, R"({"reward":{"gold":5},"profile":{"gold":10}})", "PEC"});
    EXPECT_EQ(campaign.GetTower(0).quest->state, QuestState::COMPLETE);
    EXPECT_EQ(campaign.GetTower(0).quest->reward->Gold, 5);
}

TEST_F(CampaignCommandsTest, AllCoinsAreCollectedByOneCommand) {
    // Only towers in the state DIG_2 have coins to collect, so the request names 1 and 3 and
    // leaves out 2.
    Update(R"({"quests":[{"id":"1","name":"1","state":"DIG_2"},{"id":"2","name":"2","state":"OPEN"},
                         {"id":"3","name":"3","state":"DIG_2"}]})");
    int32_t gold = 0;
    const auto gather = [&] {
        campaign.GatherAll({nullptr, [&](const SimpleReward& reward) { gold = reward.Gold; }});
        // The coins can't be collected again before the server replies.
        campaign.GatherAll({});
    };
    const std::string request = R"({"cmd":"QuestGatherAll","questIDs":["1","3"]})";
    // The refusal gives both towers their coins back and doesn't run the callback, so gold stays
    // 0. The same action can then be sent again.
    Check({gather, request, refusal, ""});
    EXPECT_EQ(campaign.CoinsCount, 2);
    EXPECT_EQ(gold, 0);
    Check({gather, request, R"({"reward":{"gold":50},"profile":{"gold":60}})", "PE"});
    EXPECT_EQ(campaign.CoinsCount, 0);
    EXPECT_EQ(gold, 50);
}

TEST_F(CampaignCommandsTest, OffersABossesChestOnlyOnce) {
    const char* const ready = R"({"campaign":{"mainTask":{"quest":10,"complete":true}}})";
    Update(ready);
    // Even a refused request withdraws the offer, until a later profile reports the chest as ready
    // again.
    Check({[&] { ServerRequest::CampaignOpenChest(C()); }, R"({"cmd":"CampaignOpenChest"})", refusal, "C"});
    EXPECT_FALSE(campaign.NextBossRewardReady);
    Update(ready);
    EXPECT_TRUE(campaign.NextBossRewardReady);
    // Once the last boss is beaten, the server sends no mainTask.
    Update(R"({"campaign":{}})");
    EXPECT_FALSE(campaign.NextBossRewardReady);
}

}  // namespace
}  // namespace net
