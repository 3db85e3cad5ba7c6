#pragma once

#include <fstream>
#include <iterator>
#include <string>

#include "battle/characters/CharactersSettings.h"
#include "math/FileLutProvider.h"

namespace battle {

// A benchmark program that includes this has the lookup tables from its start.
inline const bool tablesAreLoaded = [] {
    math::FPLut::Init(math::FileLutProvider(ZELVAN_ASSETS "/Lut"));
    return true;
}();

inline void LoadCharacters() {
    std::ifstream file(ZELVAN_ASSETS "/Characters.json");
    CharactersSettings::SetInstance(
        CharactersSettings::Deserialize(std::string(std::istreambuf_iterator<char>(file), {})));
}

}  // namespace battle
