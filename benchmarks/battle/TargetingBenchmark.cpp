/*
 * Times the searches for a target and the flight of shots, called directly on a bare GameFrame
 * without a game around it. Field places one player unit among random enemies. Targeting repeats
 * one search from that unit, and SEARCH registers a search call for two sizes of field.
 */
#include <benchmark/benchmark.h>

#include "battle/combat/targeting/ArbalesterEnemyScanner.h"
#include "battle/combat/targeting/HeroEnemyScanner.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/movement/ProjectileSystem.h"
#include "math/FastRandom.h"

namespace battle {
namespace {

// A searching unit, with enemies all around it on 20 by 40 units of ground.
class Field {
public:
    explicit Field(int32_t units) {
        // The searcher comes first, so it has index 0 and counts as one of the units: a field of
        // 40 holds 39 enemies.
        searcher = Add(frame.AllegianceData.PlayerController, {});
        // The fixed seed gives each search the same field for the same number of units.
        math::FastRandom random(42);
        while (frame.CurrentEntities.Count() < units) {
            // Random raw values give places with fractions. At 65536 raw steps to a unit, 98304
            // stands for 1.5. Taking off 10 and 20 below centres the ground on the searcher.
            const FP x = FP::FromRaw(random.GetRandom(20 * 65536)),
                     z = FP::FromRaw(random.GetRandom(40 * 65536));
            Add(frame.AllegianceData.EnemyController, {x - 10, z - 20});
        }
    }

    GameFrame frame;
    EntityRef searcher;

private:
    EntityRef Add(const AgentController& side, const FPVector2& place) {
        const auto config = std::make_shared<EntityConfig>("Knight", 1, "");
        config->position = place;
        const EntityRef ref = frame.CreateEntity(config, side, {})->entity.entityRef;
        // No step of a game fills this list here, and the constructor's loop ends only because the
        // list grows with each unit.
        frame.CurrentEntities.Add(ref);
        return ref;
    }
};

template <class Search>
void Targeting(benchmark::State& state, Search search) {
    const auto field = std::make_unique<Field>(static_cast<int32_t>(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(search(field->frame, field->searcher));
}

// The range of the searches, and their angle: a quarter of a turn to either side.
constexpr FP reach = 12, angle = FP::Rad_90;

// The call is pasted into a lambda, so it has to name its arguments frame and unit. Its commas are
// inside parentheses, which makes it a single macro argument.
#define SEARCH(name, call)                                                                           \
    BENCHMARK_CAPTURE(Targeting, name, [](GameFrame& frame, const EntityRef& unit) { return call; }) \
        ->Arg(40)                                                                                    \
        ->Arg(144)

SEARCH(MobsTarget, MobEnemyScanner::ScanEnemy(frame, unit, reach, angle, false));
SEARCH(NearestEnemy, MobEnemyScanner::ScanEnemy(frame, unit, reach));
SEARCH(HerosTarget, HeroEnemyScanner::ScanEnemy(frame, unit, reach, 0, angle));
SEARCH(HerosTargetWithDelay, HeroEnemyScanner::ScanEnemy(frame, unit, reach, 10, angle));
SEARCH(ArbalestersTarget, ArbalesterEnemyScanner::ScanNearestAirEnemy(frame, unit, reach, angle));
SEARCH(AnyInReach, SearchEnemyExtension::ScanByDistance(frame, unit, 1));
SEARCH(AllInReach, SearchEnemyExtension::ScanSeveralEnemiesByDistance(frame, unit, reach, 0, false));

// A step of 30 shots that hang in the air.
void Flight(benchmark::State& state) {
    // Two units are the searcher and one enemy. That enemy, at index 1, is the target of all the
    // shots.
    const auto field = std::make_unique<Field>(2);
    ProjectileSystem projectiles;
    DamageBlock damage;
    damage.targetRef = field->frame.CurrentEntities[1];
    // These 24 homing shots and the 6 positional ones below make up the 30.
    for (int i = 0; i < 24; i++)
        projectiles.Shoot(field->frame.CreateHomingProjectile({0, 9, i}, 0, damage)->entity.entityRef);
    for (int i = 0; i < 6; i++) {
        projectiles.Shoot(
            field->frame.CreatePositionalProjectile({0, 9, i}, {}, 0, damage, 1)->entity.entityRef);
    }
    // Only the projectile system runs, so nothing here moves the target or adds shots.
    for (auto _ : state) projectiles.Simulate(field->frame);
}
BENCHMARK(Flight);

}  // namespace
}  // namespace battle
