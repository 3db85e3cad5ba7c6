#include "server/Rematch.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/BitStreamReader.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/EntityConfig.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/levels/HeroesLocation.h"
#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle/modes/survival/SurvivalGameContinueSystem.h"
#include "battle/playing/BattlePlay.h"
#include "battle/playing/BattleRecord.h"
#include "battle/playing/Refuse.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/StateHash.h"
#include "battle/stepping/Subscriptions.h"
#include "server/LogText.h"

namespace server {

using base::JsonValue;
using base::Compressor::DecompressToString;
using battle::Configs;
using battle::EntityConfig;
using battle::GameType;
using battle::GlobalAbilityEnum;
using battle::InputCode;
using battle::QuestInfo;
using battle::Refuse;

namespace {

// Limits in steps: two hours for placing the squad (clients stop after one), a quarter of an hour of battle,
// and an hour for a survival run.
constexpr int32_t maxStepsBefore = 225'000;
constexpr int32_t maxSteps = 30'000;
constexpr int32_t maxSurvivalSteps = 120'000;
// In bytes, decompressed. The same limit as for a whole request.
constexpr size_t maxRecord = 2 << 20;

// Whether the battle's mode has this command. Clients could send any.
bool IsAllowed(const battle::Command& command, const Start& start) {
    constexpr InputCode ofSurvival[] = {InputCode::TournamentExit, InputCode::UseRandomBooster,
                                        InputCode::TournamentContinue};
    const auto is = [&](InputCode code) { return command.Is(code); };
    if (is(InputCode::Play)) return true;
    // The enemy's abilities are cast by the simulation, never by a command.
    if (is(InputCode::UseAbility))
        return command.controllerID == static_cast<uint8_t>(battle::AgentType::Player);
    if (is(InputCode::ActivateBooster))
        return start.hasEnergyX3 && command.GetInt() == static_cast<int32_t>(GlobalAbilityEnum::EnergyX3);
    return start.mode == GameType::survival && std::ranges::any_of(ofSurvival, is);
}

// The result of CheckCommands(). playStep is the step in which the battle starts.
struct Content {
    int32_t playStep = -1;
    // The number of steps after playStep.
    int32_t steps = 0;
    bool hasEnergyX3 = false;
};

Content CheckCommands(const battle::Replay& replay, const Start& start) {
    base::BitStreamReader reader(replay.Content);
    const battle::CommandLog log = battle::ReplayManager::Deserialize(reader);
    Content content;
    for (const auto& [step, frame] : log.frames) {
        for (const battle::Command& command : frame.commands) {
            if (!IsAllowed(command, start))
                Refuse("The log holds the command {}, which this battle hasn't", command.inputCode);
            if (command.Is(InputCode::ActivateBooster) && std::exchange(content.hasEnergyX3, true))
                Refuse("The log activates energy x3 twice");
            if (command.Is(InputCode::Play) && std::exchange(content.playStep, step) >= 0)
                Refuse("The log starts the battle twice");
        }
    }
    const int32_t most = start.mode == GameType::survival ? maxSurvivalSteps : maxSteps;
    if (content.playStep < 0 || content.playStep > maxStepsBefore || log.frameCount - content.playStep > most)
        Refuse("The log doesn't start the battle, or is too long");
    // The log has one more step than the battle.
    content.steps = log.frameCount - 1 - content.playStep;
    return content;
}

template <class Condition>
std::shared_ptr<EntityConfig> Find(const Configs& heroes, const Condition& condition) {
    for (const auto& hero : heroes) {
        if (condition(*hero)) return hero;
    }
    return nullptr;
}

bool StandsInside(const EntityConfig& hero) {
    const math::Area& area = battle::HeroesLocation::startArea1;
    const battle::FPVector2& place = hero.position;
    // Check the point first: for far-off positions the sums in IsInStartRect() would overflow.
    return place.X >= area.Corner1.X && place.X <= area.Corner2.X && place.Y >= area.Corner1.Y &&
           place.Y <= area.Corner2.Y &&
           battle::HeroesLocation::IsInStartRect(area, place, hero.GetVisualRadiusFP());
}

// Returns the battle's record without squad and commands.
std::shared_ptr<battle::ReplayInfo> MakeRecord(const Start& start) {
    const base::JsonDocument document(start.setup.record);
    auto record = battle::ReplayInfo::CreateFromJson(document.Root());
    record->questInfo = start.setup.level.empty()
                            ? QuestInfo::CreatePvpQuestInfo(battle::ArenaType::Random)
                            : QuestInfo::Deserialize(DecompressToString(start.setup.level));
    // Adventures use the levels of towers, so replace the level's mode and difficulty.
    record->questType = record->questInfo->questType = start.mode;
    GetInt(document.Root(), "difficulty", record->questInfo->difficulty);
    record->seed = start.seed;
    record->gameSeed = start.gameSeed;
    return record;
}

// Returns the heroes that the player can place, and the gold runner or gold hero if the level adds one.
Configs HeroesFor(const battle::ReplayInfo& record, const Start& start) {
    return record.questInfo->CreateHeroesEntities(start.heroes, record.pvpPart.GoldHeroLevel0());
}

// Returns an adventure's squad in the order of start.places, because its record contains no squad.
Configs PlacesAsSquad(const Start& start) {
    Configs squad;
    for (const Place& place : start.places) squad.Add(std::make_shared<EntityConfig>(place.id, 0, place.id));
    return squad;
}

// Returns the squad in the order of the client's record, with the gold carrier at its recorded position.
Configs OrderSquad(const battle::ReplayInfo& battle, const Start& start, const Configs& recorded) {
    const Configs heroes = HeroesFor(battle, start);
    const auto carrier = Find(heroes, battle::HeroUtils::IsGoldStaff);
    Configs squad;
    for (const auto& entry : recorded) {
        const std::string& id = entry->GetGuid();
        const bool isCarrier = battle::HeroUtils::IsGoldStaff(*entry);
        const auto hero =
            isCarrier ? carrier
                      : Find(heroes, [&](const EntityConfig& known) { return known.GetGuid() == id; });
        const auto place = std::ranges::find(start.places, id, &Place::id);
        if (!hero || (!isCarrier && place == start.places.end()))
            Refuse("The record has a hero who wasn't there");
        if (Find(squad, [&](const EntityConfig& known) { return &known == hero.get(); }))
            Refuse("The record has a hero twice");
        hero->position = isCarrier ? entry->position : place->position;
        if (!StandsInside(*hero)) Refuse("The gold carrier stands outside the field");
        squad.Add(hero);
    }
    if (squad.Count() != std::ssize(start.places) + (carrier ? 1 : 0)) Refuse("The record lacks a hero");
    return squad;
}

Configs ReadRecordedSquad(const std::string& packed) {
    const base::JsonDocument document(DecompressToString(packed, maxRecord));
    auto heroes = document.Root().Find(battle::ReplayInfo::HeroesKey);
    if (!heroes) heroes = document.Root().Find(battle::ReplayInfo::Team0Key);
    if (!heroes) Refuse("The record has no heroes");
    return battle::ReplayInfo::DeserializeSquad(*heroes);
}

// Returns the report of the battle's mode, in the form that clients send.
std::string WriteReport(const battle::BattlePlay& play) {
    base::JsonWriter writer;
    WriteObject(writer, [&] { play.MakeResult()->Serialize(writer); });
    return writer.ToString();
}

// The report of a battle, written at the same moments as the client's: at the end, and when a survival run
// begins or passes a checkpoint.
class ReportWriter {
public:
    // The newest handler is called first, so this one sees the counters that BattlePlay then resets.
    explicit ReportWriter(battle::BattlePlay& play) : play(play) {
        subscriptions.Add<&ReportWriter::OnProcess>(play.Game().Mediator(), this);
    }
    void Write() {
        text = WriteReport(play);
        steps = play.Steps();
    }

