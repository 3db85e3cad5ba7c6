#pragma once

#include <Paths.h>
#include <gtest/gtest.h>

#include <string_view>

#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"

namespace battle {

// The database of the characters, loaded while this object exists. Tests without one see an empty database,
// so that their units have only the values that they set.
//
//   const Characters characters;
class Characters {
public:
    // Loads the game's own database.
    Characters() : Characters(base::ReadFile(paths::Assets("/Characters.json"))) {}
    explicit Characters(std::string_view document) {
        CharactersSettings::SetInstance(CharactersSettings::Deserialize(document));
    }
    Characters(const Characters&) = delete;
    Characters& operator=(const Characters&) = delete;
    ~Characters() { CharactersSettings::SetInstance({}); }
};

}  // namespace battle
