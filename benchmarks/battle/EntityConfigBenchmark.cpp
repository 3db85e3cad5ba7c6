#include <benchmark/benchmark.h>

#include "battle/Assets.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/IdGenerator.h"

namespace battle {
namespace {

// Looks up a parameter of a unit that overrides two parameters of its kind.
void LookUp(benchmark::State& state, Parameter key) {
    LoadCharacters();
    EntityConfig unit("Chest1", 5, "");
    unit.SetHealthAmount(1, 1);
    unit.SetCustomValue(Parameter::is_air, true);
    for (auto _ : state) {
        benchmark::DoNotOptimize(unit);
        benchmark::DoNotOptimize(unit.GetFixedFloatValue(key, 0));
    }
}
BENCHMARK_CAPTURE(LookUp, own, Parameter::health_amount);
BENCHMARK_CAPTURE(LookUp, byLevel, Parameter::gold_amount);
BENCHMARK_CAPTURE(LookUp, typed, Parameter::turn_angle);
BENCHMARK_CAPTURE(LookUp, absent, Parameter::appear_distance);

// Each unit that is created during a battle needs a new id.
void NewId(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(IdGenerator::CreateId());
}
BENCHMARK(NewId);

void Load(benchmark::State& state) {
    for (auto _ : state) LoadCharacters();
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace battle
