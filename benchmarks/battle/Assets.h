#pragma once

#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "math/FileLutProvider.h"

namespace battle {

// A benchmark program that includes this has the lookup tables from its start.
inline const bool tablesAreLoaded = [] {
    math::FPLut::Init(math::FileLutProvider(ZELVAN_ASSETS "/Lut"));
    return true;
}();

inline void LoadCharacters() {
    CharactersSettings::SetInstance(
        CharactersSettings::Deserialize(base::ReadFile(ZELVAN_ASSETS "/Characters.json")));
}

}  // namespace battle
