/*
 * Lets a genie throw fireballs at heroes and checks whom they hit, how they are aimed and what
 * becomes of them. Duel adds heroes with chosen ids, subscribes to the genie's events and keeps
 * the step and the configuration of the last throw. The tests compare these with the hits that
 * Arena records and with the number of entities left, which shows whether a ball still exists.
 */
#include <gtest/gtest.h>

#include "battle/Characters.h"
#include "battle/ai/Fighter.h"
#include "battle/stepping/StateHash.h"

namespace battle {
namespace {

using Steps = std::vector<int32_t>;

// A battle with a genie that casts for 20 steps and throws its fireball 5 steps later. The ball flies one
// unit every four steps.
struct Duel : Arena {
    const Characters characters;
    EntityRef genie;
    // The steps in which the last ball was created and thrown.
    int32_t charged = 0;
    // Each throw overwrites it, so an expected value also tells that no later throw has happened.
    // Zero means that there was none.
    int32_t thrown = 0;
    // Shares ownership of the configuration, so a test can still read it when the ball is gone.
    std::shared_ptr<EntityConfig> ball;

    void AddGenie(bool boss, const char* spawnEntity) {
        genie = AddMob({0, 30}, Fighter(boss ? AiType::GenieBoss : AiType::Genie,
                                        {{Parameter::is_boss, Value(boss)},
                                         {Parameter::distance_attack_range, Value(FP(16))},

                                         {Parameter::cast_time, Value(20)},
                                         {Parameter::attack_angle_speed, Value(FP(180))},
                                         {Parameter::reload_time, Value(60)},
                                         {Parameter::fireball_speed, Value(FP(8))},
                                         {Parameter::fly_distance, Value(FP(14))},
                                         {Parameter::spawn_entity, Value(spawnEntity)}}));
        // Done here and not in a constructor, because the events are subscribed to for the genie,
        // which has to exist first.
        frame.Subscribe<&Duel::OnCharge>(genie, this);
        frame.Subscribe<&Duel::OnThrow>(genie, this);
    }
    // The huge turn angle keeps turning from delaying a hero who starts to walk. The id replaces
    // the one the hero was created with, so that tests can choose it.
    EntityRef AddHero(const FPVector2& place, const char* id) {
        const EntityRef hero =
            AddTarget(place, AgentType::Player,
                      {{Parameter::move_speed, Value(FP(3))}, {Parameter::turn_angle, Value(FP(36000))}});
        frame.GetConfig(hero)->guid = id;
        return hero;
    }

    // Also checks the amount of each hit, so a test that only compares steps still notices a wrong
    // damage.
    Steps StepsOfHitsOn(const EntityRef& hero) const {
        Steps steps;
        for (const Hit& hit : HitsOn(hero)) {
            steps.push_back(hit.step);
            EXPECT_NEAR(hit.amount.AsFloat(), 32, 0.01);
        }
        return steps;
    }

    void OnCharge(const CreateFireballEvent&) { charged = frame.FrameCount + 1; }
    void OnThrow(const DeAttachViewEvent& event) {
        thrown = frame.FrameCount + 1;
        ball = event.config;
        EXPECT_EQ(event.guid, ball->GetGuid());
    }
};

// The target is 10 units from the genie, the hero on the way about 5 and the last one 15. The boss
// throws in step 27, hits the passing hero in 32 and the target in 51. Nobody behind the target is
// hit by either ball. Three heroes and the genie make the four entities that must be left.
TEST(GeniesTest, TheBallOfABossFliesOnToTheOneItIsAimedAt) {
    const struct {
        bool boss;
        const char* ball;
        Steps target;
        Steps onTheWay;
    } cases[] = {
        // The ball of a common genie bursts at the first hero on its way.
        {false, "FireSphere", {}, {38}},
        {true, "BossFireSphere", {51}, {32}},
    };
    for (const auto& [boss, ball, target, onTheWay] : cases) {
        Duel battle;
        const EntityRef first = battle.AddHero({0, 20}, "target");
        const EntityRef second = battle.AddHero({1, 25}, "on the way");
        const EntityRef third = battle.AddHero({0, 15}, "behind");
        battle.AddGenie(boss, ball);
        battle.Step(100);
        EXPECT_EQ(battle.charged, boss ? 20 : 19);
        EXPECT_EQ(battle.thrown, boss ? 27 : 26);
        EXPECT_EQ(battle.StepsOfHitsOn(first), target) << ball;
        EXPECT_EQ(battle.StepsOfHitsOn(second), onTheWay) << ball;
        EXPECT_EQ(battle.StepsOfHitsOn(third), Steps()) << ball;
        EXPECT_EQ(battle.frame.CurrentEntities.Count(), 4) << "the ball has gone out";
    }
}

// The genie charges in step 19 and throws in 26, so a hero who sets off after step 24 was standing
// still during the charge. The ball can hit only if the aim takes in the hero's movement at the
// throw. The goals lead to both sides, past the genie and away from it.
TEST(GeniesTest, AimsAtWhereTheTargetWillBe) {
    for (const FPVector2& goal :
         {FPVector2(60, 21), FPVector2(-60, 21), FPVector2(0, 60), FPVector2(0, -60)}) {
        Duel battle;
        const EntityRef hero = battle.AddHero({0, 21}, "target");
        battle.AddGenie(false, "FireSphere");
        // The hero starts to walk just before the ball is thrown.
        battle.Step(24);
        battle.Unit(hero).SetMoveTarget(goal);
        battle.Step(80);
        EXPECT_EQ(battle.HitsOn(hero).size(), 1u) << goal.ToString();
    }
}

TEST(GeniesTest, WithoutAKindOfBallTheAttackStillEnds) {
    for (const char* ball : {"", "Nobody"}) {
        Duel battle;
        battle.AddHero({0, 20}, "target");
        battle.AddGenie(true, ball);
        battle.Step(130);
        // Only the hero and the genie are left, so no ball was added. The throw event comes
        // nevertheless, and it must carry a configuration, because OnThrow reads the id from it.
        EXPECT_EQ(battle.frame.CurrentEntities.Count(), 2);
        // The first throw comes in step 27 at the latest in the other tests, so a value above 100
        // belongs to a later attack.
        EXPECT_GT(battle.thrown, 100) << "the genie throws again";
    }
}

// Ids are random, and would make the hash of each run different.
TEST(GeniesTest, TheIdOfTheTargetIsNoPartOfTheState) {
    uint64_t hashes[2];
    for (const char* id : {"a", "b"}) {
        Duel battle;
        battle.AddHero({0, 20}, id);
        battle.AddGenie(true, "BossFireSphere");
        battle.Step(30);
        // Makes sure that the id does reach the ball's configuration. Without this check, equal
        // hashes would prove nothing. After 30 steps the ball is still in flight and so belongs to
        // the battle that is hashed.
        EXPECT_EQ(battle.ball->GetStringValue(Parameter::target), id);
        // The ids "a" and "b" give the indices 0 and 1.
        hashes[*id - 'a'] = StateHash(battle.game);
    }
    EXPECT_EQ(hashes[0], hashes[1]);
}

}  // namespace
}  // namespace battle
