#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "../shared/Options.h"

struct Click {
    // Counted from the start of play.
    int32_t step;
    // In the picture, from its upper left.
    glm::ivec2 pixel;
};

// What the command line of the viewer asks for, besides the battle.
struct WatchOptions {
    Options battle;
    // Counted from the start of play.
    std::vector<int32_t> shots;
    std::vector<Click> clicks;
    std::optional<std::string> film;
    std::optional<std::string> sound;
    std::string folder = ".";
    // As what the shots are kept.
    std::optional<std::string> kept;
    glm::ivec2 size{540, 960};
    int speed = 1;
    int again = 1;
    bool isUltra = false;
    bool bench = false;
    bool blows = false;
    // Everybody is shown instead of a battle.
    bool isParade = false;
};

// Throws with one line that says what is wrong.
WatchOptions ParseWatchOptions(int argc, char** argv);

// How the program is called.
std::string WatchUsage();
