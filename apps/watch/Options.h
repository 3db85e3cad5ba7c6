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

// The command line options of watch, including those of the battle.
struct WatchOptions {
    Options battle;
    // The steps at which pictures are taken, counted from the start of play.
    std::vector<int32_t> shots;
    std::vector<Click> clicks;
    std::optional<std::string> film;
    std::optional<std::string> sound;
    std::string folder = ".";
    // The name of the kept pictures with which the shots are compared.
    std::optional<std::string> kept;
    glm::ivec2 size{540, 960};
    int speed = 1;
    int again = 1;
    bool isUltra = false;
    bool bench = false;
    bool blows = false;
    // Whether to show all units instead of a battle.
    bool isParade = false;
};

// Throws with a one-line message if something is wrong.
WatchOptions ParseWatchOptions(int argc, char** argv);

std::string WatchUsage();
