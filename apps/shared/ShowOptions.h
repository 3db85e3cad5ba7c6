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

// What a program is asked for that shows something.
struct ShowOptions {
    std::optional<std::string> script;
    // For what it reaches.
    std::span<const Way> ways;
    std::span<const Incident> incidents;
    // For what it follows.
    IGuide* guide = nullptr;
    // For the pictures, which need not be written for somebody who only compares them.
    std::string folder = ".";
    bool writesPictures = true;
    std::optional<std::string> sound;
    glm::ivec2 size{540, 960};
    // Pixels that a notch or a bar hides.
    int hiddenTop = 0, hiddenBottom = 0;
    bool bench = false;
    // Tells with each picture how much memory the program takes then.
    bool tellsMemory = false;
    // Of the program's time.
    double until = std::numeric_limits<double>::infinity();

    engine::Screen GetScreen() const;

    // Reads a command line, with the program's own options, which all have a value. Gives what is no option.
    // Throws std::invalid_argument with one line that says what is wrong.
    using OwnOptions = std::map<std::string_view, std::function<void(std::string_view)>>;
    std::vector<std::string> Read(int argc, char** argv, const OwnOptions& own);
};

// WIDTHxHEIGHT
glm::ivec2 ParseSize(std::string_view text);

// How the options are written.
extern const char* const showUsage;
