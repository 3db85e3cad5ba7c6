/*
 * Times the search for a place for a dropped hero on a crowded field. The heroes are set up once,
 * so that the loop measures FindPosition alone.
 */
#include <benchmark/benchmark.h>

#include "battle/Assets.h"
#include "battle/characters/EntityConfig.h"
#include "battle_ui/arrangement/RandomArrangeHeroes.h"

namespace battle_ui {
namespace {

// The longest search: ten heroes fill the field, so that no free place is found.
void FreeSpotSearch(benchmark::State& state) {
    battle::Configs heroes;
    for (int32_t i = 0; i < 10; i++) {
        const auto hero = std::make_shared<battle::EntityConfig>("Knight", 0, std::to_string(i));
        hero->SetCustomValue(battle::Parameter::visual_radius, battle::FP(2));
        // Two columns at x = -2 and 2, in five rows from y = -4 to 4. Hero 3 stands at 3 % 2 * 4 -
        // 2 = 2 and 3 / 2 * 2 - 4 = -2.
        hero->position = {i % 2 * 4 - 2, i / 2 * 2 - 4};
        heroes.Add(hero);
    }
    battle::EntityConfig dropped("Archer", 0, "dropped");
    dropped.SetCustomValue(battle::Parameter::visual_radius, battle::FP(2));
    dropped.position = {1, 1};
    RandomArrangeHeroes search(battle::HeroesLocation::startArea1);
    for (auto _ : state) benchmark::DoNotOptimize(search.FindPosition({}, dropped, heroes));
}
BENCHMARK(FreeSpotSearch)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace battle_ui
