/*
 * Tests the parts of a unit one by one: health, speed, the trigger id, the damage block and
 * finally movement. Health changes go to a "next" value while the current one stays as it is, and
 * a step ends with a merge. The movement tests therefore go through a fixture that repeats the
 * order of a step.
 */
#include "battle/world/GameEntity.h"

#include <gtest/gtest.h>

#include "battle/movement/MoveSystem.h"
#include "battle/world/DamageBlock.h"

namespace battle {
namespace {

TEST(HealthComponentTest, TakesDamageAndHealsOnceAStep) {
    // "now" is the current health, "next" and "left" that of the next step, before and after the damage.
    const struct {
        FP now, next, amount, dealt, left;
    } cases[] = {
        {100, 100, 60, 60, 40}, {100, 40, 70, 100, 0},   {100, 60, 60, 60, 0},    {0, 50, 10, 0, 50},
        {0, 50, -10, 0, 50},    {100, 90, -50, 50, 100}, {100, 200, -50, 0, 200}, {100, 30, -20, 20, 50},
    };
    // Damage beyond what is left reports the whole current health: 70 against a next health of 40
    // deals 100. Exactly 60 against 60 deals 60. A unit whose current health is 0 neither loses
    // nor gains anything, even if its next health is 50. A negative amount heals up to the maximum
    // of 100 and reports a positive number, but health that is already above the maximum is not
    // cut down.
    for (const auto& [now, next, amount, dealt, left] : cases) {
        HealthComponent health(100);
        health.healthAmount = now;
        health.healthAmountNext = next;
        EXPECT_EQ(health.TakeDamage(amount), dealt) << next.AsInt() << " - " << amount.AsInt();
        EXPECT_EQ(health.healthAmountNext, left) << next.AsInt() << " - " << amount.AsInt();
    }
    HealthComponent boss(FP::MaxValue);
    // Adding 1000 to the greatest fixed-point number would overflow, so the sum has to be limited
    // without computing it first.
    boss.TakeDamage(-1000);
    EXPECT_EQ(boss.healthAmountNext, FP::MaxValue) << "a heal at full health doesn't wrap";
}

TEST(HealthComponentTest, ShowsSharesOfTheMaximum) {
    HealthComponent health(1000);
    const struct {
        FP amount;
        int percent;
        bool moreThanHalf;
    } cases[] = {{1000, 100, true}, {999, 99, true}, {500, 50, false}, {501, 51, true}, {0, 0, false}};
    // Percentages are rounded down, 999 of 1000 being 99, and exactly half is not more than half.
    for (const auto& [amount, percent, moreThanHalf] : cases) {
        health.healthAmount = amount;
        EXPECT_EQ(health.GetHpPercent(), percent);
        EXPECT_EQ(health.IsGreaterHalfHp(), moreThanHalf) << percent;
    }
    // SetHealth() takes a multiple of the maximum, not an amount. It is held between 0 and 3, so 5
    // gives 3000 of 1000.
    for (const auto& [share, next] : {std::pair<FP, FP>{2, 2000}, {5, 3000}, {0, 0}, {-1, 0}}) {
        health.SetHealth(share);
        EXPECT_EQ(health.healthAmountNext, next);
    }
}

TEST(SpeedComponentTest, ModeAndSlowingAreIndependent) {
    SpeedComponent speed(3);
    speed.SlowdownMode();
    speed.RunMode();
    // Running doubles the speed and slowing halves it: 3 * 2 / 2 = 3. ResetMode() then ends the
    // slowing but not the running, which leaves 6.
    EXPECT_EQ(speed.GetCurrentSpeed(), 3);
    speed.ResetMode();
    EXPECT_EQ(speed.GetCurrentSpeed(), 6);
    EXPECT_EQ(speed.Multiplayer(), 2.0f);
    EXPECT_FALSE(speed.IsWalking());
    speed.SpeedModify(SpeedMode{17});
    EXPECT_EQ(speed.GetCurrentSpeed(), 3);

    SpeedComponent rooted(0);
    rooted.CustomMode(5);
    // The factor can't be found by dividing by a base speed of 0, so it has to be 1.
    EXPECT_EQ(rooted.Multiplayer(), 1.0f);
    EXPECT_EQ(rooted.currentSpeed, 0);
}

TEST(SpawnComponentTest, KeepsTheFirstUnitsOfATriggerId) {
    SpawnComponent spawn;
    spawn.SetTriggerId("");
    EXPECT_FALSE(spawn.SpawnBehaviorAction);
    spawn.SetTriggerId("a long trigger id");
    // Ten characters fit. An empty id doesn't erase a stored one, for which Clear() is needed.
    EXPECT_EQ(spawn.GetTriggerId(), "a long tri");
    spawn.SetTriggerId("");
    EXPECT_EQ(spawn.GetTriggerId(), "a long tri");
    spawn.Clear();
    EXPECT_EQ(spawn.GetTriggerId(), "");
    EXPECT_TRUE(spawn.SpawnBehaviorAction);
}

TEST(DamageBlockTest, SumsWhatTheTargetFelt) {
    DamageBlock block;
    for (DamageType type : {DamageType::Normal, DamageType::Special, DamageType::Healing, DamageType::Normal,
                            DamageType::Normal}) {
        Damage damage(10, type);
        damage.realDamage = 10;
        block.AddDamage(damage);
    }
    EXPECT_EQ(block.GetDamageCount(), 4) << "a fifth is ignored";
    // Of the four entries that were taken, GrabDamage() leaves out the healing one, 3 * 10, and
    // GrabAll() counts it.
    EXPECT_EQ(block.GrabDamage(), 30);
    EXPECT_EQ(block.GrabAll(), 40);
    EXPECT_FALSE(block.Healing());
    block.invulnerability = true;
    EXPECT_EQ(block.GrabDamage(), 0);
    // Index 4 is just past the last entry. Changing it does nothing, and reading it gives a
    // default Damage.
    block.ModifyDamage(4, Damage(1));
    EXPECT_EQ(block.GetDamage(4), Damage());
}

class MoveSystemTest : public testing::Test {
protected:
    // Moves and turns the unit as a step of a battle does.
    void Step() {
        // Positions are read after MergeFrame(), which closes the step that both systems have
        // worked on.
        NotParallelMoveSystem::SimulateMove(unit.MoveComponent, unit.TransformComponent);
        NotParallelMoveSystem::SimulateTurn(unit.MoveComponent, unit.TransformComponent);
        unit.MergeFrame(0);
    }

