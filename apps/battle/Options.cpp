/*
 * Turns the command line into an Options object, or throws at the first thing that it can't
 * accept. ParseOptions looks up arguments that start with "--" in a table of handlers, which store
 * the value as it is or pass it to small parsers built on Split, Number and Kind. What depends on
 * several options, such as the heroes' level, is settled after the loop, so that options may come
 * in any order.
 */
#include "Options.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <functional>
#include <ranges>

#include "Fail.h"
#include "base/text/EnumNames.h"

using battle::EntityConfig;
using battle::HeroEnum;

const char* const usage =
    R"(battle LEVEL.json --squad "Knight:0:2,Archer:-2:0" [--level N]    kind:x:y, and the heroes' level
       [--seed N] [--game-seed N]
       [--cast "STEP:KIND,..."]     a hero's spell at a step counted from the start of play
       [--log FILE]                 write the command log
       [--replay FILE]              play a command log in place of --cast
       [--hashes FILE]              write the hash of the state at every step, a line each
       [--save STEP:FILE]           write a snapshot at a step
       [--restore FILE]             go on from a snapshot, with the level that it was taken in)";

namespace {

// The whole text must be the number: "12a" stops before its end and is refused, as are an empty
// text, a leading space or plus sign, and a value too large for T.
template <class T>
T Number(std::string_view text, std::string_view what) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) Fail("{} is no number: '{}'", what, text);
    return number;
}

int32_t Step(std::string_view text) {
    const auto step = Number<int32_t>(text, "The step");
    if (step < 0) Fail("A step can't lie before the start: {}", step);
    return step;
}

// Empty parts are kept, so that callers notice them: "a," gives "a" and "", and an empty text
// gives one empty part. The loop runs while begin <= size, because a separator at the very end
// leaves begin equal to the size with one part still to add.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (size_t begin = 0; begin <= text.size();) {
        const size_t end = std::min(text.find(separator, begin), text.size());
        parts.push_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    return parts;
}

HeroEnum Kind(std::string_view name) {
    const auto kind = base::EnumFromName<HeroEnum>(name);
    // A name may belong to the enum without being that of a playable hero, so the list of heroes
    // is checked as well.
    if (!kind || !std::ranges::count(battle::HeroUtils::AllHeroes(), *kind)) Fail("Unknown hero: '{}'", name);
    return *kind;
}

battle::FP Coordinate(std::string_view text) {
    const auto value = Number<double>(text, "The place");
    // Far outside every field, and small enough for the simulation's numbers.
    if (!(value > -1000 && value < 1000)) Fail("The place {} is outside the field", text);
    return battle::FP(value);
}

// Level and guid are only placeholders here; ParseOptions fills them in when all arguments are
// read.
std::shared_ptr<EntityConfig> Hero(std::string_view text) {
    const auto parts = Split(text, ':');
    if (parts.size() != 3) Fail("A hero is given as KIND:X:Y, not '{}'", text);
    auto hero = std::make_shared<EntityConfig>(base::EnumName(Kind(parts[0])), 0, "");
    hero->position = {Coordinate(parts[1]), Coordinate(parts[2])};
    return hero;
}

Options::Cast ParseCast(std::string_view text) {
    const auto parts = Split(text, ':');
    if (parts.size() != 2) Fail("A cast is given as STEP:KIND, not '{}'", text);
    return {Step(parts[0]), Kind(parts[1])};
}

Options::Save ParseSave(std::string_view text) {
    // Only the first colon separates, so the file's name may contain others. An empty name is
    // refused here, and an empty step by Number.
    const size_t colon = text.find(':');
    if (colon == text.npos || colon + 1 == text.size())
        Fail("A snapshot is given as STEP:FILE, not '{}'", text);
    return {Step(text.substr(0, colon)), std::string(text.substr(colon + 1))};
}

}  // namespace

Options ParseOptions(int argc, char** argv) {
    Options options;
    int32_t level = 0;
    // The handlers write to the local variables by reference. Repeating "--squad" or "--cast" adds
    // to the list, while repeating another option replaces its value.
    const std::pair<std::string_view, std::function<void(std::string_view)>> known[] = {
        {"--squad",
         [&](std::string_view text) {
             for (const auto& hero : Split(text, ',')) options.squad.push_back(Hero(hero));
         }},
        {"--level", [&](std::string_view text) { level = Number<int32_t>(text, "The level"); }},
        {"--seed", [&](std::string_view text) { options.seed = Number<int32_t>(text, "The seed"); }},
        {"--game-seed", [&](std::string_view text) { options.gameSeed = Number<int32_t>(text, "The seed"); }},
        {"--cast",
         [&](std::string_view text) {
             for (const auto& cast : Split(text, ',')) options.casts.push_back(ParseCast(cast));
         }},
        {"--log", [&](std::string_view text) { options.log = text; }},
        {"--replay", [&](std::string_view text) { options.replay = text; }},
        {"--hashes", [&](std::string_view text) { options.hashes = text; }},
        {"--save", [&](std::string_view text) { options.save = ParseSave(text); }},
        {"--restore", [&](std::string_view text) { options.restore = text; }},
    };
    for (int i = 1; i < argc; i++) {
        const std::string_view argument = argv[i];
        if (!argument.starts_with("--")) {
            if (!options.level.empty()) Fail("There is one level at a time, not also '{}'", argument);
            options.level = argument;
            continue;
        }
        const auto option = std::ranges::find(known, argument, [](const auto& entry) { return entry.first; });
        if (option == std::end(known)) Fail("Unknown option: {}", argument);
        // Steps on to the value, which is taken whatever it looks like, so that "--level -3"
        // reaches the check for negative levels below.
        if (++i == argc) Fail("{} needs a value", argument);
        option->second(argv[i]);
    }
    if (options.level.empty()) Fail("No level is given");
    if (options.replay && !options.casts.empty()) Fail("A replay has its own casts");
    if (level < 0) Fail("There is no level {}", level);
    // Numbers the heroes in the order given, so that two of the same kind still get different ids,
    // "hero0" and "hero1".
    for (size_t i = 0; i < options.squad.size(); i++) {
        options.squad[i]->level = level;
        options.squad[i]->guid = fmt::format("hero{}", i);
    }
    // Fight walks through the casts with one index and needs them by step. The sort is stable, so
    // casts at the same step keep the order of the command line.
    std::ranges::stable_sort(options.casts, {}, &Options::Cast::step);
    return options;
}
