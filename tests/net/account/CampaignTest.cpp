/*
 * Feeds small server documents to an account and checks what its campaign, chests, balloons and
 * heroes make of them. A test sends JSON through Update, Push or Document of the fixture, or
 * straight to the campaign, then compares towers, prices, hero lists or events with numbers worked
 * out by hand. Quests and heroes name their tower by a number that starts at 1, while the towers'
 * indexes start at 0, so quest "7" is tower 6. Within a test the steps build on each other: later
 * documents change what earlier ones left.
 */
#include "net/campaign/Campaign.h"

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/AccountFixture.h"
#include "net/campaign/BonusesManager.h"
#include "net/chests/ChestsManager.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"

namespace net {
namespace {

// The references are bound once, when the fixture is made. A test that replaces Account::Instance
// has to reach the new account itself.
struct CampaignTest : AccountFixture {
    Campaign& campaign = *Mine().campaign;
    HeroManager& heroes = *Mine().heroManager;
};

// QuestText(3) gives {"id":"q3","name":"3"}. Anything in "more" has to begin with its own comma,
// because it follows the name directly.
std::string QuestText(int number, const std::string& more = "") {
    return R"({"id":"q)" + std::to_string(number) + R"(","name":")" + std::to_string(number) + "\"" + more +
           "}";
}

TEST_F(CampaignTest, OpensTowersByTheirQuests) {
    // Without any quests the last tower is number 119, so the update below moves it back to 20.
    campaign.CompleteUpdateAndRaiseEvents();
    EXPECT_EQ(campaign.LastTower->Index, 119);
    std::string quests;
    for (int i = 1; i <= 21; i++) quests += (i > 1 ? "," : "") + QuestText(i, R"(,"completionStatus":1)");
    int moved = 0;
    campaign.eventLastTowerChanged.Add(nullptr, [&] { moved++; });
    Update((R"({"quests":[)" + quests +
            R"(],"challenges":[{"id":"c","name":"0","type":1,"completionStatus":3}]})")
               .c_str());
    // The 21 quests with one star each and the challenge with three make 24 stars.
    EXPECT_EQ(campaign.OpenTowerCounts, 21);
    EXPECT_EQ(campaign.CurrentBiom, Campaign::BiomeEnum::ElfForest);
    EXPECT_EQ(campaign.LastQuestInCurrentBiom(), 39);
    EXPECT_EQ(campaign.RewardedStarsCount, 24);
    EXPECT_EQ(campaign.LastTower->Index, 20);
    // A negative index still gives a challenge tower instead of failing.
    EXPECT_EQ(campaign.GetChallengeTower(-5).quest->id, "c");
    // Twenty-one quests arrive in one document, yet the move from tower 119 to 20 is told once.
    EXPECT_EQ(moved, 1);

    // With 24 stars, quest 30 stays locked because it asks for 25, and quest 31 opens at exactly
    // 24. The last entry, whose name isn't a number, doesn't keep the two before it from being
    // read.
    Push("QuestsUpdate", (R"([)" + QuestText(30, R"(,"starsForOpen":25)") + "," +
                          QuestText(31, R"(,"starsForOpen":24)") + R"(,{"id":"x","name":"?"}])")
                             .c_str());
    EXPECT_TRUE(campaign.GetTower(29).IsLocked);
    EXPECT_FALSE(campaign.GetTower(30).IsLocked);
    EXPECT_EQ(updates, 1);
}

TEST_F(CampaignTest, LetsWhoHasComeFarSkipTheShowOfAChest) {
    auto& isDebugActive = foundation::ApplicationSettings::IsDebugActive;
    // Eleven towers are enough without debug mode, while eight aren't, even at tutorial step 11.
    // In debug mode eight towers do, or step 11 with just three towers; step 10 is too early.
    struct {
        int towers, tutorialStep;
        bool isDebug, isSkipping;
    } cases[] = {{11, 0, false, true}, {8, 11, false, false}, {8, 0, true, true},
                 {3, 10, true, false}, {3, 11, true, true},   {3, 11, false, false}};
    for (const auto& [towers, tutorialStep, isDebug, isSkipping] : cases) {
        Account::Instance = std::make_shared<Account>();
        Account::Instance->tutorialStep = tutorialStep;
        // The count becomes an index: 11 towers mean that the last one has index 10.
        Account::Instance->campaign->LastTower = &Account::Instance->campaign->GetTower(towers - 1);
        isDebugActive.SetValue(isDebug);
        EXPECT_EQ(ChestsManager::IsFastButtonOnOpenChestEnabled(), isSkipping) << towers << tutorialStep;
    }
    // The setting is static and would stay on for later tests. The loop uses EXPECT, which doesn't
    // leave the test on a failure, so this line is still reached.
    isDebugActive.SetValue(false);
}

TEST_F(CampaignTest, ShowsCoinsTowerByTower) {
    const std::string coins = R"(,"state":"DIG_2")";
    // The quests come out of order on purpose: the coins are numbered by tower, so quests 3, 6 and
    // 8 get 0, 1 and 2.
    Update((R"({"quests":[)" + QuestText(8, coins) + "," + QuestText(3, coins) + "," + QuestText(6, coins) +
            "]}")
               .c_str());
    EXPECT_EQ(campaign.CoinsCount, 3);
    EXPECT_EQ(campaign.GetTower(7).quest->showCoinOrderIndex, 2);
    EXPECT_EQ(campaign.GetTower(2).quest->showCoinOrderIndex, 0);
    EXPECT_EQ(campaign.GetLastCoinTower()->Index, 7);
}

TEST_F(CampaignTest, ReportsOnlyWholeBatchesOfNewTowers) {
    std::string opened;
    campaign.eventTowersOpened.Add(nullptr, [&](Campaign::Tower* tower, Campaign::Tower* challenge) {
        // Writes -1 for a missing tower, so "2-1" means one event with tower 2 and no challenge.
        opened +=
            std::to_string(tower ? tower->Index : -1) + std::to_string(challenge ? challenge->Index : -1);
    });
    const base::JsonDocument whole("[" + QuestText(2) + "," + QuestText(3) + "]");
    campaign.UpdateFromNewQuests(whole.Root());
    // One unreadable quest holds back the event for the whole batch, including the valid quest 4,
    // so "opened" stays as the first batch left it.
    const base::JsonDocument broken("[" + QuestText(4) + R"(,{"id":"x","name":"?"}])");
    campaign.UpdateFromNewQuests(broken.Root());
    EXPECT_EQ(opened, "2-1");
}

TEST_F(CampaignTest, FloatsBalloons) {
    Push("UpdateBonuses",
         R"({"list":[{"chest":1},{"quest":{"id":"b"},"difficulty":1,"id":2},{}],"nextSlotTime":5})");
    // The empty third entry is dropped. The balloon with a quest has 1000 gold although the
    // document gives none.
    EXPECT_EQ(Mine().bonusesManager->BonusesCount(), 2);
    EXPECT_EQ(Mine().bonusesManager->GetBonusByQuestID("b")->gold, 1000);
    // A list that comes without nextSlotTime clears the time that was set before.
    Push("UpdateBonuses", R"({"list":[]})");
    EXPECT_EQ(Mine().bonusesManager->NextSlotTime, base::MinDateTime);
}

TEST_F(CampaignTest, HoldsTheHeroesWhoWaitAtTowers) {
    Update(
        R"({"heroes":[{"id":"a","agent":"Knight","locked":{"quest":"7"}},{"id":"b","agent":"Archer","level":2},
        {"id":"s","agent":"Santa"},{"agent":"Healer"}]})");
    // The Healer has no id and is left out.
    ASSERT_EQ(heroes.Heroes.size(), 3u);
    const auto knight = heroes.GetHeroById("a");
    EXPECT_EQ(campaign.GetTower(6).LockedHero, knight);
    EXPECT_EQ(campaign.GetHeroUnlockFromTowerRange(5, 8), "Knight");
    // A range from 6 to 6 holds no tower, so the Knight at tower 6 isn't found.
    EXPECT_EQ(campaign.GetHeroUnlockFromTowerRange(6, 6), "");

    const auto squad = [&](battle::GameType type, bool all) {
        std::string names;
        for (const auto& hero : heroes.CreateEntitiesList(type, all)) names += hero->GetName() + " ";
        return names;
    };
    // The Knight is still locked and joins only if all heroes are asked for. Santa is kept out of
    // the campaign in both cases, but fights in the arena.
    EXPECT_EQ(squad(battle::GameType::campaign, false), "Archer ");
    EXPECT_EQ(squad(battle::GameType::campaign, true), "Knight Archer ");
    EXPECT_EQ(squad(battle::GameType::arena, false), "Archer Santa ");

    // A hero may come with just the changed members. Moving the Knight has to free tower 6 as well
    // as fill tower 8.
    Update(R"({"heroes":[{"id":"a","locked":{"quest":"9"}}]})");
    EXPECT_FALSE(campaign.GetTower(6).HasHero());
    EXPECT_TRUE(campaign.GetTower(8).HasHero());
    // An empty "locked" releases the hero and his tower.
    Update(R"({"heroes":[{"id":"a","locked":{}},{"id":"s","locked":{"quest":"3"}}]})");
    EXPECT_FALSE(campaign.GetTower(8).HasHero());
    EXPECT_TRUE(campaign.GetTower(2).HasHero());
    Update(R"({"heroes":[{"id":"b","locked":{"challenge":"3"}}]})");
    EXPECT_EQ(campaign.GetLockedHeroTower("Archer"), &campaign.GetChallengeTower(2));
    EXPECT_FALSE(heroes.CreateEntitiesList(battle::GameType::campaign, true)[1]->Tower)
        << "the hero waits at a challenge";
    Update(R"({"heroes":[{"id":"b","locked":{}}]})");
    // Unlike "heroes", "heroesForce" is the complete list: Santa isn't in it, so he goes and tower
    // 2 is freed. The order is taken from the list, but the Knight remains the same object.
    Update(R"({"heroesForce":[{"id":"b"},{"id":"a"}]})");
    EXPECT_FALSE(campaign.GetTower(2).HasHero());
    ASSERT_EQ(heroes.Heroes.size(), 2u);
    EXPECT_EQ(heroes.Heroes[1], knight);
}

