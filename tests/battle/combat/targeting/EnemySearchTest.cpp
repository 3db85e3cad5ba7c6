/*
 * Pins down how the many enemy searches differ: whether the bound itself counts, whether height
 * matters, which units are skipped and who wins a tie. A table runs the same probes through each
 * listed search, and the remaining tests cover sectors, motion and the preferences of single
 * scanners. A searching unit stands at the origin, and tests add others around it or move them.
 * The exact values matter, as a small change in a comparison picks another target.
 */
#include "battle/TestBattle.h"
#include "battle/combat/targeting/ArbalesterEnemyScanner.h"
#include "battle/combat/targeting/HeroEnemyScanner.h"
#include "battle/combat/targeting/MobEnemyScanner.h"

namespace battle {
namespace {

using namespace SearchEnemyExtension;

// A unit of the player's side that stands at the origin and looks along Z, and others around it.
class EnemySearchTest : public ::testing::Test {
protected:
    EntityRef Add(AgentType side, const FPVector3& place, const TestBattle::Values& values = {}) {
        const EntityRef ref = battle.AddUnit("Unit", side, {}, values);
        // AddUnit gets no height, so the unit is created at the origin and its transform is then
        // replaced by one with a place in 3D.
        battle.Unit(ref).TransformComponent = TransformComponent(place, FPQuaternion::Identity, 2, 1);
        frame.Clear();
        return ref;
    }
    EntityRef AddEnemy(const FPVector3& place, const TestBattle::Values& values = {}) {
        return Add(AgentType::Enemy, place, values);
    }

