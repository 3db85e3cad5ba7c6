/*
 * Checks how homing shots and bombs fly, whom they hit and in which step. Range creates units and
 * projectiles, hands the projectiles to ProjectileSystem and records the target of each
 * DamageSentEvent. Since a projectile flies one unit a step, the number of steps up to a hit shows
 * where it was judged to have arrived. Further tests cover shots lost with a deactivated battle,
 * and the saving and reading of flights.
 */
#include "battle/movement/ProjectileSystem.h"

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "battle/TestBattle.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// A battle with a shooter at the origin, which records who was hit in which order.
class Range : public TestBattle {
public:
    Range()
        : TestBattle({std::make_shared<DamageSystem>(), std::make_shared<DamageEffectsSystem>(),
                      std::make_shared<ProjectileSystem>()}) {
        game.Subscribe<&Range::OnDamageSent>(this);
    }

    // A health of 1000 lets a unit survive many hits of 10, so no target dies in the middle of a
    // test.
    EntityRef Add(AgentType side, const FPVector3& place, FP radius = 1) {
        const EntityRef ref = AddUnit("Unit", side, {}, {{Parameter::health_amount, Value(FP(1000))}});
        Unit(ref).TransformComponent = TransformComponent(place, FPQuaternion::Identity, 2, radius);
        return ref;
    }

    // The projectiles of these two functions fly one unit a step.
    const Entity& ShootAt(const EntityRef& target) {
        return Launch(*frame.CreateHomingProjectile({0, 1, 0}, 32, DamageTo(target)));
    }
    // A bomb gets no target here, because it looks for its victims itself when it arrives.
    const Entity& ThrowTo(const FPVector3& place, FP radius) {
        return Launch(*frame.CreatePositionalProjectile({}, place, 32, DamageTo({}), radius));
    }

    // The result includes the step of the hit, and is 100 if nothing was hit. Earlier hits are
    // cleared first, so afterwards "hits" holds just those of the last step that was run.
    int32_t StepsToHit() {
        hits.clear();
        int32_t steps = 0;
        for (; hits.empty() && steps < 100; steps++) Step();
        return steps;
    }

    std::vector<EntityRef> hits;

private:
    DamageBlock DamageTo(const EntityRef& target) const {
        DamageBlock block;
        block.sourceRef = shooter;
        block.targetRef = target;
        block.AddDamage(Damage(10));
        return block;
    }

    template <class Projectile>
    const Entity& Launch(const Projectile& projectile) {
        // The projectile already exists in the frame, but has to be handed to the system to fly.
        // The reference returned stays readable after the hit, which lets the tests check Active.
        frame.GetSystem<ProjectileSystem>()->Shoot(projectile.entity.entityRef);
        return projectile.entity;
    }

    void OnDamageSent(const DamageSentEvent& event) { hits.push_back(event.damageBlock.targetRef); }

    // Initialized once the TestBattle base is complete, which Add needs, and before a test can
    // shoot.
    const EntityRef shooter = Add(AgentType::Player, {});
};

TEST(ProjectileSystemTest, AHomingShotArrivesWithinTheSquareOfTheRadiusOrFliesPast) {
    // Arrival is judged before the shot moves. With a radius of 2 and a distance of 10.5, seven
    // moves leave 3.5, which is less than 2 * 2, so step 8 hits. With a radius of 0.5 the bound is
    // 0.25: ten moves leave 0.5, the eleventh flies past, and step 12 hits. In the last case 3.5
    // is within the bound from the start.
    const struct {
        FP radius, distance;
        int32_t steps;
    } cases[] = {
        {2, FP(10.5), 8}, {1, FP(10.5), 11}, {FP(0.5), FP(10.5), 12}, {0, FP(10.5), 12}, {2, FP(3.5), 1},
    };
    for (const auto& [radius, distance, steps] : cases) {
        Range range;
        const Entity& shot = range.ShootAt(range.Add(AgentType::Enemy, {0, 0, distance}, radius));
        EXPECT_EQ(range.StepsToHit(), steps) << radius.ToString();
        EXPECT_FALSE(shot.Active);
    }
}

TEST(ProjectileSystemTest, AHomingShotFollowsItsTarget) {
    Range range;
    const EntityRef target = range.Add(AgentType::Enemy, {0, 0, FP(10.5)}, 0);
    range.ShootAt(target);
    // After nine steps the shot is at 9 and has 11.5 to go to the new place. The twelfth move
    // takes it past, and the step after that hits: 13.
    range.Step(9);
    range.Unit(target).TransformComponent.Initialize({0, 0, FP(20.5)});
    EXPECT_EQ(range.StepsToHit(), 13);
}

