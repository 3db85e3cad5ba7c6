/*
 * Checks how the survival mode's state follows messages from the server and when the next fight
 * starts without the player. Settings come from the "survival" section and personal progress from
 * the same name under "profile", and both end up in one manager that the fixture refers to. Later
 * messages are partial, so the tests pay attention to whether a member is missing, null or given.
 * The last test sets the manager's fields directly and needs an advertisement service in the
 * active container.
 */
#include "net/survival/SurvivalManager.h"

#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/AccountFixture.h"
#include "net/ads/AdsBonuses.h"
#include "net/boosters/BoostersManager.h"
#include "net/shell/IRewardedAds.h"

namespace net {
namespace {

// Advertisements that are always available.
struct Ads : IRewardedAds {
    bool IsReady() override { return true; }
    // Grants the reward before returning and never calls the first event.
    void Show(AdType, engine::Event<>, engine::Event<> rewarded) override { rewarded(); }
    engine::Event<>& AvailableEvent() override { return available; }

    engine::Event<> available;
};

struct SurvivalManagerTest : AccountFixture {
    // Bound once, when the fixture is built, so it relies on the account being ready in the base
    // class and keeping this manager.
    SurvivalManager& survival = *Mine().survivalManager;
};

TEST_F(SurvivalManagerTest, TakesWhatTheServerTells) {
    Document(R"({"survival":{"checkpoints":[{"cp":0},{"cp":1,"gold":50},{"cp":2,"rollback":true}],
            "resurrectPrice":{"t":1,"v":10}},
        "profile":{"survival":{"uuid":"r1","distance":12.7,"gemResurrection":2,"randomBoosters":3,
            "boostersCount":5,"ticketTime":1735003600000,"seasonTime":1735003600000,"SurvivalEnergyX3":true,
            "EnergyX3":false,"chest":{"type":5,"checkpoint":4,"state":1},
            "boosters":{"updateTime":1735003600000,"heal":{"type":1,"power":80,"available":true}}}}})");
    // Checkpoint 5 falls back to 2, the checkpoint marked with rollback.
    EXPECT_EQ(survival.survivalInfo.GetCurrentRollback(5), 2);
    EXPECT_EQ(survival.resurrectPrice.Value, 10);
    // The fraction of 12.7 is cut off; rounding would give 13.
    EXPECT_EQ(survival.distance, 12);
    EXPECT_EQ(survival.boostersCount, 5);
    EXPECT_EQ(survival.maxBoostersCount, 10);
    EXPECT_EQ(survival.ticketId, 1735003600000);
    EXPECT_EQ(survival.seasonTime, survival.ticketTime);
    EXPECT_EQ(survival.boostersUpdateTime, survival.ticketTime);
    // The similar key SurvivalEnergyX3 is true in the same message and must not turn this on.
    EXPECT_FALSE(survival.EnergyX3);
    EXPECT_EQ(survival.chestType, foundation::ChestTypeEnum::ArenaGreen);
    // The booster arrives inside the survival data but is kept by the boosters' own manager.
    EXPECT_EQ(Mine().boostersManager->Configs.Find(battle::GlobalAbilityEnum::Heal)->PowerValue, 80);

    // An empty section changes nothing. In the next message null resets the number to 0 and
    // removes the time.
    Push("SurvivalUpdate", R"({"profile":{"survival":{}}})");
    EXPECT_EQ(survival.gemResurrection, 2);
    EXPECT_TRUE(survival.seasonTime);
    Push("SurvivalUpdate", R"({"profile":{"survival":{"seasonTime":null,"gemResurrection":null}}})");
    EXPECT_EQ(survival.gemResurrection, 0);
    EXPECT_FALSE(survival.seasonTime);
    EXPECT_EQ(updates, 2);
}

TEST_F(SurvivalManagerTest, TellsANewStage) {
    // The rows run in order on one manager. The first stage received isn't new, a rise from 2 to 5
    // is, a message without a stage leaves the flag alone, and a repeated 5 clears it. Simple mode
    // still holds at 5 and ends at 6.
    for (const auto& [update, isNew, isSimple] : {std::tuple{R"({"survival":{"stage":2}})", false, true},
                                                  {R"({"survival":{"stage":5}})", true, true},
                                                  {R"({"survival":{}})", true, true},
                                                  {R"({"survival":{"stage":5}})", false, true},
                                                  {R"({"survival":{"stage":6}})", true, false}}) {
        Update(update);
        EXPECT_EQ(survival.IsNewStage, isNew) << update;
        EXPECT_EQ(survival.IsSimpleMode(), isSimple) << update;
    }
}

TEST_F(SurvivalManagerTest, GoesOnByItselfWhileItIsFree) {
    const auto container = std::make_shared<foundation::IoCContainer>();
    container->RegisterSingleton<IRewardedAds>(std::make_shared<Ads>());
    foundation::ObjectExtensions::SetActive(container);

    // A ticket is enough for automatic play. Without tickets it takes both a life from
    // advertisements and AdsFree, and with the setting off nothing helps.
    for (const auto& [isAutomatic, tickets, lives, isAdsFree, goesOn] : {std::tuple{false, 3, 1, true, false},
                                                                         {true, 1, 0, false, true},
                                                                         {true, 0, 1, false, false},
                                                                         {true, 0, 0, true, false},
                                                                         {true, 0, 1, true, true}}) {
        foundation::ApplicationSettings::IsSurvivalBotEnabled.SetValue(isAutomatic);
        survival.tickets = tickets;
        AdsBonuses::SurvivalLife.Count = lives;
        Mine().AdsFree = isAdsFree;
        EXPECT_EQ(survival.ShouldBeginNextFightAutomatically(), goesOn) << isAutomatic << tickets << lives;
    }
    // The setting and the active container lie outside the fixture, so they would otherwise stay
    // in force for later tests.
    foundation::ApplicationSettings::IsSurvivalBotEnabled.SetValue(false);
    foundation::ObjectExtensions::SetActive(nullptr);
}

}  // namespace
}  // namespace net
