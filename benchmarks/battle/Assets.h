#pragma once

#include <fstream>
#include <iterator>
#include <string>

#include "battle/world/CharactersSettings.h"
#include "math/fixed_point/FileLutProvider.h"

namespace battle {

inline void LoadTables() { math::FPLut::Init(math::FileLutProvider(ZELVAN_ASSETS "/Lut")); }

inline void LoadCharacters() {
    std::ifstream file(ZELVAN_ASSETS "/Characters.json");
    CharactersSettings::SetInstance(
        CharactersSettings::Deserialize(std::string(std::istreambuf_iterator<char>(file), {})));
}

}  // namespace battle
