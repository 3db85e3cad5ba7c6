#pragma once

#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "math/LutMaker.h"

#include <Paths.h>

namespace battle {

// Fills the lookup tables at the start of each benchmark program that includes this file.
inline const bool tablesAreLoaded = [] {
    math::FPLut::Init(math::MakeLut);
    return true;
}();

inline void LoadCharacters() {
    CharactersSettings::SetInstance(
        CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
}

}  // namespace battle
