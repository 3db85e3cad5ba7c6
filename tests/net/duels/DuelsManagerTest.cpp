/*
 * Checks the duels: choosing and reading opponents, the price of a reset, leagues and the rewards
 * of the pass. Offer and Opponent build the JSON of a list of opponents, and the tests send it as
 * a profile update. Settings and league events are shared by the whole process, so the tests that
 * change them put them back.
 */
#include "net/duels/DuelsManager.h"

#include <fmt/format.h>

#include "battle/characters/EntityConfig.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/AccountFixture.h"
#include "net/account/AppEvents.h"
#include "net/duels/LeagueGroupType.h"

namespace net {
namespace {

using battle::LeagueType;

struct DuelsManagerTest : AccountFixture {
    void Offer(const std::string& opponents) {
        Update((R"({"duels":{"enemies":[)" + opponents + "]}}").c_str());
    }

    DuelsManager& duels = *Mine().duelsManager;
};

// Contains just enough for an opponent to be accepted. More fields are appended as they are, so
// the text has to start with a comma.
std::string Opponent(const std::string& id, const std::string& more = "") {
    return R"({"id":")" + id + R"(","profile":{"id":"p"},"heroes":[])" + more + "}";
}

TEST_F(DuelsManagerTest, ChoosesTheNextOpponent) {
    EXPECT_TRUE(duels.IsResetRecommended());
    // Only "ad" and "new" are still unfought: "lost" already has a rating change and "won" has
    // stars. That gives the count of 2.
    Offer(Opponent("lost", R"(,"lastRating":-3)") + "," + Opponent("ad", R"(,"withAD":true)") + "," +
          Opponent("won", R"(,"stars":2)") + "," + Opponent("new"));
    EXPECT_EQ(duels.newEnemyCount, 2);
    EXPECT_EQ(duels.GetNextEnemyData()->id, "new");
    EXPECT_FALSE(duels.ShouldBeginNextFightAutomatically());
    foundation::ApplicationSettings::IsPvPBotEnabled.SetValue(true);
    EXPECT_TRUE(duels.ShouldBeginNextFightAutomatically());
    // The setting would otherwise stay on for the tests that follow.
    foundation::ApplicationSettings::IsPvPBotEnabled.SetValue(false);

    Mine().AdsFree = true;
    // With AdsFree set, the choice moves from "new" to "ad", which comes earlier in the list.
    EXPECT_EQ(duels.GetNextEnemyData()->id, "ad");
    EXPECT_FALSE(duels.IsResetRecommended());
    // An update without "enemies" keeps the list and its count.
    Update(R"({"duels":{"rating":7}})");
    EXPECT_EQ(duels.newEnemyCount, 2);
    Offer(Opponent("ad", R"(,"withAD":true)"));
    EXPECT_TRUE(duels.IsResetRecommended());
    Offer("");
    EXPECT_EQ(duels.GetNextEnemyData(), nullptr);
}

TEST_F(DuelsManagerTest, RemembersWatchedAdvertisements) {
    const std::string ad = R"(,"withAD":true)";
    Offer(Opponent("a", ad) + "," + Opponent("b", ad));
    for (const auto& enemy : duels.enemiesList) enemy->isShownAd = true;
    // The mark is carried over by id, and only while the opponent still has an advertisement: a
    // keeps it, b no longer has one, and c is new.
    Offer(Opponent("a", ad) + "," + Opponent("b") + "," + Opponent("c", ad));
    std::string shown;
    for (const auto& enemy : duels.enemiesList) shown += enemy->isShownAd ? enemy->id : "-";
    EXPECT_EQ(shown, "a--");
}

TEST_F(DuelsManagerTest, ReadsTheOpponentsSquad) {
    // Coordinates come as whole numbers in units of 1/65536, so 65536 is 1 and -131072 is -2.
    Offer(R"({"id":"d","profile":{"name":"Rival"},"league":"BLUE_II","energyX3":1,"heroes":[
        {"type":"Archer","level":3,"abilityPower":120,"x":65536,"y":-131072},
        {"type":"Knight","level":0,"abilityPower":100,"x":0,"y":0}],
        "positions":[{"id":"Healer","x":65536,"y":0},{"id":"Healer","x":0,"y":0}]})");
    const auto enemy = duels.GetDuelById("d");
    ASSERT_EQ(enemy->heroes.Count(), 2);
    const battle::EntityConfig& archer = *enemy->heroes[0];
    EXPECT_EQ(archer.GetName(), "Archer");
    EXPECT_EQ(archer.level, 3);
    EXPECT_EQ(archer.AbilityPower, 120);
    EXPECT_EQ(archer.position, battle::FPVector2(1, -2));
    EXPECT_NE(archer.GetGuid(), enemy->heroes[1]->GetGuid());
    EXPECT_EQ(enemy->profile->name, "Rival");
    EXPECT_EQ(enemy->league, LeagueType::BLUE_II);
    EXPECT_TRUE(enemy->EnergyX3);
    // "Healer" is listed twice, and the first position is the one that counts.
    EXPECT_EQ(enemy->HeroesPositions.at("Healer"), battle::FPVector2(1, 0));
    // A damaged opponent is left out, and the others are kept.
    Offer(Opponent("a") + R"(,{"id":"b","profile":{}},)" + Opponent("d"));
    EXPECT_EQ(duels.enemiesList.size(), 2u);
    // The opponent of the current duel stays valid when the list is replaced.
    Offer("");
    EXPECT_EQ(enemy->id, "d");
}

