/*
 * Turns the command line of watch into a WatchOptions. Options with a value are found in a table
 * of functions that write into the result, flags are set directly, and everything else is
 * collected for the ParseOptions that battle programs share. Lists such as those of shots and
 * clicks are split, checked and sorted by step here, because the player later walks through them
 * once from front to back. Bad input ends in Refuse, whose exception leaves the parser at once.
 */
#include "Options.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>

#include "../shared/ShowOptions.h"
#include "base/text/ParseNumber.h"
#include "battle/playing/Refuse.h"

using battle::Refuse;

namespace {

// The limit is inclusive: a pixel of 0 passes with a least of 0, while a speed of 0 is refused
// with a least of 1.
int Number(std::string_view option, std::string_view text, int least) {
    const auto number = base::ParseNumber<int>(text);
    if (!number || *number < least) Refuse("{} needs a number from {} on, not '{}'", option, least, text);
    return *number;
}

// The parts are views into the text, which has to outlive them. Empty text gives no parts, and a
// separator at the end adds none: "300," gives just "300", but ",300" gives an empty part first.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        parts.push_back(text.substr(0, text.find(separator)));
        // The last part has no separator behind it, so removing its size plus one would go past
        // the end: for "600" that is 4 of 3 characters.
        text.remove_prefix(std::min(text.size(), parts.back().size() + 1));
    }
    return parts;
}

std::vector<int32_t> Steps(std::string_view text) {
    std::vector<int32_t> steps;
    for (const std::string_view step : Split(text, ',')) steps.push_back(ParseStep(step));
    // Shots are taken in list order with a single index, so an early step behind a late one would
    // be taken too late.
    std::ranges::sort(steps);
    return steps;
}

std::vector<Click> Clicks(std::string_view text) {
    std::vector<Click> clicks;
    for (const std::string_view click : Split(text, ',')) {
        const auto parts = Split(click, ':');
        // "300:270:480" has the three parts, while "300:270" is refused before parts[2] is read.
        if (parts.size() != 3) Refuse("A click is given as STEP:X:Y, not '{}'", click);
        clicks.push_back(
            {ParseStep(parts[0]), {Number("--clicks", parts[1], 0), Number("--clicks", parts[2], 0)}});
    }
    // Stable, so that clicks at the same step stay in the order in which they were given.
    std::ranges::stable_sort(clicks, {}, &Click::step);
    return clicks;
}

}  // namespace

std::string WatchUsage() {
    return fmt::format(R"(Usage: watch FILE [OPTION]...
       watch --parade [--kept NAME] [--out FOLDER] [--size WxH]

Shows a battle in a window, and prints its result as JSON. Click a hero to cast its spell; the space bar
pauses. Without a display the battle runs as fast as possible. FILE is a level, such as
assets/levels/forest1.json, or the record of a battle. Most levels need --squad.

Options for the battle, the same as those of "battle":
{}

Options for showing it:
  --size WxH           the size of the picture in pixels (default: 540x960)
  --speed N            play N times as fast
  --ultra              use the highest graphics quality
  --again N            play the battle N times in a row
  --clicks CLICKS      click at these steps: STEP:X:Y,..., in pixels from the upper left corner
  --shots STEPS        take pictures at these steps, such as 300,600
  --kept NAME          compare these pictures with tests/pictures/NAME.STEP.png
  --film FOLDER        write 30 numbered pictures a second there
  --sound FILE.wav     record the sound instead of playing it, and print how loud it is
  --out FOLDER         write pictures there (default: .)
  --bench              print the costs of a frame without the graphics driver, and how evenly the squad walks
  --blows              print the hits of each kind of unit, and how many come without a visible attack
  --parade             instead of a battle, take pictures of all units, effects and maps, and print which
                       are missing

The exit code is 1 if a picture differs from the kept one, or if --parade finds something missing.)",
                       battleUsage);
}

WatchOptions ParseWatchOptions(int argc, char** argv) {
    WatchOptions options;
    // The functions write to the local options by reference, so the table must not outlive this
    // call.
    const std::pair<std::string_view, std::function<void(std::string_view)>> values[] = {
        {"--shots", [&](std::string_view text) { options.shots = Steps(text); }},
        {"--clicks", [&](std::string_view text) { options.clicks = Clicks(text); }},
        {"--film", [&](std::string_view text) { options.film = text; }},
        {"--sound", [&](std::string_view text) { options.sound = text; }},
        {"--kept", [&](std::string_view text) { options.kept = text; }},
        {"--out", [&](std::string_view text) { options.folder = text; }},
        {"--size", [&](std::string_view text) { options.size = ParseSize(text); }},
        {"--speed", [&](std::string_view text) { options.speed = Number("--speed", text, 1); }},
        {"--again", [&](std::string_view text) { options.again = Number("--again", text, 1); }},
    };
    // All other arguments are options of the battle.
    std::vector<char*> others{argv[0]};
    for (int i = 1; i < argc; i++) {
        const std::string_view argument = argv[i];
        const auto value = std::ranges::find(values, argument, [](const auto& entry) { return entry.first; });
        if (argument == "--ultra") {
            options.isUltra = true;
        } else if (argument == "--bench") {
            options.bench = true;
        } else if (argument == "--blows") {
            options.blows = true;
        } else if (argument == "--parade") {
            options.isParade = true;
        } else if (value == std::end(values)) {
            // Not refused here, since only the battle's parser can tell whether it knows the
            // argument. Its value, if it has one, lands here too in the next round.
            others.push_back(argv[i]);
        } else if (++i < argc) {
            // The condition above has already moved i to the value, so the loop won't take it for
            // an option, even if it begins with dashes.
            value->second(argv[i]);
        } else {
            Refuse("{} needs a value", argument);
        }
    }
    if ((options.bench || options.blows) && (options.film || !options.shots.empty()))
        Refuse("{} draws nothing, so it can't take pictures", options.bench ? "--bench" : "--blows");
    // A parade has no battle of its own, so options.battle keeps its defaults.
    if (!options.isParade) options.battle = ParseOptions(static_cast<int>(others.size()), others.data());
    return options;
}
