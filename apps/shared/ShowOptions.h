#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <limits>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Script.h"
#include "engine/Engine.h"

// The command line options of a program that shows something.
struct ShowOptions {
    std::optional<std::string> script;
    // The taps from which the script command "reach" chooses.
    std::span<const Way> ways;
    std::span<const Incident> incidents;
    // The guide for the script's command "follow".
    IGuide* guide = nullptr;
    // The folder for pictures. A program that only compares them doesn't write them.
    std::string folder = ".";
    bool writesPictures = true;
    std::optional<std::string> sound;
    glm::ivec2 size{540, 960};
    // Pixels that a notch or a bar hides.
    int hiddenTop = 0, hiddenBottom = 0;
    bool bench = false;
    // Whether to print the used memory with each picture.
    bool tellsMemory = false;
    // The second at which the program ends. Without a display, its time runs faster than real time.
    double until = std::numeric_limits<double>::infinity();

    engine::Screen GetScreen() const;

    // Reads a command line with the program's own options, which all take a value. Returns the arguments that
    // aren't options. Throws std::invalid_argument with a one-line message.
    using OwnOptions = std::map<std::string_view, std::function<void(std::string_view)>>;
    std::vector<std::string> Read(int argc, char** argv, const OwnOptions& own);
};

// Parses WIDTHxHEIGHT.
glm::ivec2 ParseSize(std::string_view text);

// The help text for these options.
extern const char* const showUsage;
