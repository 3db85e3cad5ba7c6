/*
 * Measures the basic operations of fixed-point numbers, vectors and quaternions on the same
 * positions. The lookup tables and the positions are made during static initialisation, before a
 * benchmark runs. The operations are passed as lambdas to one template, which feeds them
 * neighbouring pairs from the array.
 */
#include <benchmark/benchmark.h>

#include <array>

#include "math/FPMath.h"
#include "math/FPQuaternion.h"
#include "math/FPVector2.h"
#include "math/FPVector3.h"
#include "math/FastRandom.h"
#include "math/LutMaker.h"

namespace math {
namespace {

// The value itself isn't used; initialising it fills the tables. Objects of one source file are
// initialised in the order of their definitions, so the tables are ready before the positions
// below are made.
const bool tablesAreLoaded = [] {
    FPLut::Init(MakeLut);
    return true;
}();

// Positions on a battlefield of 64 by 64, so many that branch prediction can't learn their order.
const std::array<FPVector2, 4096> places = [] {
    std::array<FPVector2, 4096> made;
    // A fixed seed gives the same positions in each run, which keeps results comparable.
    FastRandom random(42);
    for (FPVector2& place : made)
        place = {FP::FromRaw(random.GetRandom(64 * 65536)), FP::FromRaw(random.GetRandom(64 * 65536))};
    return made;
}();

// Runs an operation on one pair of successive positions after the other.
template <class Operation>
void FixedPoint(benchmark::State& state, Operation operation) {
    size_t i = 0;
    for (auto _ : state) {
        // The index moves on between the two reads, so the pairs are (0, 1), (1, 2) and so on.
        // After (4094, 4095) comes (4095, 0), because the second index wraps round too.
        const FPVector2 a = places[i++ % places.size()];
        benchmark::DoNotOptimize(operation(a, places[i % places.size()]));
    }
}

using V = FPVector2;
BENCHMARK_CAPTURE(FixedPoint, Multiply, [](V a, V b) { return a.X * b.X; });
BENCHMARK_CAPTURE(FixedPoint, Divide, [](V a, V b) { return a.X / b.X; });
// Operations on one number still take a second, unnamed parameter, because the template passes
// two.
BENCHMARK_CAPTURE(FixedPoint, Sqrt, [](V a, V) { return FPMath::Sqrt(a.X); });
BENCHMARK_CAPTURE(FixedPoint, Sin, [](V a, V) { return FPMath::Sin(a.X); });

BENCHMARK_CAPTURE(FixedPoint, Vector2Distance, [](V a, V b) { return V::Distance(a, b); });
BENCHMARK_CAPTURE(FixedPoint, Vector2Normalize, [](V a, V b) { return (b - a).Normalized(); });
BENCHMARK_CAPTURE(FixedPoint, Vector3Distance,
                  [](V a, V b) { return FPVector3::Distance(a.AsFPVector3(), b.AsFPVector3()); });
BENCHMARK_CAPTURE(FixedPoint, Vector3Normalize, [](V a, V b) { return (b - a).AsFPVector3().Normalized(); });
BENCHMARK_CAPTURE(FixedPoint, Vector3Angle,
                  [](V a, V b) { return FPVector3::Angle(a.AsFPVector3(), b.AsFPVector3()); });

BENCHMARK_CAPTURE(FixedPoint, QuaternionLookRotation,
                  [](V a, V b) { return FPQuaternion::LookRotation((b - a).AsFPVector3()); });
BENCHMARK_CAPTURE(FixedPoint, QuaternionTurnsVector,
                  [](V a, V b) { return FPQuaternion(0, a.X, 0, a.Y) * b.AsFPVector3(); });

}  // namespace
}  // namespace math