TEST_F(CampaignTest, PricesTheLevelsOfHeroes) {
    EXPECT_EQ(heroes.GetHeroNextLevelExp(3), 1);
    Document(R"({"heroLevelsExpDelta":[1,2,4],"heroLevelsUpgradePrice":[{"t":0,"v":25},{"t":0,"v":15}],
        "heroUpgradeDiscountTime":1,"heroUpgradeDiscount":0.5})");
    EXPECT_EQ(heroes.MaxLevel, 2);
    // Levels beyond the table use its ends: 30 takes the last step, 4.
    EXPECT_EQ(heroes.GetHeroNextLevelExp(-1), 1);
    EXPECT_EQ(heroes.GetHeroNextLevelExp(30), 4);
    // Level -1 has the first price and level 0 the second. Halves go to the even number: 25 * 0.5
    // = 12.5 gives 12, and 15 * 0.5 = 7.5 gives 8.
    EXPECT_EQ(heroes.GetHeroUpgradePrice(-1).Value, 12);
    EXPECT_EQ(heroes.GetHeroUpgradePrice(0).Value, 8);
    // This is 12 / 0.5 and not the listed 25, as the rounding of the discounted price carries
    // over.
    EXPECT_EQ(heroes.GetHeroUpgradePriceUndiscounted(-1).Value, 24);
    // A null time ends the discount, even though the factor 0.5 isn't sent again.
    Document(R"({"heroUpgradeDiscountTime":null})");
    EXPECT_EQ(heroes.GetHeroUpgradePrice(-1).Value, 25);
}

}  // namespace
}  // namespace net
