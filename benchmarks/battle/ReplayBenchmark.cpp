/*
 * Plays one battle live to get its log, then times building and playing the same battle from that
 * log. Battle serves both cases and is marked as a replay only if it was given one. The level and
 * the squad are built anew by the same code each time, so the live run and the replays start alike
 * and can be compared by their number of frames.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "battle/Assets.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/StartupGame.h"
#include "battle/modes/campaign/StartupCampaignQuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {
namespace {

constexpr FP distance = 535;  // which takes the squad three minutes

// Returns a level in which new units appear as fast as others fall behind, and which can't be lost.
std::shared_ptr<QuestInfo> MakeLevel() {
    auto level = std::make_shared<QuestInfo>();
    level->fakeGame = true;
    level->energyMultiplier = 100;
    level->levelDistance = distance;
    constexpr const char* mobs[] = {"Goblin1", "Warg", "GoblinArcher", "Crud1", "Ogre1", "Wyvern", "Brakka1"};
    // Makes one mob for each unit of distance: 535 of them, with i from 0 to 534.
    for (int32_t i = 0; FP(i) < distance; i++) {
        auto mob = std::make_shared<EntityConfig>(mobs[i % std::size(mobs)], 0, "mob");
        // The first coordinate jumps about between -3 and 3: i = 0, 1, 2, 3 give -3, 2, 0, -2. The
        // second grows by one with each mob and starts at 10.
        mob->position = {FP(i * 5 % 7 - 3), FP(i + 10)};
        mob->rotation = {-1, 0};
        mob->SetCustomValue(Parameter::health_amount, FP(1000000));
        mob->SetCustomValue(Parameter::dps, FP(1));
        level->entities.Add(mob);
    }
    return level;
}

struct Battle {
    explicit Battle(std::optional<Replay> replay = {}) {
        ReplayInfo record;
        record.questInfo = MakeLevel();
        record.replay = std::move(replay);
        game = StartupGame::Create(record.questInfo);
        // Asks the record, since the parameter has already been moved from.
        game->IsReplay = record.replay.has_value();
        StartupCampaignQuestGame::InitializeCampaignGame(*game, record, false);
        game->Initialize();
        Configs squad;
        for (const char* name :
             {"Knight", "Axeman", "Rogue", "Healer", "Archer", "Arbalester", "Fire_Mage", "Frost_Mage"}) {
            auto hero = std::make_shared<EntityConfig>(name, 5, name);
            // Count is the number of heroes added so far. The first four stand at -3, -1, 1 and 3
            // in row 0, the next four at the same places in row 2.
            hero->position = {FP(squad.Count() % 4 * 2 - 3), FP(squad.Count() / 4 * 2)};
            squad.Add(hero);
        }
        game->PostInitialize(squad, 0);
    }

    // Returns how many units there were on average.
    double Play() {
        // Adds up the units present after each step. Dividing by the frame count at the end gives
        // the average.
        int64_t units = 0;
        while (!game->IsComplete()) {
            game->Simulate();
            units += game->CurrentFrame->CurrentEntities.Count();
        }
        return static_cast<double>(units) / game->FrameCount();
    }

    std::shared_ptr<QuestGame> game;
};

// A battle of three minutes with some 40 units on the field, played again from its log.
void ReplayBattle(benchmark::State& state) {
    LoadCharacters();
    Battle live;
    // Only the live battle is sent this command. The battles in the timed loop get no input but
    // the log.
    live.game->SendCommand({InputCode::Play, Command::localPlayer, 1});
    live.Play();
    const Replay replay = live.game->GetSystem<StreamPlaybackSystem>()->GetReplay();
    for (auto _ : state) {
        Battle again(replay);
        state.counters["units"] = again.Play();
        state.counters["steps"] = again.game->FrameCount();
        // A different length means that the replay took another course than the live battle, and
        // its time would say nothing about the same work.
        if (again.game->FrameCount() != live.game->FrameCount()) std::abort();
    }
}
BENCHMARK(ReplayBattle)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace battle
