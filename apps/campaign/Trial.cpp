/*
 * Plays trial battles and measures how they went. Try places the squad in a formation, runs a
 * battle to its end while deciding when spells may be cast, and sums it up as an Outcome. TryAll
 * does so for many trials over ForAll, which shares out indexes among threads. PlaceOf gives
 * others the places of the first formation.
 */
#include "Trial.h"

#include <algorithm>
#include <atomic>
#include <exception>
#include <thread>
#include <utility>

#include "base/json/JsonExtensions.h"
#include "base/text/EnumNames.h"
#include "battle/characters/EntityConfig.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/playing/BattlePlay.h"
#include "battle/playing/BattleRecord.h"
#include "battle/world/GameFrame.h"

using namespace battle;

namespace {

constexpr double stepSeconds = 0.032;
// SmartSpellCastSystem begins to cast after this many steps at the latest.
constexpr int32_t stepsBeforeCasts = 128;

constexpr FP file{1.5f};
// By class, from Knight to Healer, with fighters in front.
constexpr FPVector2 formations[formationCount][8] = {
    // Apart, so that no attack hits all.
    {{2, 3}, {-2, 3}, {0, 3}, {1, 1}, {1, -3}, {2, -1}, {-3, 0}, {-3, -2}},
    // In two files.
    {{file, 4}, {-file, 4}, {file, 2}, {-file, 2}, {file, -2}, {file, 0}, {-file, 0}, {-file, -2}},
    // On the left.
    {{-file, 4}, {-3, 3}, {-file, 2}, {-3, 1}, {-3, -3}, {-file, 0}, {-3, -1}, {-file, -2}},
};

// Classes count from 1 and the columns of formations from 0. A class of value 0 would wrap round
// to a huge index, so the hero must have a real one.
size_t IndexOf(HeroEnum hero) { return static_cast<size_t>(HeroUtils::GetHeroClass(hero)) - 1; }

// Returns the place of the hero's class or, if another hero stands there, the nearest free one.
FPVector2 FindPlace(HeroEnum hero, size_t formation, const Configs& squad) {
    const auto& places = formations[formation];
    const FPVector2 wished = places[IndexOf(hero)];
    std::vector<FPVector2> free(std::begin(places), std::end(places));
    for (const auto& other : squad) std::erase(free, other->position);
    return *std::ranges::min_element(
        free, {}, [&](const FPVector2& place) { return FPVector2::Dot(place - wished, place - wished); });
}

// Heroes are placed one after another, since FindPlace looks at those already in the squad. Of two
// heroes of one class, the earlier gets the class's place if it is still free.
Configs Place(const std::vector<Fighter>& heroes, size_t formation) {
    Configs squad;
    for (const Fighter& hero : heroes) {
        const std::string_view name = base::EnumName(hero.type);
        auto unit = std::make_shared<EntityConfig>(name, hero.level, name, hero.abilityPower);
        unit->position = FindPlace(hero.type, formation, squad);
        squad.Add(std::move(unit));
    }
    return squad;
}

std::string Record(QuestGame& game) {
    ReplayInfo record(game, false);
    // The gold runner gets a random id, which would change the stored record each time.
    for (const auto& hero : record.heroesConfigs)
        if (HeroUtils::IsGoldRunner(*hero)) hero->guid = "GoldRunner";
    base::JsonWriter writer;
    WriteObject(writer, [&] { record.Serialize(writer); });
    return writer.ToString();
}

int32_t StarsOf(const QuestGame& game) {
    // An unfinished battle counts as lost.
    if (!game.IsComplete()) return 0;
    return static_cast<int32_t>(game.GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus());
}

// Whether three enemies, or a boss, are near the squad.
bool IsCrowded(GameFrame& frame) {
    // Distances count along the field only, not sideways. A boss adds three and so makes a crowd
    // alone, while two common enemies at 5 and 14 don't, even with a third at 15.
    constexpr FP behind = -6, ahead = 14;
    constexpr int32_t crowd = 3;
    // The search below starts from the first hero, so there must be one.
    if (frame.Heroes.Count() == 0) return false;
    int32_t near = 0;
    for (const EntityRef& enemy : frame.SearchEntities(frame.Heroes[0], AllegianceType::Enemy)) {
        const FP distance = frame.GetGameEntity(enemy)->GetPosition().Y - frame.SquadPosition().Z;
        if (distance >= behind && distance <= ahead) near += frame.GetConfig(enemy)->IsBoss() ? crowd : 1;
    }
    return near >= crowd;
}

}  // namespace

