/*
 * Tests how units move when a behaviour node or a whole tree drives them: heroes that return to
 * their squad, jumps, retreats, the walk of a mob and a timed turn. The tests place a unit in an
 * Arena, step it and compare its position, speed or flags with exact step counts. The counts
 * follow from 32 steps in a second, so a speed of 2 covers 1/16 of a unit in a step. The Y of a
 * two-dimensional position is the Z of the world.
 */
#include <gtest/gtest.h>

#include "battle/ai/Arena.h"
#include "battle/ai/heroes/HeroMoveLeaves.h"
#include "battle/ai/leaves/JumpLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"

namespace battle {
namespace {

// The turn angle is so large that turning doesn't delay the walk, which keeps the step counts
// simple.
const TestBattle::Values walker = {{Parameter::move_speed, Value(FP(2))},
                                   {Parameter::turn_angle, Value(FP(100000))},
                                   {Parameter::health_amount, Value(FP(100))}};

TestBattle::Values Walker(const TestBattle::Values& more) {
    TestBattle::Values values = walker;
    values.insert(values.end(), more.begin(), more.end());
    return values;
}

TEST(MovementTest, AHeroRunsBackToItsPlaceInTheSquad) {
    // Half a unit is the least distance that makes the hero run. Both arrivals fit one step to
    // start and then 1/8 of a unit in each step: 0.5 takes 1 + 4 steps, and 1 takes 1 + 8.
    const struct {
        FP away;
        int32_t arrival;  // in steps; 0 if the hero stays where it is
    } cases[] = {{FP(0.49), 0}, {1, 9}, {FP(0.5), 5}};
    for (const auto& [away, arrival] : cases) {
        Arena battle;
        battle.LetUnitsOnly<AI_MoveToSquadPlaceSequence>();
        const EntityRef ref = battle.AddUnit("Unit", AgentType::Player, {1, 2}, walker);
        GameEntity& hero = battle.Unit(ref);
        // The place in the squad stays at {1, 2}, where the unit was added. Only the hero itself
        // is moved back.
        hero.TransformComponent.Initialize({1, 0, 2 - away});
        hero.SpellCasted = true;
        int32_t steps = 0;
        // The hero must reach the place exactly, as the loop compares without a tolerance. A hero
        // that doesn't run uses up the 40 steps.
        while (steps < 40 && hero.TransformComponent.position != FPVector3(1, 0, 2)) {
            battle.Step();
            steps++;
            // The flag is still set after the step of the arrival. It is cleared in the steps that
            // follow the loop.
            const bool onItsWay = hero.SquadComponent.HeroMovingToSquadPlace;
            EXPECT_EQ(onItsWay, arrival != 0);
        }
        EXPECT_EQ(steps, arrival == 0 ? 40 : arrival) << away.ToString();
        battle.Step(5);
        EXPECT_FALSE(hero.SquadComponent.HeroMovingToSquadPlace);
        // The run changes the speed only for a while, so the walking speed must be back.
        EXPECT_EQ(hero.MoveComponent.moveSpeed, 2);
        // A spell that was cast before the run isn't lost.
        EXPECT_TRUE(hero.SpellCasted);
    }
}

// A hero that returns from ahead turns on the spot. Otherwise it would walk on, and run back again forever. A
// hero that returns from behind goes a little further, so that fighters who were stunned reach a boss.
TEST(MovementTest, AHeroComesBackToAHaltedSquad) {
    // The place is at 2. From 4 the hero must end exactly there, while from 0 it must end between
    // 2.1 and 2.4.
    const struct { FP from, least, most; } cases[] = {{4, 2, 2}, {0, FP(2.1), FP(2.4)}};
    for (const auto& [from, least, most] : cases) {
        Arena battle;
        battle.frame.AiTables = AiFactory::tables;
        const EntityRef ref = battle.AddUnit("Knight", AgentType::Player, {1, 2},
                                             {{Parameter::move_speed, Value(FP(3))},
                                              {Parameter::run_speed, Value(FP(6))},
                                              {Parameter::turn_angle, Value(FP(360))},
                                              {Parameter::health_amount, Value(FP(100))}});
        GameEntity& hero = battle.Unit(ref);
        hero.SquadComponent.SquadMoving = false;
        hero.TransformComponent.Initialize({1, 0, from});
        battle.Step(40);
        // The 40 steps before were for the return. For another 32 the hero must stay within the
        // bounds, which shows that it doesn't set off again.
        for (int32_t step = 0; step < 32; step++) {
            battle.Step();
            ASSERT_GE(hero.GetPosition().Y, least) << step;
            ASSERT_LE(hero.GetPosition().Y, most) << step;
        }
        EXPECT_GT(hero.GetForward().Y, FP(0.99));
    }
}

TEST(MovementTest, AHeroMarchesAndStopsWithItsSquad) {
    Arena battle;
    battle.frame.AiTables = AiFactory::tables;
    const EntityRef ref = battle.AddUnit("GoldRunner", AgentType::Player, {0, 0}, walker);
    GameEntity& hero = battle.Unit(ref);
    // The first step only starts the walk, and the other 32 cover 1/16 each, which makes 2.
    battle.Step(33);
    EXPECT_EQ(hero.GetPosition(), FPVector2(0, 2));
    hero.SquadComponent.SquadMoving = false;
    // The hero gets two steps to halt before its place is noted.
    battle.Step(2);
    const FPVector2 place = hero.GetPosition();
    battle.Step(5);
    EXPECT_EQ(hero.GetPosition(), place);
    EXPECT_FALSE(hero.MoveComponent.IsMoving);
    hero.SquadComponent.SquadMoving = true;
    battle.Step(5);
    EXPECT_GT(hero.GetPosition().Y, place.Y);
}

// Returns the positions where a unit lands after its first jumps.
std::vector<FPVector2> Jumps(FP start, FP distance, size_t count) {
    Arena battle;
    battle.LetUnitsOnly<AI_DummyTree>();
    const EntityRef ref = battle.AddMob({start, 0}, Walker({{Parameter::jump_angle, Value(FP(90))},
                                                            {Parameter::jump_distance, Value(distance)},
                                                            {Parameter::jump_time, Value(8)}}));
    std::vector<FPVector2> places;
    bool jumping = false;
    // The limit ends the loop for a unit that doesn't jump. The list is then too short, and
    // ExpectNear() fails on its size.
    for (int32_t step = 0; places.size() < count && step < 1000; step++) {
        battle.Step();
        const bool moving = battle.Unit(ref).MoveComponent.IsMoving;
        // A jump has ended when the unit moved after the previous step but no longer does.
        if (jumping && !moving) places.push_back(battle.Unit(ref).GetPosition());
        jumping = moving;
    }
    return places;
}

void ExpectNear(const std::vector<FPVector2>& places, const std::vector<float>& expected) {
    // The loop below reads both lists with one index, so a different size must end the function
    // here.
    ASSERT_EQ(places.size(), expected.size());
    for (size_t i = 0; i < places.size(); i++) {
        EXPECT_NEAR(places[i].X.AsFloat(), expected[i], 0.01);
        EXPECT_NEAR(places[i].Y.AsFloat(), 0, 0.01);
    }
}

TEST(MovementTest, JumpsGoToAlternatingSidesAndStayInTheLane) {
    // With a distance of 2 each landing is 1 to the side of the last. The first side is toward
    // smaller X, so a start at -4.5 would lead to -5.5, and the unit lands at -3.5 instead.
    ExpectNear(Jumps(0, 2, 4), {-1, 0, -1, 0});
    ExpectNear(Jumps(FP(4.5), 2, 3), {3.5f, 4.5f, 3.5f});
    // A jump that would leave the lane goes to the other side. The next one tries the first side again.
    ExpectNear(Jumps(FP(-4.5), 2, 3), {-3.5f, -4.5f, -3.5f});
}

TEST(MovementTest, ARetreatLastsItsTime) {
    // The time arrives as a type, because LetUnitsOnly() needs its value as a template argument.
    const auto retreat = [](auto time) {
        Arena battle;
        battle.LetUnitsOnly<AI_Retreat, decltype(time)::value>();
        const EntityRef ref = battle.AddMob({0, 0}, Walker({{Parameter::run_speed, Value(FP(32))}}));
        int32_t steps = 0;
        do {
            battle.Step();
            steps++;
        } while (battle.Unit(ref).MoveComponent.IsMoving);
        battle.Step();
        // A run speed of 32 covers one unit in a step, so the distance counts the steps of the
        // retreat. A time of 5 gives 6 steps, the last of which finds the unit halted, and a
        // distance of 5. A time of 0 still gives one step of retreat.
        EXPECT_EQ(battle.Unit(ref).GetPosition(), FPVector2(0, steps - 1));
        return steps;
    };
    EXPECT_EQ(retreat(std::integral_constant<int32_t, 0>()), 2);
    EXPECT_EQ(retreat(std::integral_constant<int32_t, 1>()), 2);
    EXPECT_EQ(retreat(std::integral_constant<int32_t, 5>()), 6);
}

TEST(MovementTest, AMobWalksToAnEnemyAheadAndThenToTheEndOfTheLevel) {
    Arena battle;
    const EntityRef ref = battle.AddMob({1, 20}, Walker({{Parameter::scan_distance, Value(FP(15))},
                                                         {Parameter::attack_angle, Value(FP(90))}}));
    GameEntity& mob = battle.Unit(ref);
    battle.Step(10);
    // Nobody is within the scan distance yet, so the mob waits.
    EXPECT_EQ(mob.GetPosition(), FPVector2(1, 20));

    // The hero is about 10.2 away, within the scan distance of 15, and to the side, so X shows
    // whether the mob walks toward it.
    const EntityRef hero = battle.AddTarget({3, 10});
    battle.Step(32);
    EXPECT_GT(mob.GetPosition().X, 1);
    const FP lane = mob.GetPosition().X;
    // A mob that has started to walk doesn't wait for an enemy again.
    battle.Unit(hero).ParametersComponent.IsAttackable = false;
    battle.Unit(hero).ParametersComponent.IsTargetable = false;
    battle.Step(64);
    EXPECT_NEAR(mob.GetPosition().X.AsFloat(), lane.AsFloat(), 0.2);
    // The first 32 steps cover at most 2 units and leave the mob at 18 or more. It gets below 16
    // only if it walks on without an enemy.
    EXPECT_LT(mob.GetPosition().Y, 16);
    EXPECT_EQ(mob.MoveComponent.targetDestination.Z, -50);
}

TEST(MovementTest, ATimedTurnTakesItsTimeAndRestoresTheSpeed) {
    Arena battle;
    // LetUnitsOnly() passes only template arguments to a node, so this type fixes the direction
    // and the time in its constructor.
    struct Turn : AI_TurnToDirectionByTime {
        Turn(GameFrame& frame, const EntityRef& unit)
            : AI_TurnToDirectionByTime(frame, unit, FPVector3::Forward, 12) {}
    };
    battle.LetUnitsOnly<Turn>();
    const EntityRef ref = battle.AddMob(
        {0, 0}, {{Parameter::turn_angle, Value(FP(90))}, {Parameter::health_amount, Value(FP(9))}});
    const MoveComponent& move = battle.Unit(ref).MoveComponent;
    battle.Step();
    // The mob looks backward and has to turn by 180 degrees in 12 steps, which are 0.375 seconds,
    // so it needs 480 degrees in a second.
    EXPECT_NEAR(move.rotateSpeed.AsFloat(), 480, 1);
    battle.Step(12);
    EXPECT_GT(battle.Unit(ref).GetForward().Y, FP(0.99));
    // The turn is complete after 13 steps, but its speed is only put back in the next one.
    EXPECT_NE(move.rotateSpeed, 90);
    battle.Step();
    EXPECT_EQ(move.rotateSpeed, 90);
}

}  // namespace
}  // namespace battle
