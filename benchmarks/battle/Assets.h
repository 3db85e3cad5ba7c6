#pragma once

#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "math/LutMaker.h"

#include <Paths.h>

namespace battle {

// A benchmark program that includes this has the lookup tables from its start.
inline const bool tablesAreLoaded = [] {
    math::FPLut::Init(math::MakeLut);
    return true;
}();

inline void LoadCharacters() {
    CharactersSettings::SetInstance(
        CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
}

}  // namespace battle