// Doesn't look at who else stands there, so two heroes of one class get the same place.
FPVector2 PlaceOf(HeroEnum hero) { return formations[0][IndexOf(hero)]; }

Outcome Try(const Trial& trial) {
    const auto record = ReadBattleRecord(trial.level, "The tower");
    record->heroesConfigs = Place(trial.squad, trial.formation);
    BattlePlay::Settings settings;
    if (trial.hasTripleEnergy)
        settings.inputs = {{1, {InputCode::ActivateBooster, Command::localPlayer, -1}}};
    BattlePlay play(record, settings);
    play.Begin();
    const QuestGame& game = play.Game();
    // Time is turned into steps and added to the wait: 10 seconds make 312 steps, so casting is
    // allowed from step 440. Without castAfter, -1 leaves AutoCast untouched.
    const int32_t firstCast =
        trial.castAfter ? stepsBeforeCasts + static_cast<int32_t>(*trial.castAfter / stepSeconds) : -1;
    while (play.Step()) {
        // Set anew after each step, so a patient squad stops casting again when the crowd is gone.
        if (firstCast >= 0 && play.Steps() >= firstCast)
            game.GetSystem<SmartSpellCastSystem>()->AutoCast =
                !trial.isPatient || IsCrowded(*game.CurrentFrame);
    }
    const int32_t won = StarsOf(game);
    const auto& statistics = game.CurrentFrame->statistics;
    // The share of heroes left counts only for a win: 3 of 5 give 0.6. A record is made only for
    // three stars, and its being empty tells TryAll to go on.
    return {.stars = won,
            .seconds = play.Steps() * stepSeconds,
            .left = won > 0 ? game.CurrentFrame->Heroes.Count() / static_cast<double>(trial.squad.size()) : 0,
            .killed = statistics.killedMobsCount / static_cast<double>(record->questInfo->entities.Count()),
            .record = trial.isRecorded && won == 3 ? Record(play.Game()) : ""};
}

std::vector<Outcome> TryAll(const std::vector<Trial>& trials) {
    // Outcomes lie at the index of their trial, so threads write to separate places and need no
    // lock. Trials that are skipped keep a default outcome.
    std::vector<Outcome> outcomes(trials.size());
    std::atomic_bool isRecorded = false;
    ForAll(trials.size(), [&](size_t i) {
        // One record is enough. Trials that have already begun still end.
        if (isRecorded) return;
        outcomes[i] = Try(trials[i]);
        if (!outcomes[i].record.empty()) isRecorded = true;
    });
    return outcomes;
}

void ForAll(size_t count, const std::function<void(size_t)>& work) {
    // Work that is part of other parallel work stays in its thread.
    static thread_local bool isParallel = false;
    // hardware_concurrency may return 0 when the number is unknown.
    const size_t threads = std::max(1u, std::thread::hardware_concurrency());
    std::atomic<size_t> next = 0;
    std::exception_ptr failure;
    std::atomic_flag hasFailed;
    const auto share = [&] {
        const bool wasParallel = std::exchange(isParallel, true);
        try {
            // The atomic counter hands each index to one thread, and a thread that is done early
            // simply takes more.
            for (size_t i = 0; (i = next++) < count;) work(i);
        } catch (...) {
            // The first exception is kept and later ones are dropped. Setting the counter to the
            // end stops new work, while work under way still finishes.
            if (!hasFailed.test_and_set()) failure = std::current_exception();
            next = count;
        }
        isParallel = wasParallel;
    };
    {
        // The calling thread takes a share too, so one fewer is started: 8 cores and 3 items make
        // 2 others. With no items, nothing is subtracted, which keeps the unsigned number from
        // wrapping. The jthreads join at the end of this block, so "failure" is read only when all
        // have stopped.
        std::vector<std::jthread> others(isParallel ? 0 : std::min(threads, count) - (count > 0));
        for (auto& thread : others) thread = std::jthread(share);
        share();
    }
    if (failure) std::rethrow_exception(failure);
}
