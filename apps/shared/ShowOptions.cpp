/*
 * Turns a command line into the fields of ShowOptions, and these into the engine's description of
 * the screen. A table maps each option to a function that parses its value and stores it. The
 * program's own options join that table, so one loop serves both. Values that don't parse end in
 * Refuse, whose exception stops the reading.
 */
#include "ShowOptions.h"

#include <fmt/format.h>

#include <stdexcept>

#include "base/text/ParseNumber.h"
#include "base/text/Words.h"

const char* const showUsage =
    R"(  --script FILE         play a script of taps, drags, keys and pictures, and write what happens to
                        trace.txt; apps/shared/Script.h explains the commands
  --until SECOND        end at this second, even if the script hasn't ended
  --out FOLDER          write pictures and trace there (default: .)
  --size WxH            the size of the window in pixels (default: 540x960)
  --safe TOP:BOTTOM     how many pixels a notch hides at the top, and a bar at the bottom
  --sound FILE.wav      record the sound instead of playing it, and print how loud it is
  --memory              print the used memory with each picture)";

namespace {

template <class... Arguments>
[[noreturn]] void Refuse(fmt::format_string<Arguments...> text, Arguments&&... arguments) {
    throw std::invalid_argument(fmt::format(text, std::forward<Arguments>(arguments)...));
}

double ReadSecond(std::string_view text) {
    // Text that isn't a number becomes 0, so that one comparison refuses it together with 0 and
    // negative seconds.
    const int second = base::ParseNumber<int>(text).value_or(0);
    if (second <= 0) Refuse("--until needs a whole number of seconds, not '{}'", text);
    return second;
}

// Parses two whole numbers with a separator between them.
std::optional<glm::ivec2> ReadPair(std::string_view text, char separator) {
    constexpr int largest = 8192;
    // Cut takes the part before the separator off the text, so x has to be read first: "540x960"
    // gives 540 and leaves 960 for y.
    const auto x = base::ParseNumber<int>(base::Cut(text, separator));
    const auto y = base::ParseNumber<int>(text);
    // Zero is allowed here because --safe needs it; ParseSize refuses it itself.
    if (!x || !y || *x < 0 || *y < 0 || *x > largest || *y > largest) return {};
    return glm::ivec2(*x, *y);
}

}  // namespace

glm::ivec2 ParseSize(std::string_view text) {
    const auto size = ReadPair(text, 'x');
    if (!size || size->x == 0 || size->y == 0) Refuse("--size needs WIDTHxHEIGHT, not '{}'", text);
    return *size;
}

engine::Screen ShowOptions::GetScreen() const {
    // A size of 540x960 with --safe 80:40 gives a safe height of 840 that begins 40 pixels above
    // the bottom.
    return {.width = size.x,
            .height = size.y,
            .safeBottom = hiddenBottom,
            .safeHeight = size.y - hiddenTop - hiddenBottom};
}

std::vector<std::string> ShowOptions::Read(int argc, char** argv, const OwnOptions& own) {
    OwnOptions known{
        {"--script", [this](std::string_view text) { script = text; }},
        {"--out", [this](std::string_view text) { folder = text; }},
        {"--until", [this](std::string_view text) { until = ReadSecond(text); }},
        {"--sound", [this](std::string_view text) { sound = text; }},
        {"--size", [this](std::string_view text) { size = ParseSize(text); }},
        {"--safe",
         [this](std::string_view text) {
             const auto hidden = ReadPair(text, ':');
             if (!hidden) Refuse("--safe needs TOP:BOTTOM, not '{}'", text);
             hiddenTop = hidden->x;
             hiddenBottom = hidden->y;
         }},
    };
    // insert keeps existing entries, so an own option can't replace a shared one of the same name.
    known.insert(own.begin(), own.end());
    std::vector<std::string> others;
    for (int i = 1; i < argc; ++i) {
        const std::string_view argument = argv[i];
        if (argument == "--bench") {
            bench = true;
        } else if (argument == "--memory") {
            tellsMemory = true;
        } else if (!argument.starts_with("--")) {
            others.emplace_back(argument);
        } else {
            const auto option = known.find(argument);
            if (option == known.end()) Refuse("Unknown option: {}", argument);
            // This steps on to the value, which may therefore begin with "--" itself.
            if (++i == argc) Refuse("{} needs a value", argument);
            option->second(argv[i]);
        }
    }
    // Checked after the loop, so that --size and --safe can come in either order. At a height of
    // 960, 900:60 is refused, while 900:59 leaves one pixel.
    if (hiddenTop + hiddenBottom >= size.y) Refuse("--safe leaves nothing to be seen");
    return others;
}
