/*
 * Lets goblins fight in an Arena and checks in which steps they hit, whom they hit and where they
 * end up. The first test runs a table of values through HitSteps with one target; the others place
 * the units themselves, step the battle and read the recorded hits afterwards. For a mob that
 * AddMob puts at the origin, ahead is negative Y, so a target at {0, -8} is 8 ahead. The expected
 * steps add up from delays, flight and reload.
 */
#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/ai/Fighter.h"

namespace battle {
namespace {

TEST(GoblinsTest, EachAttacksInItsOwnWay) {
    // A longer attack also makes a hit stronger: the cases with this value expect 128, and the
    // shaman's without it 32.
    const std::pair<Parameter, DataBase> slow{Parameter::attack_rate, Value(40)};
    const std::pair<Parameter, DataBase> backwards{Parameter::forward_direction, Value(-1)};
    // An attack_delay of 40 moves the rider's shot to the last step of its attack, and the arrow
    // hits at 40 + 12 = 52. A delay of 41 lies beyond the 40 steps of the attack, so no arrow ever
    // leaves.
    const struct {
        AiType aiType;
        TestBattle::Values values;
        // A negative distance puts the target behind the goblin, where a rider hits it only with a
        // forward_direction of -1.
        FP target;  // distance ahead of the goblin
        std::vector<int32_t> hits;
        float amount = 32;
    } cases[] = {
        // A rider shoots in the fifth of every 40 steps. The arrow flies 12 steps.
        {AiType::GoblinRider, {slow}, 8, {17, 57, 97}, 128},
        {AiType::GoblinRider, {slow, {Parameter::attack_delay, Value(40)}}, 8, {52, 92}, 128},
        {AiType::GoblinRider, {slow, {Parameter::attack_delay, Value(41)}}, 8, {}},
        {AiType::GoblinRider, {slow}, 13, {}},
        {AiType::GoblinRider, {slow}, -8, {}},
        {AiType::GoblinRider, {slow, backwards}, -8, {17, 57, 97}, 128},
        // Only the first bomb of a plane waits for attack_delay.
        {AiType::GoblinPlane,
         {slow,
          {Parameter::attack_delay, Value(30)},
          {Parameter::distance_attack_range, Value(FP(2))},
          {Parameter::reload_time, Value(20)}},
         2,
         {43, 75, 97},
         128},
        // A shaman aims behind its target, and doesn't shoot at units nearer than 7.
        {AiType::GoblinShaman, {{Parameter::reload_time, Value(20)}}, 9, {25, 57, 89}},
        {AiType::GoblinShaman, {{Parameter::reload_time, Value(20)}}, 6, {}},
    };
    for (const auto& [aiType, values, target, hits, amount] : cases)
        EXPECT_EQ(HitSteps(aiType, values, target, amount), hits)
            << base::EnumName(aiType) << " at " << target.ToString();
}

TEST(GoblinsTest, AShamanHitsWhoeverStandsAroundTheBlast) {
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -9});
    const EntityRef friendBefore = battle.AddTarget({1, -10});
    const EntityRef away = battle.AddTarget({0, -14});
    // With a reload time of 20, the hits in the table above are 32 steps apart, 12 more than the
    // reload. A reload time of 200 therefore leaves a single blast within the 100 steps.
    battle.AddMob({0, 0}, Fighter(AiType::GoblinShaman, {{Parameter::reload_time, Value(200)}}));
    battle.Step(100);
    EXPECT_EQ(battle.HitsOn(hero).size(), 1u);
    EXPECT_EQ(battle.HitsOn(away).size(), 0u);
    // This unit stands about 1.4 from the hero, and the check accepts a miss as well as one hit.
    EXPECT_LE(battle.HitsOn(friendBefore).size(), 1u);
}

TEST(GoblinsTest, ARiderShootsOnWhileItRidesAway) {
    // The bound of 12 / sqrt(3) is about 6.9 and lies between the two targets, so only the first
    // makes the rider move.
    const struct {
        FP target;
        bool ridesAway;
    } cases[] = {{6, true}, {8, false}};  // targets nearer than 12 / sqrt(3) are too close
    for (const auto& [target, ridesAway] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -target});
        // The rider looks away from the hero and shoots backward.
        const EntityRef rider = battle.AddUnit(
            "GoblinRiderArcher", AgentType::Enemy, {0, 0},
            Fighter(AiType::GoblinRider,
                    {{Parameter::move_speed, Value(FP(4))}, {Parameter::forward_direction, Value(-1)}}));
        battle.Step(40);
        // The rider covers these 4 units in one second at its move_speed. Positive Y leads away
        // from the hero.
        EXPECT_EQ(battle.Unit(rider).GetPosition().Y > FP(4), ridesAway);
        // Hits are required in both cases, so riding away must not interrupt the attacks.
        EXPECT_GE(battle.HitsOn(hero).size(), 2u);
    }
}

// Counts attack clips, to show that the goblin begins its attack once and not again in each step
// of its run.
struct Fuse {
    int32_t lit = 0;
    void OnClip(const PlayAttackClipEvent&) { lit++; }
};

TEST(GoblinsTest, AKamikazeRunsIntoAnEnemyAndBlowsItselfUp) {
    Arena battle;
    // The walk ends after 2 units, when the hero is within the attack_range of 6, and the run at
    // {0, -7}, when it is within the explosion_distance of 1. The unit beside the hero is then
    // sqrt(5), about 2.2, away, which is inside the damage_radius of 3.
    const EntityRef hero = battle.AddTarget({0, -8});
    const EntityRef beside = battle.AddTarget({2, -8});
    const EntityRef goblin =
        battle.AddMob({0, 0}, Fighter(AiType::GoblinSuicide, {{Parameter::scan_distance, Value(FP(10))},
                                                              {Parameter::attack_range, Value(FP(6))},
                                                              {Parameter::move_speed, Value(FP(4))},
                                                              {Parameter::run_speed, Value(FP(8))},
                                                              {Parameter::explosion_distance, Value(FP(1))},
                                                              {Parameter::suicide, Value(true)},
                                                              {Parameter::damage, Value(FP(50))},
                                                              {Parameter::damage_radius, Value(FP(3))}}));
    Fuse fuse;
    battle.frame.Subscribe<&Fuse::OnClip>(goblin, &fuse);
    battle.Step(100);
    // The goblin walks 2 units at 4 a second, then runs 5 at 8.
    EXPECT_EQ(battle.HitsOn(hero), (Arena::Hits{{40, 50}}));
    // One blast hits both in the same step, with the full damage of 50 in spite of their different
    // distances.
    EXPECT_EQ(battle.HitsOn(beside), (Arena::Hits{{40, 50}}));
    EXPECT_EQ(fuse.lit, 1);
    // With suicide set, the goblin itself must be gone from the battle.
    EXPECT_FALSE(battle.frame.CurrentEntities.Contains(goblin));
}

}  // namespace
}  // namespace battle
