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
       [--bench]        measures frames, with the calls of the graphics driver only counted)";

namespace {

template <class... Arguments>
[[noreturn]] void Refuse(fmt::format_string<Arguments...> text, Arguments&&... arguments) {
    throw std::invalid_argument(fmt::format(text, std::forward<Arguments>(arguments)...));
}

glm::ivec2 ParseSize(std::string_view text) {
    constexpr int largest = 8192;
    glm::ivec2 size(0);
    const char* const end = text.data() + text.size();
    const auto width = std::from_chars(text.data(), end, size.x);
    const bool hasCross = width.ptr != end && *width.ptr == 'x';
    const char* const rest = hasCross ? std::from_chars(width.ptr + 1, end, size.y).ptr : nullptr;
    if (rest != end || size.x < 1 || size.y < 1 || size.x > largest || size.y > largest)
        Refuse("A size is given as WIDTHxHEIGHT, not '{}'", text);
    return size;
}

}  // namespace

Options ParseOptions(int argc, char** argv) {
    Options options;
    const std::map<std::string_view, void (*)(Options&, std::string_view)> known{
        {"--script", [](Options& result, std::string_view text) { result.script = text; }},
        {"--out", [](Options& result, std::string_view text) { result.folder = text; }},
        {"--sound", [](Options& result, std::string_view text) { result.sound = text; }},
        {"--size", [](Options& result, std::string_view text) { result.size = ParseSize(text); }},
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
    return options;
}
