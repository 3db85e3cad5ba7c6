/*
 * Checks the number by which each kind of hero rates its spell at the moment. Each test places
 * units, then builds the logic for a hero at the origin and compares its coefficient with a sum
 * worked out by hand. Units and effects pile up in one battle within a test, so later expectations
 * depend on the units added earlier. No test steps the battle, so effects don't run out and nobody
 * moves.
 */
#include "battle/TestBattle.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/abilities/logics/SpellCastLogics.h"

namespace battle {
namespace {

class SpellCastLogicTest : public testing::Test {
protected:
    static constexpr FP most = FP::MaxValue;

    // Returns how useful the spell of a hero at (0, 0) is. Each hit deals or heals 10.
    FP Coefficient(const char* hero, TestBattle::Values values, AgentType side = AgentType::Player) {
        // The list is taken by value, so these additions don't reach the caller's constants, which
        // are used for several heroes.
        values.emplace_back(Parameter::spell_damage, Value(FP(10)));
        values.emplace_back(Parameter::health_amount, Value(FP(100)));
        const EntityRef ref = battle.AddUnit(hero, side, {0, 0}, values);
        battle.frame.Clear();
        const auto logic = CreateSpellCastLogic(ref, *battle.frame.GetConfig(ref), side);
        const FP coefficient = logic->GetCoefficient(battle.frame);
        // Without this, the heroes of earlier calls would stay at the origin and could be counted
        // as friends or targets by later ones.
        battle.frame.CurrentEntities.Remove(ref);
        return coefficient;
    }
    EntityRef AddEnemy(const FPVector2& position, TestBattle::Values values = {},
                       const char* name = "Goblin1") {
        return battle.AddUnit(name, AgentType::Enemy, position, values);
    }
    void MakeCold(const EntityRef& unit) {
        effects->AddEffect(unit,
                           EffectsExtension::CreateColdEffect(battle.frame, unit, 100)->entity.entityRef);
    }
    void Protect(const EntityRef& unit) {
        effects->AddEffect(unit,
                           EffectsExtension::CreateBubbleEffect(battle.frame, unit, 100)->entity.entityRef);
    }

