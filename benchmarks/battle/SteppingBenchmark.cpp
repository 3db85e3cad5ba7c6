/*
 * Times a step in which units walk, turn and search, and the hashing of a game's state, both on
 * the field that Parade sets up. Parade registers its systems, starts the game, creates the units,
 * runs one step and then sends them off. The step benchmark reverses them at intervals to keep
 * them walking, while the hash benchmark leaves the game as it is.
 */
#include <benchmark/benchmark.h>

#include "battle/movement/MoveSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StateHash.h"
#include "battle/world/Entities.h"

namespace battle {
namespace {

// Lets every unit look for its enemies, once a step.
struct Searchers : IEcsSystem, IEcsSimulateSystem {
    void Simulate(GameFrame& frame) override {
        for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++) {
            benchmark::DoNotOptimize(
                frame.SearchEntities(frame.CurrentEntities[i], AllegianceType::Enemy).Count());
        }
    }
};

// Two sides whose units walk and turn all the time.
struct Parade {
    explicit Parade(int32_t units) : game(std::make_shared<QuestInfo>()) {
        GameFrame& frame = *game.CurrentFrame;
        frame.EcsSystems.Add(std::make_shared<NotParallelMoveSystem>())
            .Add(std::make_shared<Searchers>())
            .Add(std::make_shared<MergeFramesSystem>());
        game.Initialize();
        game.LS_StartGame();
        for (int32_t i = 0; i < units; i++) {
            auto config = std::make_shared<EntityConfig>("Goblin1", 0, "");
            // Fills rows of twelve: unit 0 stands at (0, 0), unit 13 at (1, 1). Neighbours in a
            // row belong to different sides.
            config->position = {i % 12, i / 12};
            const auto& sides = frame.AllegianceData;
            const auto unit =
                frame.CreateEntity(config, i % 2 == 0 ? sides.PlayerController : sides.EnemyController, {});
            unit->MoveComponent.moveSpeed = FP::_0_50;
        }
        // Turn goes through CurrentEntities, so a step runs between creating the units and the
        // first turn.
        game.Simulate();
        Turn();
    }

    // Sends all units the other way, to positions that they are too slow to reach.
    void Turn() {
        GameFrame& frame = *game.CurrentFrame;
        way = -way;
        for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++) {
            GameEntity& unit = *frame.GetGameEntity(frame.CurrentEntities[i]);
            unit.MoveComponent.rotateSpeed = 10;
            // Units with even and odd indices walk in opposite directions. The target is relative
            // to where the unit stands now, 100 to one side and 30 ahead.
            unit.SetMoveTarget(unit.GetPosition() + FPVector2(i % 2 == 0 ? way : -way, 30));
        }
    }

    // Turn flips the sign before using it, so the first turn sends the even units towards -100.
    int32_t way = 100;
    QuestGame game;
};

// A step in which all units move, turn and search for enemies.
void StepMovingUnits(benchmark::State& state) {
    Parade parade(static_cast<int32_t>(state.range(0)));
    for (auto _ : state) {
        parade.game.Simulate();
        // Gives new targets every 256 frames, long before the old ones are reached.
        if (parade.game.FrameCount() % 256 == 0) parade.Turn();
    }
    // Had the first unit come to rest, the steps would have measured less work than intended, so
    // the result is rejected.
    if (!parade.game.CurrentFrame->Entities.Entity(0).MoveComponent.IsMoving)
        state.SkipWithError("They stopped");
}
BENCHMARK(StepMovingUnits)->Arg(40)->Arg(144)->Unit(benchmark::kMicrosecond);

void HashState(benchmark::State& state) {
    const Parade parade(static_cast<int32_t>(state.range(0)));
    // No step runs in this loop, so each iteration hashes the same state.
    for (auto _ : state) benchmark::DoNotOptimize(StateHash(parade.game));
}
BENCHMARK(HashState)->Arg(40)->Arg(144)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace battle
