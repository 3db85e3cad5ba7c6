#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/ai/Fighter.h"
#include "battle/ai/attacks/Shooting.h"
#include "battle/ai/mobs/AI_AttackGoldRunner.h"
#include "battle/ai/mobs/Purse.h"
#include "battle/combat/EffectsExtension.h"

namespace battle {
namespace {

TEST(MobAttacksTest, EveryKindOfMobStrikesAtItsOwnPace) {
    const std::pair<Parameter, DataBase> boss{Parameter::is_boss, Value(true)};
    const struct {
        AiType aiType;
        TestBattle::Values values;
        FP target;  // distance ahead of the mob
        std::vector<int32_t> hits;
        float amount = 32;
    } cases[] = {
        // A mob that strikes while walking does so once, or repeatedly if it has a reload time, which begins
        // with the strike. It looks for the next target only in every fifth step.
        {AiType::MeleeOnMove, {}, 1, {6}},
        {AiType::MeleeOnMove, {{Parameter::attack_reload_time, Value(30)}}, 1, {6, 38, 70}},
        {AiType::MeleeOnMove, {{Parameter::attack_rate, Value(4)}}, 1, {6}, 12.8f},
        {AiType::MeleeOnMove, {}, -1, {}},
        {AiType::MeleeOnMove, {}, FP(2.5), {}},
        // Mobs that stop for a strike do so once, unless they are bosses. An attack that ends before
        // attack_delay never hits.
        {AiType::MeleeOnPlace, {}, 1, {6}},
        {AiType::SmallGolem, {}, 1, {6}},
        {AiType::MeleeOnPlace, {boss}, 1, {6, 17, 28, 39, 50, 61, 72, 83, 94}},
        {AiType::MeleeOnPlace, {boss, {Parameter::attack_reload_time, Value(20)}}, 1, {6, 37, 68, 99}},
        {AiType::MeleeOnPlace, {{Parameter::attack_rate, Value(4)}}, 1, {}},
        // A shot leaves in the sixth step, after a step to turn, and flies 12 steps.
        {AiType::Range, {{Parameter::reload_time, Value(20)}}, 8, {18, 49, 80}},
        {AiType::RangeOnPlace, {{Parameter::reload_time, Value(20)}}, 8, {18, 49, 80}},
        {AiType::RangeOnPlace, {{Parameter::reload_time, Value(20)}}, 13, {}},
        // This mob shoots, backs away and shoots again, but not while the squad is near.
        {AiType::RetreatingRange, {{Parameter::retreat_time, Value(8)}}, 12, {25, 69}},
        {AiType::RetreatingRange, {{Parameter::retreat_time, Value(8)}}, 9, {}},
        // A frog turns to an enemy behind it.
        {AiType::FrogWarrior, {}, -1, {8}},
        {AiType::FrogWarrior, {boss, {Parameter::attack_reload_time, Value(20)}}, -1, {8, 40, 72}},
    };
    for (const auto& [aiType, values, target, hits, amount] : cases) {
        EXPECT_EQ(HitSteps(aiType, values, target, amount), hits)
            << base::EnumName(aiType) << " at " << target.ToString();
    }
}

TEST(MobAttacksTest, AMobRunsOnThroughItsTarget) {
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -1});
    const EntityRef mob =
        battle.AddMob({0, 0}, Fighter(AiType::MeleeOnMove, {{Parameter::move_speed, Value(FP(8))}}));
    battle.Step(11);
    EXPECT_EQ(battle.HitsOn(hero).size(), 1u);
    EXPECT_LT(battle.Unit(mob).GetPosition().Y, FP(-1.5));
}

TEST(MobAttacksTest, AShotWithoutRoomInTheAirFreesItsEffect) {
    Arena battle;
    const EntityRef mob = battle.AddMob({0, 0}, {{Parameter::ai_type, Value(AiType::Nothing)}});
    const EntityRef hero = battle.AddTarget({0, -9});
    for (int32_t shot = 1; shot <= HomingProjectileMaxCount + 1; shot++) {
        const auto effect = EffectsExtension::CreateColdEffect(battle.frame, hero, 9);
        ASSERT_TRUE(effect);
        ShootHomingProjectile(battle.frame, mob, hero, Damage(1), 20, effect->entity.entityRef);
        EXPECT_EQ(effect->entity.Active, shot <= HomingProjectileMaxCount);
    }
}

TEST(MobAttacksTest, MobsRobTheGoldRunnerOnce) {
    const struct {
        AiType aiType;
        FP distance, goldDamage;
        int32_t step, gold;
    } cases[] = {
        {AiType::MeleeOnMove, 1, 0, 5, 1},
        {AiType::GoldThief, 1, 2, 5, 2},
        {AiType::MeleeOnPlace, 1, FP(2.5), 5, 3},
        {AiType::FrogWarrior, 1, 3, 6, 3},
        // These mobs first walk until the gold runner is in reach.
        {AiType::MeleeOnMove, 8, 1, 30, 1},
        {AiType::GoldThief, 8, 1, 30, 1},
        {AiType::MeleeOnPlace, 8, 1, 30, 1},
    };
    for (const auto& [aiType, distance, goldDamage, step, gold] : cases) {
        Arena battle;
        const Purse purse(battle);
        AddGoldRunner(battle, -distance);
        battle.AddMob({0, 0}, Fighter(aiType, {{Parameter::scan_distance, Value(FP(10))},
                                               {Parameter::move_speed, Value(FP(8))},
                                               {Parameter::gold_damage, Value(goldDamage)}}));
        battle.Step(100);
        EXPECT_EQ(purse.thefts, decltype(purse.thefts)({{step, gold}})) << base::EnumName(aiType);
    }
}

struct Warnings {
    int32_t count = 0;

    void OnWarning(const GoldRunnerAttackNotificationEvent& event) { count += event.show ? 1 : 100; }
};

TEST(MobAttacksTest, ABossRobsOnceItWasHurt) {
    Arena battle;
    battle.LetUnitsOnly<AI_BossAttackGoldRunnerSequence>();
    const Purse purse(battle);
    Warnings warnings;
    AddGoldRunner(battle, -30);
    const EntityRef boss = battle.AddMob({0, 0}, {{Parameter::health_amount, Value(FP(100))},
                                                  {Parameter::rob_cooldown, Value(20)},
                                                  {Parameter::rob_delay, Value(5)},
                                                  {Parameter::rob_rate, Value(10)},
                                                  {Parameter::gold_attack_count, Value(3)}});
    battle.game.Subscribe<&Warnings::OnWarning>(boss, &warnings);
    battle.Step(50);
    EXPECT_TRUE(purse.thefts.empty());
    battle.frame.GetSystem<DamageSystem>()->SendDamage(boss, boss, 1, DamageType::Normal);
    battle.Step(60);
    // The boss is hurt in the 50th step, turns in the 71st and robs from the 72nd on.
    EXPECT_EQ(purse.thefts, decltype(purse.thefts)({{78, 1}, {89, 1}, {100, 1}}));
    EXPECT_EQ(warnings.count, 1 + 100);
}

}  // namespace
}  // namespace battle