    GameEntity unit;
};

TEST_F(MoveSystemTest, WalksStraightAndStopsOneStepAfterArriving) {
    unit.TransformComponent = TransformComponent({}, FPQuaternion::LookRotation(FPVector3::Forward), 1, 1);
    unit.MoveComponent = MoveComponent(64, 360);
    unit.SetMoveTarget(FPVector2(0, 5));
    Step();
    // A speed of 64 makes 2 a step, as speeds are divided by 32. The third step would lead to 6
    // and is cut short at the target.
    EXPECT_EQ(unit.GetPosition(), FPVector2(0, 2));
    Step();
    EXPECT_EQ(unit.GetPosition(), FPVector2(0, 4));
    Step();
    EXPECT_EQ(unit.GetPosition(), FPVector2(0, 5));
    // Arriving doesn't end the movement. The following step finds nothing left to walk and clears
    // IsMoving.
    EXPECT_TRUE(unit.MoveComponent.IsMoving);
    Step();
    EXPECT_FALSE(unit.MoveComponent.IsMoving);

    unit.MoveComponent.moveSpeed = -64;
    unit.SetMoveTarget(FPVector2(0, 50));
    Step();
    EXPECT_EQ(unit.GetPosition(), FPVector2(0, 5)) << "there is no walking backwards";
}

TEST_F(MoveSystemTest, TurnsByAFixedAngle) {
    unit.TransformComponent = TransformComponent({}, FPQuaternion::LookRotation(FPVector3::Forward), 1, 1);
    unit.MoveComponent = MoveComponent(0, 320);
    unit.SetTargetDirection({1, 0, 0});
    int32_t steps = 0;
    // The limit of 100 steps keeps the test from hanging if the unit never reaches its direction.
    for (; !unit.TurnTargetReached() && steps < 100; steps++) Step();
    EXPECT_NEAR(steps, 10, 1) << "a quarter of a turn, ten degrees a step";
    EXPECT_NEAR(unit.GetForward().X.AsFloat(), 1, 0.01);
}

}  // namespace
}  // namespace battle
