#include "Options.h"

#include <fmt/format.h>

#include <stdexcept>

std::string ClientUsage() {
    return fmt::format(
        R"(client [--server HOST:PORT] [--home FOLDER]     logs in, and shows the battles that the account offers
       {}
       [--bench]        measures the frames of each battle, with the calls of the graphics driver only counted)",
        showUsage);
}

ClientOptions ParseClientOptions(int argc, char** argv) {
    ClientOptions options;
    const auto others = options.Read(argc, argv,
                                     {{"--server", [&](std::string_view text) { options.server = text; }},
                                      {"--home", [&](std::string_view text) { options.home = text; }}});
    if (!others.empty()) throw std::invalid_argument(fmt::format("Unknown argument: {}", others.front()));
    return options;
}
