/*
 * Checks when the snow mobs hit, how long their freezes last and what ends them. A table gives the
 * exact hit steps for each mob, and the later tests follow single scenes in an Arena, where the
 * mob stands at or near the origin and looks towards negative Y. The shaman tests share a fixture
 * with one hero, whose freeze must end with the shaman that cast it.
 */
#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/Characters.h"
#include "battle/ai/Fighter.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/Subscriptions.h"

namespace battle {
namespace {

TEST(SnowMobsTest, EachAttacksAtItsOwnPace) {
    const std::pair<Parameter, DataBase> reload{Parameter::reload_time, Value(20)};
    const struct {
        AiType aiType;
        TestBattle::Values values;
        FP target;  // distance ahead of the mob
        std::vector<int32_t> hits;
        // Damage expected of each hit. The freeze cases that hit override it with 0.
        float amount = 32;
    } cases[] = {
        // A goblin charges once, or repeatedly if it has a reload time, which begins after the charge.
        {AiType::SnowGoblin1, {}, 1, {6}},
        {AiType::SnowGoblin1, {{Parameter::attack_reload_time, Value(20)}}, 1, {6, 37, 68, 99}},
        {AiType::SnowGoblin1, {}, FP(2.5), {}},
        // The goblin's snowball flies 8 steps and the wyvern's bolt 12.
        {AiType::SnowGoblin2, {reload}, 8, {14, 45, 76}},
        {AiType::SnowGoblin2, {{Parameter::reload_time, Value(90)}}, -8, {15}},
        {AiType::SnowWyvern, {reload}, 8, {18, 49, 80}},
        {AiType::SnowWyvern, {reload}, -8, {}},
        // The shaman's freezes do no damage. Each begins when the last one is over.
        {AiType::SnowShaman, {{Parameter::freeze_time, Value(40)}}, 1, {6, 52, 98}, 0},
        {AiType::SnowShaman, {{Parameter::freeze_time, Value(-1)}}, 1, {6}, 0},
        {AiType::SnowShaman, {{Parameter::attack_delay, Value(0)}}, 1, {}},
    };
    // The steps add up from the parameters. A snowball that hits in step 14 after 8 steps of
    // flight left in step 6, and the wyvern's bolt needs 6 + 12 = 18. The shaman's hits are 46
    // steps apart: 40 of freeze_time and 6 for the next attack.
    for (const auto& [aiType, values, target, hits, amount] : cases)
        EXPECT_EQ(HitSteps(aiType, values, target, amount), hits)
            << base::EnumName(aiType) << " at " << target.ToString();
}

TEST(SnowMobsTest, AChargeHitsEverybodyAheadAndRunsOn) {
    Arena battle;
    // Both heroes stand ahead of the goblin, the second one farther away and half a unit aside, so
    // one charge has to reach two targets at different depths.
    const EntityRef heroes[] = {battle.AddTarget({0, -1}), battle.AddTarget({FP(0.5), FP(-1.5)})};
    const EntityRef goblin =
        battle.AddMob({0, 0}, Fighter(AiType::SnowGoblin1, {{Parameter::move_speed, Value(FP(8))}}));
    battle.Step(11);
    for (const EntityRef& hero : heroes) EXPECT_EQ(battle.HitsOn(hero).size(), 1u);
    // Being past the farther hero shows that a hit doesn't stop the charge.
    EXPECT_LT(battle.Unit(goblin).GetPosition().Y, FP(-1.5));
}

TEST(SnowMobsTest, ShotsFreeze) {
    const struct {
        AiType aiType;
        TestBattle::Values values;
        int32_t steps;
    } cases[] = {
        {AiType::SnowGoblin2, {}, 8},
        {AiType::SnowWyvern, {}, 16},
        {AiType::SnowWyvern, {{Parameter::freeze_duration, Value(30)}}, 30},
    };
    // The case is copied, not referenced, because the loop body appends to its values.
    for (auto [aiType, values, steps] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -8});
        // A reload longer than the 80 steps keeps a second shot from adding to the count of frozen
        // steps.
        values.emplace_back(Parameter::reload_time, Value(200));
        battle.AddMob({0, 0}, Fighter(aiType, values));
        int32_t frozen = 0;
        for (int32_t step = 0; step < 80; step++) {
            battle.Step();
            // Adds one for each step in which the hero is freezing, so the sum is the length of
            // the freeze in steps.
            frozen += battle.Action(hero).Name() == "Freezing";
        }
        EXPECT_EQ(frozen, steps) << base::EnumName(aiType);
    }
}

