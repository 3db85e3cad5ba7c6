/*
 * Turns command line arguments into the settings of a battle. Take() has to see the arguments one
 * after the other and stores what it parses, Finish() then completes the squad and orders the
 * casts, and ReadRecord() merges the result with the file of the level. The helpers above them
 * reject malformed text through Refuse(), so that only checked values are stored.
 */
#include "BattleOptions.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/files/Files.h"
#include "base/text/EnumNames.h"
#include "base/text/ParseNumber.h"
#include "battle/characters/EntityConfig.h"
#include "battle/playing/BattleRecord.h"
#include "battle/playing/Refuse.h"

using namespace battle;

namespace {

template <class T>
T Number(std::string_view text, std::string_view what) {
    const auto number = base::ParseNumber<T>(text);
    if (!number) Refuse("{} is no number: '{}'", what, text);
    return *number;
}

// Keeps empty parts, so that callers can check the count: "a::b" gives "a", "" and "b", and "a,"
// ends with an empty part, because begin may equal the size once. The parts are views into the
// text, which has to outlive them.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (size_t begin = 0; begin <= text.size();) {
        const size_t end = std::min(text.find(separator, begin), text.size());
        parts.push_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    return parts;
}

// The enumeration may have names that are not in AllHeroes(), so a known name alone is not enough.
std::optional<HeroEnum> FindHero(std::string_view name) {
    const auto kind = base::EnumFromName<HeroEnum>(name);
    return kind && std::ranges::count(HeroUtils::AllHeroes(), *kind) ? kind : std::nullopt;
}

// The range check is negated so that NaN, for which both comparisons are false, is refused as
// well.
FP Coordinate(std::string_view text) {
    const auto value = Number<double>(text, "The position");
    // 1000 is far outside every field, and small enough for the simulation's numbers.
    if (!(value > -1000 && value < 1000)) Refuse("The position {} is outside the field", text);
    return FP(value);
}

// The level and the guid passed here are provisional. Finish() sets both, since "--level" may come
// after "--squad".
std::shared_ptr<EntityConfig> ParseHero(std::string_view text) {
    const auto parts = Split(text, ':');
    if (parts.size() != 3) Refuse("A hero is given as KIND:X:Y, not '{}'", text);
    if (!FindHero(parts[0])) Refuse("Unknown hero: '{}'", parts[0]);
    auto hero = std::make_shared<EntityConfig>(parts[0], 0, "");
    hero->position = {Coordinate(parts[1]), Coordinate(parts[2])};
    return hero;
}

// Fixed words are tried first, then boosters, then heroes. If a booster and a hero ever shared a
// name, the booster would win.
Command CommandFor(std::string_view what) {
    if (what == "offer") return {InputCode::UseRandomBooster, Command::localPlayer};
    if (what == "continue") return {InputCode::TournamentContinue, Command::localPlayer};
    if (what == "exit") return {InputCode::TournamentExit, Command::localPlayer};
    if (const auto booster = base::EnumFromName<GlobalAbilityEnum>(what))
        return {InputCode::ActivateBooster, Command::localPlayer, static_cast<int32_t>(*booster)};
    const auto hero = FindHero(what);
    if (!hero) Refuse("Neither a hero nor a booster: '{}'", what);
    return {InputCode::UseAbility, 0, static_cast<int32_t>(*hero)};
}

// For example, "100:offer" becomes the command UseRandomBooster at step 100.
BattlePlay::Input ParseCast(std::string_view text) {
    const auto parts = Split(text, ':');
    if (parts.size() != 2) Refuse("A cast is given as STEP:WHAT, not '{}'", text);
    return {ParseStep(parts[0]), CommandFor(parts[1])};
}

}  // namespace

int32_t ParseStep(std::string_view text) {
    const auto step = Number<int32_t>(text, "The step");
    if (step < 0) Refuse("The step can't be negative: {}", step);
    return step;
}

// Every option except "--auto" dereferences its value without a check, so the caller has to ask
// TakesValue() and supply one. A repeated "--squad" or "--cast" adds to the earlier ones, while a
// repeated "--seed", "--level" or "--limit" replaces them.
bool BattleOptions::Take(std::string_view argument, const std::optional<std::string_view>& value) {
    if (!argument.starts_with("--")) {
        if (!file.empty()) Refuse("Only one level can be played, not also '{}'", argument);
        file = argument;
    } else if (argument == "--auto") {
        settings.isAutomatic = true;
    } else if (argument == "--squad") {
        for (const auto& hero : Split(*value, ',')) squad.Add(ParseHero(hero));
    } else if (argument == "--level") {
        level = Number<int32_t>(*value, "The level");
        if (level < 0) Refuse("There is no level {}", level);
    } else if (argument == "--seed") {
        seed = Number<int32_t>(*value, "The seed");
    } else if (argument == "--game-seed") {
        gameSeed = Number<int32_t>(*value, "The seed");
    } else if (argument == "--cast") {
        for (const auto& cast : Split(*value, ',')) settings.inputs.push_back(ParseCast(cast));
    } else if (argument == "--replay") {
        replay = *value;
    } else if (argument == "--limit") {
        settings.maxSteps = ParseStep(*value);
    } else {
        return false;
    }
    return true;
}

void BattleOptions::Finish() {
    if (file.empty()) Refuse("No level is given");
    // The guids follow the order of the squad: hero0, hero1 and so on. All heroes get the same
    // level.
    for (int32_t i = 0; i < squad.Count(); i++) {
        squad[i]->level = level;
        squad[i]->guid = fmt::format("hero{}", i);
    }
    // A stable sort keeps casts of the same step in the order of the command line: steps 20, 10,
    // 20 become 10, then the first 20, then the second.
    std::ranges::stable_sort(settings.inputs, {}, &BattlePlay::Input::step);
}

// Reads the files again at each call.
std::shared_ptr<ReplayInfo> BattleOptions::ReadRecord() const {
    auto record = ReadBattleRecord(base::ReadFile(file), file);
    if (replay) record->replay = ReadCommandLog(base::ReadFile(*replay), *replay);
    // This comes after the replay option has been applied, so that it catches a replay from either
    // source: the option or the record itself.
    if (record->replay && (!settings.inputs.empty() || settings.isAutomatic))
        Refuse("A replay has its own casts");
    if (squad.Count() > 0) record->heroesConfigs = squad;
    if (seed) record->seed = *seed;
    if (gameSeed) record->gameSeed = *gameSeed;
    return record;
}
