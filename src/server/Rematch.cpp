#include "server/Rematch.h"

#include <algorithm>
#include <set>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/BitStreamReader.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/EntityConfig.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/levels/HeroesLocation.h"
#include "battle/modes/campaign/CampaignGameResult.h"
#include "battle/playing/BattlePlay.h"
#include "battle/playing/BattleRecord.h"
#include "battle/playing/Refuse.h"
#include "battle/stepping/StateHash.h"

namespace server {

using battle::Configs;
using battle::EntityConfig;
using battle::GameType;
using battle::InputCode;
using battle::QuestInfo;
using battle::Refuse;

namespace {

// An hour of arranging, and a quarter of an hour of battle.
constexpr int32_t maxStepsBefore = 112'500;
constexpr int32_t maxSteps = 30'000;

// Other commands would do things in a mode that they don't belong to.
struct Allowed {
    GameType mode;
    std::vector<InputCode> commands;
};
const Allowed allowed[] = {{GameType::campaign, {InputCode::Play, InputCode::UseAbility}}};

std::shared_ptr<QuestInfo> ReadLevel(const std::string& packed) {
    return QuestInfo::Deserialize(base::Compressor::DecompressToString(packed));
}

void CheckCommands(const battle::Replay& replay, GameType mode) {
    base::BitStreamReader reader(replay.Content);
    const battle::CommandLog log = battle::ReplayManager::Deserialize(reader);
    const auto rule = std::ranges::find(allowed, mode, &Allowed::mode);
    if (rule == std::end(allowed)) Refuse("Battles of this mode aren't served");
    int32_t start = -1;
    for (const auto& [step, frame] : log.frames) {
        for (const battle::Command& command : frame.commands) {
            const auto isCommand = [&](InputCode code) { return command.Is(code); };
            if (std::ranges::none_of(rule->commands, isCommand))
                Refuse("The log holds the command {}, which its mode hasn't", command.inputCode);
            if (!command.Is(InputCode::Play)) continue;
            if (start >= 0) Refuse("The log starts the battle twice");
            start = step;
        }
    }
    if (start < 0 || start > maxStepsBefore || log.frameCount - start > maxSteps)
        Refuse("The log is no battle");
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
    // First without the radius: on far places the sums wrap around.
    return place.X >= area.Corner1.X && place.X <= area.Corner2.X && place.Y >= area.Corner1.Y &&
           place.Y <= area.Corner2.Y &&
           battle::HeroesLocation::IsInStartRect(area, place, hero.GetVisualRadiusFP());
}

// Those whom the level lets the player choose from, with the gold runner that it adds.
Configs HeroesFor(const QuestInfo& level, const Start& start) {
    return level.CreateHeroesEntities(start.heroes, 0);
}

// The squad in the order of the client's record, with the runner where that has him.
Configs OrderSquad(const QuestInfo& level, const Start& start, const Configs& recorded) {
    const Configs heroes = HeroesFor(level, start);
    const auto runner = Find(heroes, battle::HeroUtils::IsGoldRunner);
    Configs squad;
    for (const auto& entry : recorded) {
        const std::string& id = entry->GetGuid();
        const bool isRunner = battle::HeroUtils::IsGoldRunner(*entry);
        const auto hero =
            isRunner ? runner
                     : Find(heroes, [&](const EntityConfig& known) { return known.GetGuid() == id; });
        const auto place = std::ranges::find(start.places, id, &Place::id);
        if (!hero || (!isRunner && place == start.places.end()))
            Refuse("The record has a hero who wasn't there");
        if (Find(squad, [&](const EntityConfig& known) { return &known == hero.get(); }))
            Refuse("The record has a hero twice");
        hero->position = isRunner ? entry->position : place->position;
        if (!StandsInside(*hero)) Refuse("The gold runner stands outside the field");
        squad.Add(hero);
    }
    if (squad.Count() != std::ssize(start.places) + (runner ? 1 : 0)) Refuse("The record lacks a hero");
    return squad;
}

Configs ReadRecordedSquad(const std::string& packed) {
    const base::JsonDocument document(base::Compressor::DecompressToString(packed));
    const auto heroes = document.Root().Find(battle::ReplayInfo::HeroesKey);
    if (!heroes) Refuse("The record has no heroes");
    return battle::ReplayInfo::DeserializeSquad(*heroes);
}

}  // namespace

void CheckPlaces(const Start& start) {
    const auto level = ReadLevel(start.level);
    const Configs heroes = HeroesFor(*level, start);
    if (start.places.empty()) Refuse("Nobody fights");
    if (level->heroesLimit > 0 && std::ssize(start.places) > level->heroesLimit)
        Refuse("The level takes {} heroes", level->heroesLimit);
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

Result FightAgain(const Start& start, const std::string& log, const std::string& packedRecord) {
    auto record = std::make_shared<battle::ReplayInfo>();
    record->questInfo = ReadLevel(start.level);
    record->questType = record->questInfo->questType;
    record->seed = start.seed;
    record->gameSeed = start.gameSeed;
    record->playerTalentsData = start.talents;
    record->replay = battle::ReadCommandLog(log, "This");
    CheckCommands(*record->replay, record->questType);
    const Configs squad = OrderSquad(*record->questInfo, start, ReadRecordedSquad(packedRecord));

    battle::BattlePlay play(record, {});
    battle::QuestGame& game = play.Game();
    game.PostInitialize(squad);
    game.GetSystem<battle::SmartSpellCastSystem>()->AutoCast = false;
    while (play.Step()) {
    }
    if (!game.IsComplete()) Refuse("The log ends before the battle");

    const battle::CampaignGameResult result(game);
    base::JsonWriter writer;
    WriteObject(writer, [&] { battle::ReplayInfo(game, false).Serialize(writer); });
    return {.stars = result.completionStatus,
            .gold = result.gold,
            .statistics = result.statisticsData,
            .steps = play.Steps(),
            .hash = battle::StateHash(game),
            .record = writer.ToString()};
}

}  // namespace server