class SnowShamanTest : public ::testing::Test {
protected:
    // Asks for the shaman's own kind of freeze, so another freezing effect on the hero wouldn't
    // count.
    bool IsFrozen() {
        return battle.frame.GetSystem<DamageEffectsSystem>()->ContainsDamageEffect(
            hero, EntityTypes::ShamanFreezingEffect);
    }
    EntityRef AddShaman(FP x) {
        // A freeze of 200 steps can't run out within these short tests. If it ends, something else
        // ended it.
        return battle.AddMob({x, 0}, Fighter(AiType::SnowShaman, {{Parameter::freeze_time, Value(200)}}));
    }

    Arena battle;
    // Must be declared after battle, because members are initialized in order of declaration and
    // this one is made by battle.
    const EntityRef hero = battle.AddTarget({0, -1});
};

TEST_F(SnowShamanTest, WhoStunsItFreesItsVictim) {
    const EntityRef shaman = AddShaman(0);
    // With the hero one unit ahead the freeze lands in step 6, so it is well under way after 20
    // steps.
    battle.Step(20);
    EXPECT_TRUE(IsFrozen());
    const auto stun = EffectsExtension::CreateStunEffect(battle.frame, shaman, 20);
    battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(shaman, stun);
    battle.Step(3);
    EXPECT_FALSE(IsFrozen());
}

TEST_F(SnowShamanTest, AnotherOnesVictimStaysFrozen) {
    AddShaman(0);
    // This shaman is near enough to the hero too, but the first one is added before it.
    const EntityRef second = AddShaman(1);
    battle.Step(20);
    const auto stun = EffectsExtension::CreateStunEffect(battle.frame, second, 20);
    battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(second, stun);
    battle.Step(3);
    EXPECT_TRUE(IsFrozen());
    // A single hit means that only one of the two shamans froze the hero. Stunning the other one
    // must therefore change nothing.
    EXPECT_EQ(battle.HitsOn(hero).size(), 1u);
}

TEST_F(SnowShamanTest, ItsRayEndsWithItsVictim) {
    struct Ray {
        int ends = 0;
        void OnInterrupt(const InterruptAttackEvent&) { ends++; }
    } ray;
    const EntityRef shaman = AddShaman(0);
    // Declared after ray, so it is destroyed first and no subscription outlives the object that it
    // calls.
    Subscriptions subscriptions;
    subscriptions.Add<&Ray::OnInterrupt>(battle.frame.GetManagedData(shaman)->Mediator, &ray);
    battle.Step(20);
    EXPECT_EQ(ray.ends, 0);
    // The damage is dealt to the victim and not to the shaman, yet the interruption is expected on
    // the shaman's own mediator.
    battle.frame.GetSystem<DamageSystem>()->SendDamage(shaman, hero, 5000, DamageType::Normal);
    battle.Step(3);
    EXPECT_EQ(ray.ends, 1);
}

TEST(SnowMobsTest, ATrollThrowsOneBallThatRollsUntilItMeetsSomebody) {
    const Characters characters;
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -9});
    const EntityRef troll =
        battle.AddMob({0, 0}, Fighter(AiType::SnowTroll, {{Parameter::spell_distance, Value(FP(12))},
                                                          {Parameter::spell_delay, Value(10)},
                                                          {Parameter::spell_attack_rate, Value(20)},
                                                          {Parameter::spawn_entity_level, Value(2)}}));
    auto& units = battle.frame.CurrentEntities;
    // The spell_delay of 10 passes without a ball: only the hero and the troll exist. The ball
    // comes in the eleventh step.
    battle.Step(10);
    EXPECT_EQ(units.Count(), 2);
    battle.Step();
    ASSERT_EQ(units.Count(), 3);
    // The ball was added last, so it stands at index 2, behind the hero and the troll.
    const EntityRef ball = units[2];
    EXPECT_EQ(battle.frame.GetConfig(ball)->GetName(), "Snowball");
    EXPECT_EQ(battle.frame.GetConfig(ball)->level, 2);
    EXPECT_EQ(battle.Unit(ball).AgentController.controllerID, AgentType::Enemy);
    EXPECT_NEAR(battle.Unit(ball).GetPosition().Y.AsFloat(), -1.7, 0.01);
    // Time enough for the ball to roll from -1.7 to the hero at -9 and vanish. The count of 2
    // afterwards shows that no further ball is around, although spell_attack_rate is only 20.
    battle.Step(100);
    EXPECT_EQ(battle.HitsOn(hero).size(), 1u);
    EXPECT_FALSE(units.Contains(ball));
    EXPECT_EQ(units.Count(), 2);
    EXPECT_TRUE(units.Contains(troll));
}

}  // namespace
}  // namespace battle
