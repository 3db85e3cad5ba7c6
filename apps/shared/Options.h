#pragma once

#include <optional>
#include <string>

#include "BattleOptions.h"

// All command line options for a battle: those of BattleOptions, and the files to write or restore.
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

// The help text for these options, and that of the battle program.
extern const char* const battleUsage;
std::string Usage();
