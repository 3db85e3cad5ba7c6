#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>

// What the command line of the gallery asks for.
struct Options {
    std::string scene;
    std::optional<std::string> script;
    std::string folder = ".";
    std::optional<std::string> sound;
    std::optional<std::string> home;
    glm::ivec2 size{540, 960};
    // Pixels that a notch or a bar hides.
    int hiddenTop = 0, hiddenBottom = 0;
    bool bench = false;
};

// Throws std::invalid_argument with one line that says what is wrong.
Options ParseOptions(int argc, char** argv);

// How the program is called.
extern const char* const usage;
