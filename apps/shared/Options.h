#pragma once

#include <optional>
#include <string>

#include "BattleOptions.h"

// What the command line of the battle program asks for.
struct Options : BattleOptions {
    struct Save {
        int32_t step;
        std::string file;
    };

    std::optional<std::string> log, hashes, record, restore;
    std::optional<Save> save;
};

// Throws with one line that says what is wrong.
Options ParseOptions(int argc, char** argv);

// How the program is called.
std::string Usage();
