#include "Options.h"

#include <fmt/format.h>

#include <charconv>
#include <filesystem>
#include <map>
#include <stdexcept>

const char* const usage =
    R"(gallery SCENE           shows a scene, one of assets/gallery by its name or any file; without a
                        display it draws 30 frames and writes a picture
       [--script FILE]  touches, keys and pictures at their times; Script.h explains them
       [--out FOLDER]   for the pictures, and the trace of a script
       [--sound FILE.wav]  what is heard, when there is no window
       [--size WxH]     of the window in pixels
       [--safe TOP:BOTTOM]  pixels of it that a notch or a bar hides
       [--home FOLDER]  for the player's settings, which are forgotten otherwise
       [--bench]        measures frames, with the calls of the graphics driver only counted)";

namespace {

template <class... Arguments>
[[noreturn]] void Refuse(fmt::format_string<Arguments...> text, Arguments&&... arguments) {
    throw std::invalid_argument(fmt::format(text, std::forward<Arguments>(arguments)...));
}

constexpr int largest = 8192;

// Two whole numbers.
std::optional<glm::ivec2> ReadPair(std::string_view text, char separator) {
    glm::ivec2 pair(-1);
    const char* const end = text.data() + text.size();
    const auto first = std::from_chars(text.data(), end, pair.x);
    if (first.ptr == end || *first.ptr != separator) return {};
    if (std::from_chars(first.ptr + 1, end, pair.y).ptr != end) return {};
    return pair.x < 0 || pair.y < 0 || pair.x > largest || pair.y > largest ? std::nullopt
                                                                            : std::optional(pair);
}

glm::ivec2 ParseSize(std::string_view text) {
    const auto size = ReadPair(text, 'x');
    if (!size || size->x == 0 || size->y == 0) Refuse("A size is given as WIDTHxHEIGHT, not '{}'", text);
    return *size;
}

void ParseSafe(Options& options, std::string_view text) {
    const auto hidden = ReadPair(text, ':');
    if (!hidden) Refuse("What is hidden is given as TOP:BOTTOM, not '{}'", text);
    options.hiddenTop = hidden->x;
    options.hiddenBottom = hidden->y;
}

}  // namespace

Options ParseOptions(int argc, char** argv) {
    Options options;
    const std::map<std::string_view, void (*)(Options&, std::string_view)> known{
        {"--script", [](Options& result, std::string_view text) { result.script = text; }},
        {"--out", [](Options& result, std::string_view text) { result.folder = text; }},
        {"--sound", [](Options& result, std::string_view text) { result.sound = text; }},
        {"--home", [](Options& result, std::string_view text) { result.home = text; }},
        {"--size", [](Options& result, std::string_view text) { result.size = ParseSize(text); }},
        {"--safe", ParseSafe},
    };
    for (int i = 1; i < argc; ++i) {
        const std::string_view argument = argv[i];
        if (argument == "--bench") {
            options.bench = true;
        } else if (!argument.starts_with("--")) {
            if (!options.scene.empty()) Refuse("There is one scene at a time, not also '{}'", argument);
            options.scene = argument;
            const std::string ours = fmt::format(ZELVAN_SCENES "/{}.json", argument);
            if (!std::filesystem::exists(argument) && std::filesystem::exists(ours)) options.scene = ours;
        } else {
            const auto option = known.find(argument);
            if (option == known.end()) Refuse("Unknown option: {}", argument);
            if (++i == argc) Refuse("{} needs a value", argument);
            option->second(options, argv[i]);
        }
    }
    if (options.scene.empty()) Refuse("No scene is given");
    if (options.hiddenTop + options.hiddenBottom >= options.size.y)
        Refuse("--safe leaves nothing to be seen");
    return options;
}
