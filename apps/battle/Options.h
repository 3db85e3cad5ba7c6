#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "battle/characters/EntityConfig.h"

// What the command line of the battle program asks for.
struct Options {
    struct Cast {
        // Counted from the start of play.
        int32_t step;
        battle::HeroEnum hero;
    };
    struct Save {
        int32_t step;
        std::string file;
    };

    std::string level;
    std::vector<std::shared_ptr<battle::EntityConfig>> squad;
    int32_t seed = 1;
    int32_t gameSeed = 1;
    // In the order of their steps.
    std::vector<Cast> casts;
    std::optional<std::string> log, replay, hashes, restore;
    std::optional<Save> save;
};

// Throws with one line that says what is wrong.
Options ParseOptions(int argc, char** argv);

// How the program is called.
extern const char* const usage;
