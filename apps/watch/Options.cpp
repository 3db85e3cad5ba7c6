#include "Options.h"

#include <algorithm>
#include <functional>

#include "../shared/ShowOptions.h"
#include "base/text/ParseNumber.h"
#include "battle/playing/Refuse.h"

using battle::Refuse;

namespace {

int Number(std::string_view option, std::string_view text, int least) {
    const auto number = base::ParseNumber<int>(text);
    if (!number || *number < least) Refuse("{} needs a number from {} on, not '{}'", option, least, text);
    return *number;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        parts.push_back(text.substr(0, text.find(separator)));
        text.remove_prefix(std::min(text.size(), parts.back().size() + 1));
    }
    return parts;
}

std::vector<int32_t> Steps(std::string_view text) {
    std::vector<int32_t> steps;
    for (const std::string_view step : Split(text, ',')) steps.push_back(ParseStep(step));
    std::ranges::sort(steps);
    return steps;
}

std::vector<Click> Clicks(std::string_view text) {
    std::vector<Click> clicks;
    for (const std::string_view click : Split(text, ',')) {
        const auto parts = Split(click, ':');
        if (parts.size() != 3) Refuse("A click is given as STEP:X:Y, not '{}'", click);
        clicks.push_back(
            {ParseStep(parts[0]), {Number("--clicks", parts[1], 0), Number("--clicks", parts[2], 0)}});
    }
    std::ranges::stable_sort(clicks, {}, &Click::step);
    return clicks;
}

}  // namespace

std::string WatchUsage() {
    return std::string("watch ") + battleUsage + R"(
       [--log FILE] [--record FILE] [--hashes FILE] [--save STEP:FILE] [--restore FILE]
       [--shots "STEP,STEP,..."]    a picture at each of these steps, counted from the start of play
       [--kept NAME]                they must look as those in tests/pictures whose names begin so
       [--clicks "STEP:X:Y,..."]    touches the picture there: a hero casts its spell
       [--film FOLDER]              30 numbered pictures for each second
       [--sound FILE.wav]           what is heard, and how loud
       [--out FOLDER] [--size WxH] [--speed N] [--ultra]
       [--again N]                  fights it N times; each time it starts over in place
       [--bench]                    milliseconds and draw calls a frame, without a driver, and how evenly a squad walks
       [--blows]                    each kind, its hits by hand, and how many of them nobody saw coming
watch --parade [--out FOLDER] [--size WxH]    every unit in six moments, every map, and names that lead nowhere)";
}

WatchOptions ParseWatchOptions(int argc, char** argv) {
    WatchOptions options;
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
            others.push_back(argv[i]);
        } else if (++i < argc) {
            value->second(argv[i]);
        } else {
            Refuse("{} needs a value", argument);
        }
    }
    if (!options.isParade) options.battle = ParseOptions(static_cast<int>(others.size()), others.data());
    return options;
}
