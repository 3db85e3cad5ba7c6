/*
 * Feeds JSON fragments to the clan boss event of the fixture's account and checks the state,
 * health, member lists and rewards that it derives from them. Updates pile up in one event, so a
 * step often relies on what earlier steps have told, and their order matters. The state shown to a
 * player depends on more than the server's state: his tickets, his damage, his roll and an
 * unclaimed reward count as well.
 */
#include "net/events/ClanBossEvent.h"

#include "base/json/JsonError.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/AccountFixture.h"

namespace net {
namespace {

using State = ClanBossEvent::EventState;

struct ClanBossEventTest : AccountFixture {
    // The player is "7", the id that later updates use for his own entry among the members.
    ClanBossEventTest() { Update(R"({"id":"7","clanBossEvent":{}})"); }

    ClanBossEvent& Boss() { return *Mine().clanBossEvent; }
    // Takes the inside of the object without its braces, since the wrapper adds them. What is not
    // named in the fragment keeps its former value.
    void Tell(const std::string& members) { Update((R"({"clanBossEvent":{)" + members + "}}").c_str()); }
    static std::string Names(const ClanBossEvent::Members& members) {
        std::string names;
        for (const auto& member : members) names += member->GetID();
        return names;
    }
};

// The rows run in order on one event. In "ROLL" the player first sees COOLDOWN, even once he is a
// member and a reward exists. Only his 120 damage turns that into HAS_REWARD, "reward":null then
// leads to ROLL, and his own roll, here -1, takes the action away.
TEST_F(ClanBossEventTest, ShowsEachPlayerAPhaseOfHisOwn) {
    for (const auto& [update, state, hasActions] :
         {std::tuple{R"("state":"ACTIVE","tickets":1)", State::ACTIVE, true},
          {R"("tickets":0)", State::ACTIVE, false},
          {R"("state":"ROLL","currentAttempt":2)", State::COOLDOWN, false},
          {R"("members":[{"profile":{"id":"7"}}])", State::COOLDOWN, false},
          {R"("reward":{"gold":10})", State::COOLDOWN, false},
          {R"("mUpdate":[{"profile":"7","dmg":120}])", State::HAS_REWARD, true},
          {R"("seed":1)", State::HAS_REWARD, true},
          {R"("reward":null)", State::ROLL, true},
          {R"("mUpdate":[{"profile":"7","roll":-1}])", State::ROLL, false},
          {R"("state":"COOLDOWN_CLAN")", State::COOLDOWN, false}}) {
        Tell(update);
        EXPECT_EQ(Boss().State(), state) << update;
        EXPECT_EQ(Boss().IsAvaibleActions(), hasActions) << update;
    }
    // An unknown state throws, but the update is not rolled back: the 4 tickets stay while
    // EnergyX3 remains false.
    EXPECT_THROW(Tell(R"("tickets":4,"state":"PARTY","EnergyX3":true)"), base::JsonError);
    EXPECT_EQ(Boss().Tickets, 4);
    EXPECT_FALSE(Boss().EnergyX3);
    Update(R"({"clanBossEvent":null})");
    EXPECT_EQ(Mine().clanBossEvent, nullptr);
}

TEST_F(ClanBossEventTest, FollowsTheBossAndItsFighters) {
    Tell(R"("bossLevel":3,"targetDamage":1000,"currentDamage":300,"abilityLevelPerBossLevel":[100,110])");
    // The value is the health that is left, 1000 - 300 = 700.
    EXPECT_EQ(Boss().CurrentValue, (ui::LevelProgress{3, 700, 1000}));
    EXPECT_FLOAT_EQ(Boss().CurrentValue.GetPercent(), 70);
    Boss().StoredValues();
    // Without a new currentDamage the 700 stays and only the maximum grows. The stored value keeps
    // the old maximum of 1000.
    Tell(R"("targetDamage":2000)");
    EXPECT_EQ(Boss().CurrentValue, (ui::LevelProgress{3, 700, 2000}));
    EXPECT_EQ(Boss().StoredValue.MaxValue, 1000);
    EXPECT_EQ(Boss().bossMaxLevel, 2);

    Tell(R"("members":[{"profile":{"id":"a"},"dmg":5},{"profile":{"id":"b"}},{"profile":{"id":"c"},"dmg":9}],
        "rewards":[{"gold":1},{"gems":2}])");
    // Rewards do not go by damage: c has dealt the most, 9, but stands third in the list and there
    // are only two rewards.
    EXPECT_EQ(Boss().GetReward(*Boss().members[1])->Name(), "Gems");
    EXPECT_EQ(Boss().GetReward(*Boss().members[2]), nullptr);
    // An unknown id adds a member, an entry without a profile is skipped, and removing the unknown
    // x does nothing.
    Tell(R"("mUpdate":[{"profile":{"id":"d"}},{"dmg":8},{"profile":"a","dmg":10}],"mRemove":["b","x"])");
    EXPECT_EQ(Names(Boss().GetPlayersOrderedByRoll()), "dac");
    EXPECT_EQ(Names(Boss().GetPlayersOrderedByDamage()), "acd");
    // A new "members" list replaces the old one. A member without a profile gets no reward, even
    // in first place.
    Tell(R"("members":[{}])");
    EXPECT_EQ(Boss().GetReward(*Boss().members[0]), nullptr);
    Tell(R"("members":[])");
    EXPECT_EQ(Boss().MembersCount(), 0);
}

TEST_F(ClanBossEventTest, OnlyAWholeBossHasAllOfHisHealth) {
    // Fractions are rounded so that the ends stay honest: 0.1 percent shows as 1 and 99.9 as 99.
    // Too much is capped at 100, and a maximum of 0 gives 0.
    for (const auto& [amount, maximum, percent] : {std::array{0, 1000, 0},
                                                   {1, 1000, 1},
                                                   {700, 1000, 70},
                                                   {999, 1000, 99},
                                                   {1000, 1000, 100},
                                                   {1200, 1000, 100},
                                                   {700, 0, 0}})
        EXPECT_EQ(ClanBossEvent::DamageProgressPercent(amount, maximum), percent);
}

TEST_F(ClanBossEventTest, LetsThePlayerRest) {
    // As long as no time for the next fight has been told, the player counts as resting.
    EXPECT_TRUE(Boss().IsPlayerFightOnCooldown());
    EXPECT_EQ(Boss().ticketPrice.ToRichString(), "<sprite name=Gems>50");
    Tell(R"("playerNextFightTime":1735003600000)");
    EXPECT_FALSE(Boss().IsPlayerFightOnCooldown());

    // The setting is static and outlives the test, so it is switched off again at the end.
    auto& isAutomatic = foundation::ApplicationSettings::IsClanBossBotEnabled;
    Tell(R"("tickets":1)");
    EXPECT_FALSE(Boss().ShouldBeginNextFightAutomatically());
    isAutomatic.SetValue(true);
    EXPECT_TRUE(Boss().ShouldBeginNextFightAutomatically());
    Tell(R"("tickets":0)");
    EXPECT_FALSE(Boss().ShouldBeginNextFightAutomatically());
    isAutomatic.SetValue(false);
}

}  // namespace
}  // namespace net
