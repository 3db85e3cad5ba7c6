#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/characters/Configs.h"
#include "battle/playing/BattlePlay.h"

// The command line options for a battle: the file of a level or record, the squad, and its casts.
struct BattleOptions {
    std::string file;
    battle::Configs squad;
    std::optional<int32_t> seed, gameSeed;
    battle::BattlePlay::Settings settings;
    std::optional<std::string> replay;

    // Reads an argument and its value, if it has one. Returns false for an unknown option. Throws with a
    // one-line message if something is wrong.
    bool Take(std::string_view argument, const std::optional<std::string_view>& value);
    // Whether the option is followed by a value.
    static bool TakesValue(std::string_view argument) { return argument != "--auto"; }
    // Checks the options together. Has to be called after the last argument.
    void Finish();

    // Reads the file, and overrides its values by the options.
    std::shared_ptr<battle::ReplayInfo> ReadRecord() const;

private:
    int32_t level = 0;
};

// Parses the number of a step, as in "100:file".
int32_t ParseStep(std::string_view text);
