/*
 * Runs golems against standing targets and compares the steps and amounts of the hits that Arena
 * records, along with knockbacks and rock events. The parameters given to Fighter decide which
 * attacks a golem has and how long they take. Since the expected steps are exact, a change in the
 * timing of turning, striking or reloading shows up here.
 */
#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/ai/Fighter.h"
#include "battle/combat/EffectsExtension.h"

namespace battle {
namespace {

TEST(BossAttacksTest, EveryBossStrikesAtItsOwnPace) {
    const std::pair<Parameter, DataBase> boss{Parameter::is_boss, Value(true)};
    const std::pair<Parameter, DataBase> reach{Parameter::distance_attack_range, Value(FP(60))};
    // All hits must fall within the 100 steps below. Blows at 6 and then every 12 steps make
    // eight, as the next would come at 102. The rocks of the boss are 62 steps apart, so a third
    // would come at 136. A blow and a rock both deal 32.
    const struct {
        AiType aiType;
        TestBattle::Values values;
        FP target;  // distance ahead of the boss
        std::vector<int32_t> hits;
    } cases[] = {
        // The golem strikes every twelve steps, or throws a rock at a distant target after a step to turn.
        {AiType::BossGolem, {boss}, 1, {6, 18, 30, 42, 54, 66, 78, 90}},
        {AiType::BossGolem, {boss, reach, {Parameter::distance_attack_reload_time, Value(40)}}, 10, {12, 74}},
        // This golem throws only once.
        {AiType::BigGolem, {reach}, 10, {12}},
    };
    for (const auto& [aiType, values, target, hits] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -target});
        battle.AddMob({0, 0}, Fighter(aiType, values));
        battle.Step(100);
        std::vector<int32_t> steps;
        for (const Arena::Hit& hit : battle.HitsOn(hero)) {
            steps.push_back(hit.step);
            EXPECT_NEAR(hit.amount.AsFloat(), 32, 0.01);
        }
        EXPECT_EQ(steps, hits) << base::EnumName(aiType) << " at " << target.ToString();
    }
}

// The hero is 90 units away and is still hit. The second splash comes at step 450, which is 122
// steps after the first and 2 more than the reload time and the attack rate add up to. A third
// would come at 572, after the end of the test.
TEST(BossAttacksTest, TheGolemSplashesEverybodyAfterTenSeconds) {
    Arena battle;
    const EntityRef far = battle.AddTarget({3, -90});
    battle.AddMob({0, 0}, Fighter(AiType::BossGolem, {{Parameter::splash_delay, Value(5)},
                                                      {Parameter::splash_attack_rate, Value(20)},
                                                      {Parameter::splash_attack_reload_time, Value(100)}}));
    battle.Step(500);
    const Arena::Hits hits = battle.HitsOn(far);
    ASSERT_EQ(hits.size(), 2u);
    EXPECT_EQ(hits[0].step, 328);
    EXPECT_NEAR(hits[0].amount.AsFloat(), 64, 0.01);
    EXPECT_EQ(hits[1].step - hits[0].step, 122);
}

// The second hero, 60 units away, is there only to make the targets many. The one expectation
// covers both cases: alone, the near hero must stay within 3 units, and with company it must be
// thrown beyond them.
TEST(BossAttacksTest, EveryOtherBlowAmongManyThrowsBack) {
    for (const bool many : {false, true}) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -1});
        if (many) battle.AddTarget({0, -60});
        battle.AddMob({0, 0}, Fighter(AiType::BossGolem, {}));
        battle.Step(40);
        EXPECT_EQ(battle.Unit(hero).GetPosition().Y < FP(-3), many);
    }
}

// Counts the rocks that a golem throws and drops.
struct Hand {
    int32_t thrown = 0;
    int32_t dropped = 0;

    // The golem must already exist, since both events are subscribed to for that one entity. The
    // handlers keep this object's address.
    Hand(Arena& battle, const EntityRef& golem) {
        battle.frame.Subscribe<&Hand::OnThrow>(golem, this);
        battle.frame.Subscribe<&Hand::OnDrop>(golem, this);
    }
    void OnThrow(const AttachStoneEvent&) { thrown++; }
    void OnDrop(const DestroyStoneEvent&) { dropped++; }
};

// Four steps bring the golem into its attack before the stun arrives. It lasts 20 steps, so no
// rock may fly in the 10 that follow. The hero is then put either 10 units ahead of the golem,
// which is where it stood before, or 2.5 units ahead, and 60 steps are enough for the rest of the
// stun and a throw.
TEST(BossAttacksTest, AGolemGoesOnWithItsThrowAfterAStun) {
    const struct {
        FP target;
        int32_t thrown;
    } cases[] = {{10, 1}, {FP(2.5), 0}};
    for (const auto& [target, thrown] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, 30});
        const EntityRef golem = battle.AddMob({0, 40}, Fighter(AiType::BigGolem, {}));
        const Hand hand(battle, golem);
        battle.Step(4);
        const auto stun = EffectsExtension::CreateStunEffect(battle.frame, golem, 20);
        // Creating the effect doesn't apply it; the golem is stunned through this call.
        battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(golem, stun->entity.entityRef);
        battle.Step(10);
        EXPECT_EQ(hand.thrown, 0);
        // A hero who has come close meanwhile isn't a target for a rock.
        battle.Unit(hero).TransformComponent.Initialize({0, 0, FP(40) - target});
        battle.Step(60);
        EXPECT_EQ(hand.thrown, thrown);
    }
}

TEST(BossAttacksTest, AGolemThatDiesDropsItsRock) {
    Arena battle;
    battle.AddTarget({0, -10});
    const EntityRef golem = battle.AddMob({0, 0}, Fighter(AiType::BigGolem, {}));
    const Hand hand(battle, golem);
    battle.Step(4);
    // Rocks may have been dropped before, so only the difference counts. The death event is sent
    // by hand and must be handled at once, as no step follows it.
    const int32_t before = hand.dropped;
    battle.frame.Send(golem, EntityDeathEvent{golem});
    EXPECT_EQ(hand.dropped, before + 1);
}

}  // namespace
}  // namespace battle