// The height aimed at is targetHeight, so the 7 in targetPosition plays no part. After sinking by
// 0.5 the shot has 1 - 2.5 = -1.5 left in height. The way is about 4.272 long, which gives 2.5 -
// 1.5 / 4.272 = 2.149 and 4 / 4.272 = 0.936.
TEST(ProjectileSystemTest, AHomingShotNearsTheHeightOfItsTargetFirst) {
    HomingProjectile shot;
    shot.position = {0, 3, 0};
    shot.targetPosition = {0, 7, 4};
    shot.targetHeight = 1;
    shot.linearHeightSpeed = FP::_0_50;
    shot.speedPerFrame = 1;
    ProjectileSystem::SimulateHomingProjectile(shot);
    // The shot sinks to a height of 2.5, then flies one unit along (0, -1.5, 4).
    EXPECT_NEAR(shot.position.Y.AsFloat(), 2.149f, 0.001f);
    EXPECT_NEAR(shot.position.Z.AsFloat(), 0.936f, 0.001f);
}

TEST(ProjectileSystemTest, TheLatestShotHitsFirst) {
    Range range;
    const EntityRef first = range.Add(AgentType::Enemy, {1, 0, 5}),
                    second = range.Add(AgentType::Enemy, {0, 0, 5}),
                    third = range.Add(AgentType::Enemy, {-1, 0, 5});
    for (const EntityRef& target : {first, second, third}) range.ShootAt(target);
    range.StepsToHit();
    // StepsToHit stops after the first step with a hit, so all three hits fall into one step, and
    // their order is that in which the system goes through its shots.
    EXPECT_EQ(range.hits, (std::vector{third, second, first}));
}

TEST(ProjectileSystemTest, ABombHitsTheEnemiesAroundItsAimOnceItHasPassed) {
    Range range;
    // The bound of 2 is included, and one raw unit more is already outside. Height doesn't count,
    // as the enemy 9 above shows, and the shooter's own side is spared.
    const EntityRef onTheBound = range.Add(AgentType::Enemy, {2, 0, FP(3.5)});
    const EntityRef farAbove = range.Add(AgentType::Enemy, {0, 9, FP(3.5)});
    range.Add(AgentType::Enemy, {2 + FP::FromRaw(1), 0, FP(3.5)});
    range.Add(AgentType::Player, {0, 0, FP(3.5)});
    const Entity& bomb = range.ThrowTo({0, 0, FP(3.5)}, 2);
    // Four moves take the bomb to 4, past its aim at 3.5, and step 5 hits.
    EXPECT_EQ(range.StepsToHit(), 5);
    EXPECT_EQ(range.hits, (std::vector{onTheBound, farAbove}));
    EXPECT_FALSE(bomb.Active);

    // This bomb starts at its aim, so it hits without having to move.
    range.ThrowTo({}, 9);
    EXPECT_EQ(range.StepsToHit(), 1);
}

TEST(ProjectileSystemTest, ADeactivatedBattleForgetsItsShots) {
    Range range;
    range.ShootAt(range.Add(AgentType::Enemy, {0, 0, 5}));
    range.frame.Deactivate();
    range.StepsToHit();
    EXPECT_TRUE(range.hits.empty());
}

TEST(ProjectileSystemTest, ARestoredFlightGoesOnAsBefore) {
    Range range, restored;
    range.ThrowTo({0, 0, FP(5.5)}, 5);
    range.ShootAt(range.Add(AgentType::Enemy, {1, 0, 9}));
    range.Step(3);
    restored.Restore(range.Save());
    // The bomb arrives first and the homing shot later, both at the same enemy. Each round
    // compares the steps still needed, so a flight restored at a wrong place or in a wrong order
    // would show.
    for (int32_t hit = 0; hit < 2; hit++) {
        EXPECT_EQ(restored.StepsToHit(), range.StepsToHit());
        EXPECT_EQ(restored.hits, range.hits);
        EXPECT_EQ(restored.hits.size(), 1u);
    }
}

TEST(ProjectileSystemTest, RefusesAShotThatIsNoProjectile) {
    base::BitStreamWriter writer;
    writer.Write(1);
    // The state announces one shot, but its reference names an entity of another kind. Reading has
    // to fail here, before a step could treat that entity as a projectile.
    writer.Write(EntityRef{0, 1, EntityTypes::GameEntity});
    writer.Write(EntityRef());
    base::BitStreamReader reader(writer.GetSerializedData());
    EXPECT_THROW(ProjectileSystem().Read(reader), base::StreamError);
}

}  // namespace
}  // namespace battle
