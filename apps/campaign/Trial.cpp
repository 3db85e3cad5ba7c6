#include "Trial.h"

#include <algorithm>
#include <atomic>
#include <exception>
#include <thread>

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

Configs Place(const std::vector<Fighter>& heroes) {
    Configs squad;
    for (const Fighter& hero : heroes) {
        const std::string_view name = base::EnumName(hero.type);
        squad.Add(std::make_shared<EntityConfig>(name, hero.level, name, hero.abilityPower));
        squad[squad.Count() - 1]->position = PlaceOf(hero.type);
    }
    return squad;
}

std::string Record(QuestGame& game) {
    base::JsonWriter writer;
    WriteObject(writer, [&] { ReplayInfo(game, false).Serialize(writer); });
    return writer.ToString();
}

// Whether three enemies, or a boss, are near the squad.
bool IsCrowded(GameFrame& frame) {
    constexpr FP behind = -6, ahead = 14;
    constexpr int32_t crowd = 3;
    if (frame.Heroes.Count() == 0) return false;
    int32_t near = 0;
    for (const EntityRef& enemy : frame.SearchEntities(frame.Heroes[0], AllegianceType::Enemy)) {
        const FP distance = frame.GetGameEntity(enemy)->GetPosition().Y - frame.SquadPosition().Z;
        if (distance >= behind && distance <= ahead) near += frame.GetConfig(enemy)->IsBoss() ? crowd : 1;
    }
    return near >= crowd;
}

}  // namespace

FPVector2 PlaceOf(HeroEnum hero) {
    switch (HeroUtils::GetHeroClass(hero)) {
        case HeroClassEnum::Knight:
            return {2, 3};
        case HeroClassEnum::Axeman:
            return {-2, 3};
        case HeroClassEnum::Rogue:
            return {0, 3};
        case HeroClassEnum::Fire_Mage:
            return {1, 1};
        case HeroClassEnum::Archer:
            return {2, -1};
        case HeroClassEnum::Frost_Mage:
            return {-3, 0};
        case HeroClassEnum::Arbalester:
            return {1, -3};
        default:
            return {-3, -2};
    }
}

Outcome Try(const Trial& trial) {
    const auto record = ReadBattleRecord(trial.level, "The tower");
    record->heroesConfigs = Place(trial.squad);
    BattlePlay::Settings settings;
    if (trial.hasTripleEnergy)
        settings.inputs = {{1, {InputCode::ActivateBooster, Command::localPlayer, -1}}};
    BattlePlay play(record, settings);
    play.Begin();
    const QuestGame& game = play.Game();
    const int32_t firstCast =
        trial.castAfter ? stepsBeforeCasts + static_cast<int32_t>(*trial.castAfter / stepSeconds) : -1;
    while (play.Step()) {
        if (firstCast >= 0 && play.Steps() >= firstCast)
            game.GetSystem<SmartSpellCastSystem>()->AutoCast =
                !trial.isPatient || IsCrowded(*game.CurrentFrame);
    }
    const auto stars = game.GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus();
    const int32_t won = game.IsComplete() ? static_cast<int32_t>(stars) : 0;
    return {.stars = won,
            .seconds = play.Steps() * stepSeconds,
            .left = won > 0 ? game.CurrentFrame->Heroes.Count() / static_cast<double>(trial.squad.size()) : 0,
            .record = trial.isRecorded && won == 3 ? Record(play.Game()) : ""};
}

std::vector<Outcome> TryAll(const std::vector<Trial>& trials) {
    std::vector<Outcome> outcomes(trials.size());
    std::atomic<size_t> next = 0;
    std::exception_ptr failure;
    std::atomic_flag hasFailed;
    const auto work = [&] {
        try {
            for (size_t i = 0; (i = next++) < trials.size();) {
                outcomes[i] = Try(trials[i]);
                // One record is enough. The trials before it have already begun.
                if (!outcomes[i].record.empty()) next = trials.size();
            }
        } catch (...) {
            if (!hasFailed.test_and_set()) failure = std::current_exception();
            next = trials.size();
        }
    };
    {
        std::vector<std::jthread> others(std::max(1u, std::thread::hardware_concurrency()) - 1);
        for (auto& thread : others) thread = std::jthread(work);
        work();
    }
    if (failure) std::rethrow_exception(failure);
    return outcomes;
}
