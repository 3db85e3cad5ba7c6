#include "Options.h"

#include <fmt/format.h>

#include <charconv>
#include <map>
#include <stdexcept>

const char* const clientUsage =
    R"(client [--server HOST:PORT] [--home FOLDER]     logs in, and shows the battles that the account offers
       [--script FILE]  touches, keys and pictures at their times; apps/shared/Script.h explains them
       [--out FOLDER]   for the pictures
       [--size WxH]     of the window in pixels)";

namespace {

glm::ivec2 ParseSize(std::string_view text) {
    constexpr int largest = 8192;
    glm::ivec2 size(0);
    const char* const end = text.data() + text.size();
    const auto width = std::from_chars(text.data(), end, size.x);
    const bool hasCross = width.ptr != end && *width.ptr == 'x';
    const char* const rest = hasCross ? std::from_chars(width.ptr + 1, end, size.y).ptr : nullptr;
    if (rest != end || size.x < 1 || size.y < 1 || size.x > largest || size.y > largest)
        throw std::invalid_argument(fmt::format("A size is given as WIDTHxHEIGHT, not '{}'", text));
    return size;
}

}  // namespace

ClientOptions ParseClientOptions(int argc, char** argv) {
    ClientOptions options;
    const std::map<std::string_view, void (*)(ClientOptions&, std::string_view)> known{
        {"--server", [](ClientOptions& result, std::string_view text) { result.server = text; }},
        {"--home", [](ClientOptions& result, std::string_view text) { result.home = text; }},
        {"--script", [](ClientOptions& result, std::string_view text) { result.script = text; }},
        {"--out", [](ClientOptions& result, std::string_view text) { result.folder = text; }},
        {"--size", [](ClientOptions& result, std::string_view text) { result.size = ParseSize(text); }},
    };
    for (int i = 1; i < argc; i += 2) {
        const auto option = known.find(argv[i]);
        if (option == known.end()) throw std::invalid_argument(fmt::format("Unknown option: {}", argv[i]));
        if (i + 1 == argc) throw std::invalid_argument(fmt::format("{} needs a value", argv[i]));
        option->second(options, argv[i + 1]);
    }
    return options;
}