    std::shared_ptr<DamageEffectsSystem> effects = std::make_shared<DamageEffectsSystem>();
    TestBattle battle{{effects}};
};

TEST_F(SpellCastLogicTest, SomeSpellsSweepARectangleAhead) {
    using enum Parameter;
    // The three lists describe one rectangle under different parameter names: x from -1 to 1 and z
    // from 2 to 2 + 8 = 10, edges included.
    const TestBattle::Values archer{
        {spell_width, Value(FP(1))}, {spell_start_shift, Value(FP(2))}, {spell_range, Value(FP(8))}};
    const TestBattle::Values fire{{spell_radius, Value(FP(1))},
                                  {special_attack_start_distance, Value(FP(2))},
                                  {spell_distance, Value(FP(8))}};
    const TestBattle::Values frost{{spell_range, Value(FP(1))},
                                   {special_attack_start_distance, Value(FP(2))},
                                   {spell_distance, Value(FP(8))}};

    // Two enemies at corners of the archer's area, two just outside, and one that only the axeman reaches.
    AddEnemy({-1, 2});
    AddEnemy({1, 10});
    AddEnemy({0, FP(2) - FP::_0_01});
    AddEnemy({FP(1) + FP::_0_01, 5});
    AddEnemy({0, 14});
    // A flying enemy, and a dead one that doesn't count.
    AddEnemy({0, 5}, {{is_air, Value(true)}});
    battle.Unit(AddEnemy({0, 6})).HealthComponent.healthAmount = 0;

    // The two corners and the flying enemy count, at 13 each. The axeman adds the one at z = 14.
    EXPECT_EQ(Coefficient("ElfArcher", archer), 13 * 3);
    EXPECT_EQ(Coefficient("Axeman", archer), 13 * 4);
    EXPECT_EQ(Coefficient("Fire_Mage", fire), 30 * 3);
    // Without is_attack_air the flying enemy is left out, so one less is hit than by Fire_Mage.
    // The list for air only leaves just that enemy.
    EXPECT_EQ(Coefficient("Frost_Mage", frost), 30 * 2);
    auto airOnly = frost;
    airOnly.insert(airOnly.end(), {{is_attack_air, Value(true)}, {is_attack_ground, Value(false)}});
    EXPECT_EQ(Coefficient("DarkFrost_Mage", airOnly), 30);

    battle.AddUnit("Knight", AgentType::Player, {0, -5});
    // For the enemy's side, ahead means towards negative z, so the knight at z = -5 lies within
    // the rectangle.
    EXPECT_EQ(Coefficient("Archer", archer, AgentType::Enemy), 13);
}

TEST_F(SpellCastLogicTest, AKnightCountsTheEnemiesAroundIt) {
    using enum Parameter;
    const TestBattle::Values knight{
        {spell_range, Value(FP(4))}, {spell_duration, Value(32)}, {spell_period, Value(8)}};
    EXPECT_EQ(Coefficient("Knight", knight), 0);
    // Counts although it can't be targeted. The next one counts although it stands behind the
    // knight.
    AddEnemy({0, 3}, {{targetable, Value(false)}});
    MakeCold(AddEnemy({0, -3}));
    AddEnemy({0, 9});
    // The two enemies in reach take 4 hits of 10 each. The cold one adds half the damage of 8 more.
    EXPECT_EQ(Coefficient("Knight", knight), 40 * 2 + 40);
    // Without spell_period the number of hits isn't known, and the result is 0.
    EXPECT_EQ(Coefficient("Knight", {{spell_range, Value(FP(4))}, {spell_duration, Value(32)}}), 0);
}

TEST_F(SpellCastLogicTest, AnArbalesterLooksAtItsTarget) {
    using enum Parameter;
    const TestBattle::Values arbalester{{attack_range, Value(FP(10))},
                                        {attack_angle, Value(FP(45))},
                                        {is_attack_air, Value(true)},
                                        {spell_duration, Value(32)},
                                        {spell_attack_rate, Value(8)}};
    EXPECT_EQ(Coefficient("Arbalester", arbalester), 0);
    MakeCold(AddEnemy({0, 9}));
    // A duration of 32 at a rate of 8 gives 4 hits, or 40 damage. The cold target adds another 40.
    EXPECT_EQ(Coefficient("Arbalester", arbalester), 40 + 40);
    AddEnemy({0, 5}, {}, "GoldHero");
    // The nearer GoldHero is now the target. It isn't cold, but its 40 damage counts three times.
    EXPECT_EQ(Coefficient("Arbalester", arbalester), 40 * 3);
    Protect(AddEnemy({0, 8}, {{is_air, Value(true)}}));
    // A target in the air goes before the nearer ones on the ground, and its bubble makes the
    // spell worthless.
    EXPECT_EQ(Coefficient("Arbalester", arbalester), 0);
}

TEST_F(SpellCastLogicTest, ARoguesBlowsGoToTheHealthiest) {
    using enum Parameter;
    const TestBattle::Values rogue{{spell_range, Value(FP(10))}, {target_count, Value(3)}};
    const auto health = [](int32_t amount) { return TestBattle::Values{{health_amount, Value(FP(amount))}}; };
    EXPECT_EQ(Coefficient("Rogue", rogue), 0);
    // Neither this enemy behind the rogue nor the next one, 1 out of range, may count. With health
    // 100 either would draw the three blows away from the cold enemy below, and its extra 10 would
    // be missing.
    AddEnemy({0, -1}, health(100));
    AddEnemy({0, 11}, health(100));
    const EntityRef weak = AddEnemy({0, 1}, health(15));
    // Three blows of 10 count in full, although the enemy has only 15 health.
    EXPECT_EQ(Coefficient("Rogue", rogue), 10 * 3);
    // The cold enemy takes two of the three blows: its health is 25 and then 15, like that of the weak one.
    MakeCold(AddEnemy({0, 10}, health(25)));
    EXPECT_EQ(Coefficient("Rogue", rogue), 10 * 3 + 5 * 2);
    Protect(weak);
    // One protected enemy among those to be hit brings the whole result to 0, whatever the others
    // would add.
    EXPECT_EQ(Coefficient("Rogue", rogue), 0);
}

TEST_F(SpellCastLogicTest, AHealerAddsUpWhatItHeals) {
    const TestBattle::Values healer{{Parameter::spell_range, Value(FP(5))}};
    const auto addFriend = [&](const FPVector2& position, int32_t health) {
        const EntityRef ref = battle.AddUnit("Knight", AgentType::Player, position,
                                             {{Parameter::health_amount, Value(FP(100))}});
        // Changes only the current health. The full health stays 100, and the healing is measured
        // against it.
        battle.Unit(ref).HealthComponent.healthAmount = health;
    };
    addFriend({0, 1}, 100);
    addFriend({0, 2}, 150);
    EXPECT_EQ(Coefficient("Healer", healer), 0);
    addFriend({0, -3}, 96);
    addFriend({0, 3}, 25);
    addFriend({0, 5}, 50);
    // The friend with 96 can take only 4, and the one with 25 takes 10. The one at exactly the
    // range of 5 doesn't count.
    EXPECT_EQ(Coefficient("Healer", healer), (4 + 10) * 2);
    addFriend({0, 50}, 24);
    // A friend below a quarter of its health makes the spell as urgent as possible, even 50 away.
    // The one with exactly 25 of 100 didn't.
    EXPECT_EQ(Coefficient("Healer", healer), most);
}

}  // namespace
}  // namespace battle
