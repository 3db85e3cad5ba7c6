#pragma once

#include <algorithm>
#include <string_view>

// Returns whether "--help" is among the arguments of a program.
inline bool AsksForHelp(int argc, char** argv) {
    return std::find(argv, argv + argc, std::string_view("--help")) != argv + argc;
}
