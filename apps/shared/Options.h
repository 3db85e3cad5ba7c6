#pragma once

#include <optional>
#include <string>

#include "BattleOptions.h"

// The command line options of the battle program.
struct Options : BattleOptions {
    struct Save {
        int32_t step;
        std::string file;
    };

    std::optional<std::string> log, hashes, record, restore;
    std::optional<Save> save;
};

// Throws with a one-line message if something is wrong.
Options ParseOptions(int argc, char** argv);

// Returns the help text.
std::string Usage();
