/*
 * Checks how Kelgon charges, strikes, splashes and stuns, and how much damage each attack deals as
 * a share of the squad's health. Siege sets up five heroes of whom only the first is within reach,
 * and Kelgon gets its values from AddKelgon. Besides hits and stuns, the tests count the random
 * numbers drawn, because a draw more or less would change all that follow it in the battle.
 */
#include <gtest/gtest.h>

#include "battle/ai/Fighter.h"

namespace battle {
namespace {

// The boss Kelgon against five heroes with 1000 health each. All but the first are far away.
struct Siege : Arena {
    EntityRef hero;
    std::vector<EntityRef> others;

    explicit Siege(const FPVector2& place) {
        // Without behaviour trees, heroes only stand there.
        frame.AiTables = {{}, AiFactory::tables.mobs};
        // The heroes are added after the tables are replaced, so that they get no behaviour.
        hero = AddHero(place);
        for (int32_t x = 1; x <= 4; x++) others.push_back(AddHero({x, -90}));
    }

    EntityRef AddHero(const FPVector2& place) {
        return AddUnit("Knight", AgentType::Player, place, {{Parameter::health_amount, Value(FP(1000))}});
    }
    // There is no scan_distance among these values; tests that want a charge add it. The shortest
    // and the longest stun are equal, so a stun lasts the same whatever number is drawn for it.
    EntityRef AddKelgon(const FPVector2& place, const Values& more) {
        Values values = {{Parameter::damage_percent, Value(FP(30))},
                         {Parameter::damage_percent_charge, Value(FP(20))},
                         {Parameter::damage_percent_splash, Value(FP(10))},
                         {Parameter::move_speed, Value(FP(2))},
                         {Parameter::stun_time_min, Value(16)},
                         {Parameter::stun_time_max, Value(16)},
                         {Parameter::splash_delay, Value(5)},
                         {Parameter::splash_attack_rate, Value(10)},
                         {Parameter::splash_distance, Value(FP(8))}};
        values.insert(values.end(), more.begin(), more.end());
        return AddMob(place, Fighter(AiType::Kelgon, values));
    }
    bool IsStunned(const EntityRef& unit) {
        return frame.GetSystem<DamageEffectsSystem>()->ContainsDamageEffect(unit, EntityTypes::StunEffect);
    }
    // Returns how many random numbers the battle has drawn.
    int32_t Draws() {
        // Takes the battle's next number and looks for it in the sequence of a new generator with
        // the seeds 1, 2 and 3, which must be those of the battle. After one earlier draw the
        // battle gives the second number, so one mismatch is counted and 1 is returned. The search
        // stops at 9. The call itself uses up a number, so a second call would count one more.
        const int32_t next = frame.GetSystem<RandomSystem>()->GameRandomNext(0, 1'000'000);
        RandomSystem fresh(1, 2, 3);
        int32_t draws = 0;
        while (fresh.GameRandomNext(0, 1'000'000) != next && draws < 9) draws++;
        return draws;
    }
};

void ExpectHit(const Arena::Hit& hit, int32_t step, float amount) {
    EXPECT_EQ(hit.step, step);
    EXPECT_NEAR(hit.amount.AsFloat(), amount, 0.1) << "in step " << step;
}

// The charge ends 6 units before the target, on Kelgon's side: at 26 for a hero standing at 20.
// One who walks at speed 2 is met 8 units further on, at 34, because the charge is planned to take
// 4 units of time. A gold hero at 25 is chosen over the hero at 20, which gives 31.
TEST(KelgonTest, ChargesOnceToWhereItsTargetWillBe) {
    const struct {
        bool walking;
        bool goldHero;
        FP goal;
    } cases[] = {{false, false, 26}, {true, false, 34}, {false, true, 31}};
    for (const auto& [walking, goldHero, goal] : cases) {
        Siege battle({0, 20});
        if (goldHero) battle.AddUnit("GoldHero", AgentType::GoldHero, {0, 25});
        const EntityRef kelgon = battle.AddKelgon({3, 42}, {{Parameter::scan_distance, Value(FP(30))}});
        MoveComponent& walk = battle.Unit(battle.hero).MoveComponent;
        walk.moveSpeed = 2;
        if (walking) walk.SetTargetDestination({0, 0, 90});
        battle.Step();
        const MoveComponent& dash = battle.Unit(kelgon).MoveComponent;
        EXPECT_EQ(dash.TargetDestination(), FPVector3(0, 0, goal));
        EXPECT_EQ(dash.moveSpeed, FPVector2::Distance({0, goal}, {3, 42}) / 4);
        // With the step above this makes 128 in which the charge still goes on. It ends in the
        // next one, and Kelgon gets back its move_speed of 2.
        battle.Step(127);
        EXPECT_TRUE(dash.IsMoving);
        battle.Step();
        EXPECT_FALSE(dash.IsMoving);
        EXPECT_EQ(dash.moveSpeed, 2);
    }
}

TEST(KelgonTest, ItsDamageIsAShareOfTheSquadsHealth) {
    const std::pair<Parameter, DataBase> sight{Parameter::scan_distance, Value(FP(30))};
    const std::pair<Parameter, DataBase> stuns{Parameter::is_charge_stun, Value(true)};
    // The squad has 5 times 1000 health. The charge takes 20 percent of it, 1000, which makes 200
    // for each of five heroes, and the splash 10 percent, or 100 each. The strike deals its 30
    // percent, 1500, to one hero. A charge draws a number only if it stuns.
    const struct {
        FP target;  // distance ahead of Kelgon
        TestBattle::Values values;
        int32_t step;
        float damage;
        int32_t stun;  // steps until the stun is over
        int32_t draws;
    } cases[] = {
        // The charge and the splash divide their damage among the five heroes, but the strike doesn't.
        {20, {sight}, 121, 200, 0, 0},
        {20, {sight, stuns}, 121, 200, 17, 1},
        {6, {}, 328, 100, 17, 1},
        {1, {}, 6, 1500, 0, 0},
    };
    for (const auto& [target, values, step, damage, stun, draws] : cases) {
        Siege battle({0, -target});
        battle.AddKelgon({0, 0}, values);
        battle.Step(step);
        const Arena::Hits hits = battle.HitsOn(battle.hero);
        ASSERT_EQ(hits.size(), 1u) << "step " << step;
        ExpectHit(hits[0], step, damage);
        int32_t stunned = 0;
        // Counts by stepping the battle on, so the hits have to be fetched before this loop. A
        // stun of 16 steps is seen for 17.
        for (; battle.IsStunned(battle.hero); stunned++) battle.Step();
        EXPECT_EQ(stunned, stun) << "step " << step;
        EXPECT_EQ(battle.Draws(), draws) << "step " << step;
        for (const EntityRef& other : battle.others) EXPECT_TRUE(battle.HitsOn(other).empty());
    }
}

// The hero is 20 units away, beyond the splash distance of 8, and without a scan distance there is
// no charge. The splash falls in step 328, so 340 steps include it. Its draw must not depend on
// whether anyone is hit.
TEST(KelgonTest, ASplashThatMeetsNobodyDrawsItsStunAllTheSame) {
    Siege battle({0, -20});
    battle.AddKelgon({0, 0}, {});
    battle.Step(340);
    EXPECT_TRUE(battle.HitsOn(battle.hero).empty());
    EXPECT_EQ(battle.Draws(), 1);
}

TEST(KelgonTest, WhatItDealsStaysTheSameWhenHeroesFall) {
    Siege battle({0, -1});
    battle.AddKelgon({0, 0}, {});
    // A strike deals 1500 or more, so with 1000 health the hero wouldn't live to take the second
    // one.
    battle.Unit(battle.hero).HealthComponent = HealthComponent(9000);
    battle.Step(10);
    battle.frame.Heroes.Remove(battle.others[0]);
    battle.Step(10);
    const Arena::Hits hits = battle.HitsOn(battle.hero);
    ASSERT_EQ(hits.size(), 2u);
    // Between the two strikes a hero has left the list and the target has lost health, yet neither
    // may change the amount.
    EXPECT_EQ(hits[0].amount, hits[1].amount);
}

TEST(KelgonTest, ADyingKelgonChargesInVain) {
    Siege battle({0, -20});
    const EntityRef kelgon = battle.AddKelgon({0, 0}, {{Parameter::scan_distance, Value(FP(30))}});
    // The charge would hit in step 121. Kelgon loses its health just before that, and the five
    // steps that follow include the moment of the hit.
    battle.Step(120);
    battle.Unit(kelgon).HealthComponent.healthAmount = 0;
    battle.Step(5);
    EXPECT_TRUE(battle.HitsOn(battle.hero).empty());
}

}  // namespace
}  // namespace battle