TEST_F(DuelsManagerTest, LetsThePriceOfAResetFall) {
    struct Price {
        int base;
        int64_t period;
        int secondsLeft;
        int value;
    };
    // With an hour of a day left, 50 * 3600 / 86400 is 2.08, which is rounded up to 3. A reset
    // that is overdue costs nothing. A period of 0 gives the full price instead of a division by
    // zero.
    for (const auto& [base, period, secondsLeft, value] : {Price{50, 86'400'000, 3600, 3},
                                                           {50, 86'400'000, 86'400, 50},
                                                           {50, 86'400'000, -5, 0},
                                                           {0, 86'400'000, 3600, 0},
                                                           {50, 0, 3600, 50},
                                                           {50, 2500, 3600, 1},
                                                           {50, 2500, 0, 0}}) {
        Update(
            fmt::format(R"({{"duels":{{"resetPrice":{{"t":1,"v":{}}},"resetDuration":{}}}}})", base, period)
                .c_str());
        // Set after the update, relative to the present. Rounding up keeps a full day at 50 even
        // if a moment passes before the price is computed.
        duels.nextResetTime = foundation::Now() + std::chrono::seconds(secondsLeft);
        EXPECT_EQ(duels.CurrentResetPrice(),
                  foundation::PriceInfo(foundation::PriceInfo::CurrencyType::Gems, value))
            << base << " " << period << " " << secondsLeft;
    }
    // Milliseconds become whole seconds, with halves going to the even neighbour: 2.5 and 1.5 both
    // give 2, and 0.5 gives 0.
    for (const auto& [milliseconds, seconds] :
         {std::pair{86'400'000, 86400}, {2500, 2}, {500, 0}, {1500, 2}}) {
        Update(fmt::format(R"({{"duels":{{"resetDuration":{}}}}})", milliseconds).c_str());
        EXPECT_EQ(duels.resetDuration, seconds);
    }
}

TEST_F(DuelsManagerTest, CelebratesOnlyBetterLeagues) {
    int celebrated = 0;
    Events::EventLeagueUp.Add(nullptr, [&](const LeagueUpEvent&) { celebrated++; });
    // The second value is the running total. Each MASTER league raises the event, even when
    // MASTER_III is repeated, while LEGEND_I doesn't.
    for (const auto& [league, count] :
         {std::pair{"MASTER_III", 1}, {"MASTER_III", 2}, {"LEGEND_I", 2}, {"LEGEND_I", 2}, {"MASTER_I", 3}}) {
        Push("NewLeague", fmt::format(R"({{"league":"{}"}})", league).c_str());
        EXPECT_EQ(celebrated, count) << league;
    }
    // The event is global and the callback refers to a local counter, so it must not outlive the
    // test.
    Events::EventLeagueUp.Clear();
    EXPECT_EQ(duels.GetGoldHeroLevel(), 26);
    // A league with an unknown name doesn't throw. The league reads as GRAY_III, and no update is
    // raised.
    Push("DuelsUpdated", R"({"league":"no league"})");
    EXPECT_EQ(duels.League(), LeagueType::GRAY_III);
    EXPECT_EQ(updates, 0);
}

TEST_F(DuelsManagerTest, LinksTheLeagues) {
    EXPECT_EQ(GroupOf(LeagueType::MASTER_I), LeagueGroupType::MASTER);
    // No leagues have been loaded yet, so even index 0 has no entry.
    EXPECT_EQ(duels.GetLeagueInfo(0), nullptr);
    Document(R"({"duels":[{"league":"GRAY_III","rating":{"min":0,"max":100},"chest":4,"battles":5},
        {"league":"GRAY_II","rating":{"min":90,"max":200}},{"league":"GRAY_I","rating":{"min":180,"max":300}}]})");
    std::string ratings;
    for (const LeagueInfo& info : duels.leaguesInfo)
        ratings += fmt::format("{}-{} ", info.enterMinRating, info.enterMaxRating);
    // Each league is entered from below at the previous league's maximum and from above at the
    // next league's minimum. GRAY_II therefore gets 100-180 instead of its own 90-200. The first
    // and last leagues have a 0 where there is no neighbour.
    EXPECT_EQ(ratings, "0-90 100-180 200-0 ");
    EXPECT_EQ(duels.GetLeagueInfo(0)->chestType, foundation::ChestTypeEnum::ArenaGray);
    // An index past the end gives the last league.
    EXPECT_EQ(duels.GetLeagueInfo(40)->leagueType, LeagueType::GRAY_I);
}

TEST_F(DuelsManagerTest, FollowsThePass) {
    // The finished id "gone" isn't in the pass and is ignored. Reward c has no rating, so b is the
    // last reward.
    Document(R"({"duelsPass":[{"id":"a","rating":10,"rewardType":"GOLD_BIG","count":50},
        {"id":"b","rating":20,"rewardType":"ABILITY","abilityQuality":125},{"id":"c","rewardType":"CHEST"}],
        "profile":{"duelsPassDone":["a","gone"],"duels":{"masterReward":{"required":9,"reward":{"count":3}}}}})");
    EXPECT_EQ(duels.GetClosestReward()->id, "b");
    EXPECT_EQ(duels.GetLastReward()->id, "b");
    EXPECT_EQ(duels.GetLastReward()->reward.AbilityQuality(), battle::AbilityQualityType::Epic);
    EXPECT_EQ(duels.duelsPass[0].ToPriceInfo()->ToRichString(), "<sprite name=Gold>50");
    EXPECT_FALSE(duels.duelsPass[2].ToPriceInfo());
    EXPECT_EQ(duels.masterReward->reward.count, 3);
    // An empty list replaces the old one, so a is open again.
    Update(R"({"duelsPassDone":[]})");
    EXPECT_EQ(duels.GetClosestReward()->id, "a");
}

}  // namespace
}  // namespace net
