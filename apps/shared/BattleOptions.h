#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/characters/Configs.h"
#include "battle/playing/BattlePlay.h"

// How a program is told which battle to play: the file of a level or record, and what is done in it.
struct BattleOptions {
    std::string file;
    battle::Configs squad;
    std::optional<int32_t> seed, gameSeed;
    battle::BattlePlay::Settings settings;
    std::optional<std::string> replay;

    // Takes one argument of the command line, with its value if it has one. False for an unknown option;
    // throws with one line that says what is wrong.
    bool Take(std::string_view argument, const std::optional<std::string_view>& value);
    // Whether the option is followed by a value.
    static bool TakesValue(std::string_view argument) { return argument != "--auto"; }
    // Once everything is taken.
    void Finish();

    // Reads the file. What the options say wins over it.
    std::shared_ptr<battle::ReplayInfo> ReadRecord() const;

private:
    int32_t level = 0;
};

// How the options are written.
extern const char* const battleUsage;

// For the number of a step, as in "100:file".
int32_t ParseStep(std::string_view text);
