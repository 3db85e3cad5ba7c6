/*
 * Checks which campaign cup comes next and how the progress of a cup is computed. Both tests send
 * profile updates to the account and then read the cups, so they also show which values survive an
 * update that leaves them out.
 */
#include "net/cups/CupManager.h"

#include "net/AccountFixture.h"

namespace net {
namespace {

struct CupManagerTest : AccountFixture {
    CupManager& cups = *Mine().cupManager;
};

TEST_F(CupManagerTest, KnowsWhichCupIsNext) {
    EXPECT_EQ(cups.GetLastCampaignCup().CupName, CupNameEnum::CUP6);
    // CUP2 has met its condition and goes before the unfinished CUP4, although it is listed later.
    // The entries with the name CUP9 and without a name don't disturb the result.
    Update(R"({"cups":[{"name":"CUP4","active":true,"conditions":[{"name":"A","required":1}]},
        {"name":"CUP2","active":true,"conditions":[{"name":"A","progress":1,"required":1}]},
        {"name":"CUP9","active":true},{"active":true}]})");
    EXPECT_EQ(cups.GetLastCampaignCup().CupName, CupNameEnum::CUP2);
    ASSERT_TRUE(cups.CompletedCup);
    EXPECT_EQ(cups.CompletedCup->CupName, CupNameEnum::CUP2);
    EXPECT_EQ(cups.GetCampaignCupByIndex(7).CupName, CupNameEnum::CUP6);
    // ARENA is not a campaign cup, so it has no index.
    EXPECT_EQ(cups.GetCampaignCupIndex(CupNameEnum::ARENA), -1);
    Update(R"({"cups":[{"name":"CUP2","done":true}]})");
    EXPECT_FALSE(cups.CompletedCup);
}

TEST_F(CupManagerTest, CountsConditionsAtMostOnce) {
    Cup& cup = cups.GetCup(CupNameEnum::ARENA);
    EXPECT_EQ(cup.NormalizedProgress(), 0);
    // Progress is capped for each condition: 5 of 10 is 50%, 20 of 10 counts as 100%, and the
    // average is 75%.
    Update(R"({"cups":[{"name":"ARENA","conditions":[{"name":"A","progress":5,"required":10},
        {"name":"B","progress":20,"required":10}]}]})");
    EXPECT_EQ(cup.ProgressPercentage(), 75);
    EXPECT_EQ(cup.CompletedConditionsCount(), 1);
    // Conditions are kept when the server leaves them out. A condition that requires 0 is met immediately.
    Update(R"({"cups":[{"name":"ARENA","count":2}]})");
    EXPECT_EQ(cup.RequiredConditions(), 2);
    Update(R"({"cups":[{"name":"ARENA","conditions":[{"name":"A","required":0}]}]})");
    EXPECT_EQ(cup.NormalizedProgress(), 1);
    EXPECT_TRUE(cup.IsConditionsCompleted());
}

}  // namespace
}  // namespace net