    TestBattle battle;
    GameFrame& frame = battle.frame;
    // Its initializer calls Add, which uses battle and frame, so it must be declared after both.
    const EntityRef unit = Add(AgentType::Player, {});
};

// The searches return a bool, a unit or a list. These overloads turn each result into a yes or no,
// so one table can hold them.
bool Found(bool found) { return found; }
bool Found(const EntityRef& found) { return found.IsValid(); }
bool Found(const TargetList& found) { return found.Count > 0; }

// How a search differs from Plain, which includes units exactly at its bound, measures distances in 3D, and
// finds only targetable units on the ground. The searching unit can't attack the air.
enum Rules { Plain = 0, Below = 1, OnGround = 2, Untargetable = 4, Air = 8, AnyKind = Untargetable | Air };

// Gives the text of the call, for failure messages, and a lambda that makes it. The lambda
// captures nothing, so it converts to the plain function pointer in the table, and the call must
// use its parameter names, frame and unit.
#define SEARCH(call) #call, [](GameFrame & frame, const EntityRef& unit) { return Found(call); }

const struct {
    const char* name;
    bool (*finds)(GameFrame& frame, const EntityRef& unit);
    // The distance at which the search stops finding, given a reach of 5. It is 6 for those that
    // add 1 to the reach asked for.
    FP bound;
    int rules;
} searches[] = {
    {SEARCH(ScanByDistance(frame, unit, 5, 0)), 6, Plain},
    {SEARCH(ScanByDistance(frame, unit, 5)), 6, Plain},
    {SEARCH(ScanByDistanceCondition(frame, unit, 5, 0)), 6, Plain},
    {SEARCH(ScanSeveralEnemiesByDistance(frame, unit, 5, 0, false)), 6, Plain},
    {SEARCH(ScanSeveralEnemiesByDistance(frame, unit, 5, 0, true)), 6, Untargetable},
    {SEARCH(ScanSeveralEnemiesByDistanceAndSector(frame, unit, 5, 0, FP::Pi, false)), 6, Plain},
    {SEARCH(ScanSeveralEnemiesByDistanceAndSector(frame, unit, 5, 0, FP::Pi, true)), 6, Untargetable},
    {SEARCH(ScanTargetsByDistanceAndSector(frame, unit, 5, FP::Pi)), 5, Below | OnGround | AnyKind},
    {SEARCH(ScanEnemiesByDistance(frame, unit, 5)), 5, AnyKind},
    {SEARCH(ScanEnemiesByDistance(frame, unit, FPVector2(), 5)), 5, OnGround | AnyKind},
    {SEARCH(ScanEnemy(frame, unit, FPVector2(), 5)), 5, OnGround | AnyKind},
    {SEARCH(ScanEnemy(frame, unit, 1, 5)), 5, AnyKind},
    {SEARCH(RogueSpellScan(frame, unit, 5)), 5, Plain},
    {SEARCH(ScanGoldRunner(frame, unit, 5)), 5, Below | OnGround | AnyKind},
    {SEARCH(ScanGoldRunnerDistanceAndSector(frame, unit, 5, FP::Pi)), 5, Below | OnGround | AnyKind},
    {SEARCH(ScanGoldRunnerByDistance(frame, unit, 5)), 6, Plain},
    {SEARCH(MobEnemyScanner::ScanEnemy(frame, unit, 5, FP::Pi, false)), 5, Below | OnGround | AnyKind},
    {SEARCH(MobEnemyScanner::ScanEnemy(frame, unit, 5)), 5, AnyKind},
    {SEARCH(MobEnemyScanner::ScanEnemy(frame, unit, 5, FP::Pi, EnemyCondition(AnyEnemy))), 5, AnyKind},
    {SEARCH(HeroEnemyScanner::ScanEnemy(frame, unit, 5, 0, FP::Pi)), 6, Plain},
    {SEARCH(ArbalesterEnemyScanner::ScanNearestAirEnemy(frame, unit, 5, FP::Pi)), 6, Air},
};

TEST_F(EnemySearchTest, EachHasItsOwnBoundAndFilters) {
    const EntityRef enemy = AddEnemy({});
    frame.GoldHero = enemy;
    // The smallest step of the fixed-point type, so the probes on both sides of the bound are as
    // close to it as possible.
    const FP hair = FP::FromRaw(1);
    for (const auto& search : searches) {
        SCOPED_TRACE(search.name);
        // Moves the same enemy for each probe and sets both flags anew, so no probe depends on the
        // one before.
        const auto finds = [&](const FPVector3& place, bool targetable = true, bool air = false) {
            battle.Unit(enemy).TransformComponent.Initialize(place);
            battle.Unit(enemy).ParametersComponent.IsTargetable = targetable;
            battle.Unit(enemy).ParametersComponent.IsAir = air;
            return search.finds(frame, unit);
        };
        const auto has = [&](int rule) { return (search.rules & rule) != 0; };
        EXPECT_TRUE(finds({0, 0, search.bound - hair}));
        EXPECT_EQ(finds({0, 0, search.bound}), !has(Below));
        EXPECT_FALSE(finds({0, 0, search.bound + hair}));
        // On the ground this place is only 1 away, but in 3D it lies just beyond the bound: for 6,
        // the root of 36 + 1 is about 6.08. So only searches that ignore height find it.
        EXPECT_EQ(finds({0, search.bound, 1}), has(OnGround));
        EXPECT_EQ(finds({0, 0, 3}, false), has(Untargetable));
        EXPECT_EQ(finds({0, 0, 3}, true, true), has(Air));
    }
}

// Returns the raw value of the narrowest angle that "check" accepts, or -1 if it refuses even half a turn.
template <class Check>
int64_t NarrowestSector(Check check) {
    if (!check(FP::Pi)) return -1;
    // Halves the range between an angle known to be refused and one known to be accepted. That
    // needs a check that, once it accepts an angle, accepts the wider ones too. Starting at -1
    // lets the result be 0, as for a unit straight ahead.
    int64_t outside = -1, inside = FP::Pi.RawValue;
    while (inside - outside > 1) {
        const int64_t middle = (outside + inside) / 2;
        (check(FP::FromRaw(middle)) ? inside : outside) = middle;
    }
    return inside;
}

TEST_F(EnemySearchTest, SectorsDifferInTheLengthOfTheOffset) {
    // Worked out by hand from the lookup tables.
    const struct {
        FPVector3 offset;
        // The same geometry goes through two versions of CheckSector, one taking transforms and
        // one taking a direction and an offset. Their rounding differs slightly: 42141 against
        // 42143 for (3, 0, 4). For (1, 0, -5) only the first accepts half a turn.
        int64_t ofUnits, ofOffsets;
    } cases[] = {
        {{0, 0, 7}, 0, 511},  // for units, rounding makes the cosine more than 1
        {{0, 0, 5}, 361, 361},     {{3, 0, 4}, 42141, 42143},   {{-3, 0, 4}, 42142, 42144},
        {{0, 3, 4}, 42141, 42143}, {{0, 0, 0}, 102870, 102870}, {{1, 0, -5}, 192815, -1},
        {{0, 0, -5}, -1, -1},
    };
    const TransformComponent source({}, FPQuaternion::Identity, 2, 1);
    for (const auto& [offset, ofUnits, ofOffsets] : cases) {
        SCOPED_TRACE(offset.ToString());
        const TransformComponent target(offset, FPQuaternion::Identity, 2, 1);
        EXPECT_EQ(NarrowestSector([&](FP angle) { return CheckSector(source, target, angle); }), ofUnits);
        // For transforms the sign of the angle makes no difference.
        EXPECT_EQ(NarrowestSector([&](FP angle) { return CheckSector(source, target, -angle); }), ofUnits);
        EXPECT_EQ(NarrowestSector([&](FP angle) { return CheckSector(FPVector3::Forward, offset, angle); }),
                  ofOffsets);
    }
}

TEST_F(EnemySearchTest, OfEqualEnemiesTheNearestIsTheLastAndTheBestTheFirst) {
    // Both stand at the same place, so only the order in which they were added can decide. A
    // strict comparison turned into a loose one, or the reverse, would show here.
    const EntityRef first = AddEnemy({0, 0, 4}), last = AddEnemy({0, 0, 4});
    EXPECT_EQ(ScanByDistance(frame, unit, 5, 0), last);
    EXPECT_EQ(ScanEnemy(frame, unit, 1, 5), last);
    EXPECT_EQ(MobEnemyScanner::ScanEnemy(frame, unit, 5), last);
    EXPECT_EQ(HeroEnemyScanner::ScanEnemy(frame, unit, 5, 0, 1), last);
    EXPECT_EQ(ArbalesterEnemyScanner::ScanNearestAirEnemy(frame, unit, 5, 1), last);
    // With an angle and a flag, this scanner looks for the best enemy instead of the nearest, so
    // the first one stays.
    EXPECT_EQ(MobEnemyScanner::ScanEnemy(frame, unit, 5, 1, false), first);
    EXPECT_EQ(RogueSpellScan(frame, unit, 5), first);
}

TEST_F(EnemySearchTest, MotionUntilTheHitWidensTheReach) {
    const EntityRef enemy = AddEnemy({0, 0, FP(7.5)});
    // The enemy is 7.5 away, and the reach is 6. A second of motion adds 2, unless both move.
    const FP second = FP(31.25);
    // Moving at 2 for a whole second stretches the reach to 6 + 2 = 8, which covers 7.5. Half a
    // second gives only 7, and no delay leaves 6.
    const struct {
        bool unitMoves, enemyMoves;
        FP delay;
        bool inReach;
    } cases[] = {{false, false, second, false}, {false, true, second, true},
                 {true, false, second, true},   {true, true, second, false},
                 {false, true, 0, false},       {false, true, second / 2, false}};
    for (const auto& [unitMoves, enemyMoves, delay, inReach] : cases) {
        battle.Unit(unit).MoveComponent = MoveComponent(2, 0);
        battle.Unit(unit).MoveComponent.IsMoving = unitMoves;
        battle.Unit(enemy).MoveComponent = MoveComponent(2, 0);
        battle.Unit(enemy).MoveComponent.IsMoving = enemyMoves;
        EXPECT_EQ(ScanByDistanceCondition(frame, unit, 5, delay), inReach) << unitMoves << enemyMoves;
        EXPECT_EQ(HeroEnemyScanner::ScanEnemy(frame, unit, 5, delay, 1).IsValid(), inReach);
    }
}

TEST_F(EnemySearchTest, AnEnemyTooCloseHidesAllOthers) {
    const EntityRef far = AddEnemy({0, 0, 4});
    const EntityRef close = AddEnemy({0, 0, 2});
    EXPECT_EQ(ScanEnemy(frame, unit, FP(1.5), 5), close);
    // An enemy at exactly the minimum distance already counts as too close. The search then finds
    // nothing, instead of passing on to the one at 4.
    EXPECT_EQ(ScanEnemy(frame, unit, 2, 5), EntityRef());
    // The condition is applied before the check for closeness, so an enemy it refuses no longer
    // blocks the others.
    EXPECT_EQ(ScanEnemy(frame, unit, 2, 5, [&](const EntityRef& enemy) { return enemy != close; }), far);
}

TEST_F(EnemySearchTest, RoguesLeapAtTheFattestInFrontOfTheirGoldCarrier) {
    struct Enemy {
        int health;
        bool priority = false;
        int z = 2;
    };
    // picked is an index into enemies. The cases show in turn: the highest health wins, and the
    // first on a tie; priority goes before health; among those with priority, health decides
    // again; an enemy behind is skipped, but one level with the rogue isn't.
    const struct {
        std::vector<Enemy> enemies;
        int32_t picked;
    } cases[] = {
        {{{10}, {20}, {20}}, 1},      {{{50}, {5, true}, {60}}, 1}, {{{5, true}, {9, true}, {60}}, 1},
        {{{10}, {20, false, -1}}, 0}, {{{10}, {20, false, 0}}, 1},
    };
    for (const AgentType side : {AgentType::Player, AgentType::Enemy}) {
        for (const auto& [enemies, picked] : cases) {
            // Removes the units of the previous case, which would otherwise still be candidates.
            frame.CurrentEntities.Clear();
            // The enemy's side marches in the other direction.
            const int ahead = side == AgentType::Player ? 1 : -1;
            const AgentType other = side == AgentType::Player ? AgentType::Enemy : AgentType::Player;
            const EntityRef rogue = Add(side, {});
            std::vector<EntityRef> added;
            for (const Enemy& enemy : enemies) {
                added.push_back(Add(other, {0, 0, enemy.z * ahead},
                                    {{Parameter::high_priority_target, Value(enemy.priority)}}));
                battle.Unit(added.back()).HealthComponent = HealthComponent(enemy.health);
            }
            EXPECT_EQ(RogueSpellScan(frame, rogue, 5), added[static_cast<size_t>(picked)]);
        }
    }

    frame.CurrentEntities.Clear();
    const EntityRef passed = AddEnemy({0, 0, 2});
    // The searching unit has been cleared from CurrentEntities too, but can still search.
    EXPECT_EQ(RogueSpellScan(frame, unit, 5), passed);
    frame.GoldHero = Add(AgentType::GoldHero, {0, 0, 3});
    // The carrier at 3 has already gone past the enemy at 2, so that enemy is no longer a target.
    EXPECT_EQ(RogueSpellScan(frame, unit, 5), EntityRef());
}

TEST_F(EnemySearchTest, MobsPreferWhatLiesStraightAhead) {
    const EntityRef aside = AddEnemy({2, 0, 3}), ahead = AddEnemy({1, 0, 8}), behind = AddEnemy({0, 0, -4});
    AddEnemy({FP(0.5), 0, 4});  // nearer than "ahead", but at the same angle
    // The one at (0.5, 4) has the same ratio of 1 to 8, so the angles tie and the one added first
    // wins, though it is farther away.
    EXPECT_EQ(MobEnemyScanner::ScanEnemy(frame, unit, 10, 1, false), ahead);
    // Now "ahead" is out of range, and so is (0.5, 4), at about 4.03. The one aside is about 3.61
    // away and is all that remains in front.
    EXPECT_EQ(MobEnemyScanner::ScanEnemy(frame, unit, 4, 1, false), aside);
    // The last argument turns the search to the rear.
    EXPECT_EQ(MobEnemyScanner::ScanEnemy(frame, unit, 10, 1, true), behind);
}

TEST_F(EnemySearchTest, WhatAHeroExcludesIsGoneForItsSideInThisStep) {
    const EntityRef near = AddEnemy({0, 0, 2}), far = AddEnemy({0, 0, 4});
    const EntityRef comrade = Add(AgentType::Player, {});
    FastList<EntityRef> excluded;
    // A unit of the hero's own side in the list must do no harm.
    excluded.Add(comrade);
    EXPECT_EQ(HeroEnemyScanner::ScanEnemy(frame, unit, 5, 0, 1, &excluded), near);
    excluded.Add(near);
    EXPECT_EQ(HeroEnemyScanner::ScanEnemy(frame, unit, 5, 0, 1, &excluded), far);
    // No list is passed here, and yet the near enemy is skipped: the exclusion made by the hero is
    // remembered for its whole side. The next step forgets it.
    EXPECT_EQ(MobEnemyScanner::ScanEnemy(frame, comrade, 5), far);
    battle.Step();
    EXPECT_EQ(MobEnemyScanner::ScanEnemy(frame, comrade, 5), near);
}

TEST_F(EnemySearchTest, ArbalestersPreferTheAir) {
    const EntityRef mob = AddEnemy({0, 0, 2});
    const EntityRef bird = AddEnemy({0, 0, 4});
    battle.Unit(bird).ParametersComponent.IsAir = true;
    EXPECT_EQ(ArbalesterEnemyScanner::ScanNearestAirEnemy(frame, unit, 5, 1), bird);
    // A range of 2 finds units up to 3 away, so the bird at 4 is out of reach and the mob is taken
    // after all.
    EXPECT_EQ(ArbalesterEnemyScanner::ScanNearestAirEnemy(frame, unit, 2, 1), mob);
}

}  // namespace
}  // namespace battle
