#include <Paths.h>
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <ctime>

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/Compressor.h"
#include "battle/Assets.h"
#include "battle/combat/CombatLogSystem.h"
#include "battle/playing/BattlePlay.h"
#include "battle/playing/BattleRecord.h"

namespace battle {
namespace {

// Returns the record of a survival run, with a squad that can't lose.
std::shared_ptr<ReplayInfo> MakeRecord() {
    auto record = ReadBattleRecord(base::ReadFile(paths::Levels("/survival.json")), "survival.json");
    for (const char* name : {"Knight", "Archer", "Axeman", "Arbalester"}) {
        auto hero = std::make_shared<EntityConfig>(name, 5, name);
        hero->position = {FP(record->heroesConfigs.Count() * 2 - 3), 2};
        hero->SetCustomValue(Parameter::health_amount, FP(1'000'000'000));
        hero->SetCustomValue(Parameter::dps, FP(100'000));
        record->heroesConfigs.Add(hero);
    }
    return record;
}

BattlePlay::Settings MakeSettings() {
    BattlePlay::Settings settings;
    settings.maxSteps = 1'000'000;
    return settings;
}

class Run {
public:
    Run() : play(MakeRecord(), MakeSettings()) { play.Begin(); }

    // Plays on to a chunk of the endless road. Returns the processor time of a step, in microseconds.
    double PlayTo(int32_t chunk) {
        const int32_t first = play.Steps();
        const std::clock_t start = std::clock();
        while (play.Game().CurrentFrame->SquadPosition().Z < chunk * Constants::ChunkDistanceStep) {
            if (!play.Step()) throw std::runtime_error("The run ended early");
        }
        return 1e6 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / (play.Steps() - first);
    }

    // Empties the combat log, which keeps every hit and is allowed to grow.
    void ForgetHits() {
        base::BitStreamWriter writer;
        CombatLogSystem().Write(writer);
        const auto empty = writer.GetSerializedData();
        base::BitStreamReader reader(empty);
        play.Game().GetSystem<CombatLogSystem>()->Read(reader);
    }

    double PackedKilobytes() const {
        base::BitStreamWriter writer;
        play.Game().Write(writer);
        return static_cast<double>(base::Compressor::CompressToByteArray(writer.GetSerializedData()).size()) /
               1000;
    }

private:
    BattlePlay play;
};

double MegabytesInUse() { return static_cast<double>(mallinfo2().uordblks) / 1e6; }

// Plays a thousand chunks. The last hundred should take as long as the second hundred, and the memory in use
// should hardly grow in between.
void SurvivalRun(benchmark::State& state) {
    LoadCharacters();
    for (auto _ : state) {
        Run run;
        run.PlayTo(100);
        run.ForgetHits();
        const double memory = MegabytesInUse();
        state.counters["early_us"] = run.PlayTo(200);
        run.PlayTo(900);
        state.counters["late_us"] = run.PlayTo(1000);
        run.ForgetHits();
        const double growth = MegabytesInUse() - memory;
        const double packed = run.PackedKilobytes();
        state.counters["grown_MB"] = growth;
        state.counters["packed_KB"] = packed;
        if (growth >= 4 || packed >= 300) state.SkipWithError("The run grows");
    }
}
BENCHMARK(SurvivalRun)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace battle