    std::string text = "{}";
    int32_t steps = 0;

private:
    void OnProcess(const battle::SurvivalProcessEvent&) { Write(); }

    battle::BattlePlay& play;
    battle::Subscriptions subscriptions;
};

// Returns a number or flag of a report. Counters that are 0 are missing.
double NumberOf(const std::optional<JsonValue>& value) {
    using enum base::JsonType;
    if (!value) return 0;
    const base::JsonType type = value->Type();
    if (type == Boolean) return value->AsBool() ? 1 : 0;
    return type == Int || type == Long || type == Double ? value->AsDouble() : std::nan("");
}

}  // namespace

void CheckPlaces(const Start& start) {
    const auto record = MakeRecord(start);
    const Configs heroes = HeroesFor(*record, start);
    const int32_t limit = record->questInfo->heroesLimit;
    if (start.places.empty()) Refuse("The squad is empty");
    if (limit > 0 && std::ssize(start.places) > limit) Refuse("The level takes {} heroes", limit);
    std::set<std::string_view> seen;
    for (const Place& place : start.places) {
        const auto hero =
            Find(heroes, [&](const EntityConfig& known) { return known.GetGuid() == place.id; });
        if (!hero || battle::HeroUtils::IsGoldStaff(*hero)) Refuse("The player has no such hero");
        if (!seen.insert(place.id).second) Refuse("A hero can't fight twice");
        hero->position = place.position;
        if (!StandsInside(*hero)) Refuse("A hero stands outside the field");
    }
}

Result ReadResult(const JsonValue& report) {
    Result result;
    GetBool(report, "complete", result.isComplete);
    GetInt(report, "completionStatus", result.stars);
    GetInt(report, "stars", result.stars);
    GetInt(report, "gold", result.gold);
    GetInt(report, "damage", result.damage);
    GetInt(report, "distance", result.distance);
    // Before the starting line, the distance is negative.
    result.distance = std::max(result.distance, 0);
    GetInt(report, "checkpoint", result.checkpoint);
    GetInt(report, "gemResurrect", result.continues);
    return result;
}

Result FightAgain(const Start& start, const std::string& log, const std::string& packedRecord) {
    const auto record = MakeRecord(start);
    record->replay = battle::ReadCommandLog(log, "This");
    const Content content = CheckCommands(*record->replay, start);
    const Configs squad = OrderSquad(
        *record, start,
        start.mode == GameType::adventure ? PlacesAsSquad(start) : ReadRecordedSquad(packedRecord));

    battle::BattlePlay::Settings settings;
    settings.maxSteps = maxSurvivalSteps;
    battle::BattlePlay play(record, settings);
    battle::QuestGame& game = play.Game();
    game.PostInitialize(squad);
    game.GetSystem<battle::SmartSpellCastSystem>()->AutoCast = false;
    if (const auto duel = game.GetSystem<battle::PvpGameCommonSystem>()) {
        duel->Player0.UpdateData(record->pvpPart.player);
        duel->Player1.UpdateData(record->pvpPart.enemy);
    }
    ReportWriter reports(play);
    while (play.Step()) {
    }
    if (!game.IsComplete() && start.mode != GameType::survival) Refuse("The log ends before the battle");
    if (game.IsComplete()) reports.Write();

    const base::JsonDocument report(WriteReport(play));
    Result result = ReadResult(report.Root());
    result.report = reports.text;
    result.steps = reports.steps;
    result.loggedSteps = content.steps;
    // The counter in the result restarts with each report, so use the total of the run.
    if (const auto run = game.GetSystem<battle::SurvivalGameContinueSystem>())
        result.continues = run->CountContinues();
    result.usedEnergyX3 = content.hasEnergyX3;
    result.statistics = game.CurrentFrame->statistics;
    result.hash = battle::StateHash(game);
    // Adventures don't record their squad, so they can't be replayed.
    if (start.mode == GameType::adventure) return result;
    base::JsonWriter writer;
    WriteObject(writer, [&] { battle::ReplayInfo(game, false).Serialize(writer); });
    result.record = writer.ToString();
    return result;
}

std::string FindDifferences(const JsonValue& report, const Result& result) {
    std::vector<std::string> differences;
    const auto compare = [&](std::string_view name, double claimed, double real) {
        constexpr size_t most = 10;
        if (claimed != real && differences.size() < most)
            differences.push_back(fmt::format("{} {} instead of {}", LogWord(name), claimed, real));
    };
    compare("steps", result.loggedSteps, result.steps);
    const base::JsonDocument document(result.report);
    for (const auto [name, real] : document.Root().Members()) {
        const auto claimed = report.Find(name);
        if (!claimed) continue;
        if (real.Type() != base::JsonType::Object) {
            compare(name, NumberOf(claimed), NumberOf(real));
        } else if (claimed->Type() == base::JsonType::Object) {
            for (const auto [counter, value] : real.Members())
                compare(counter, NumberOf(claimed->Find(counter)), NumberOf(value));
            for (const auto [counter, value] : claimed->Members())
                if (!real.Find(counter)) compare(counter, NumberOf(value), 0);
        }
    }
    return fmt::format("{}", fmt::join(differences, ", "));
}

}  // namespace server
