#pragma once

#include <Paths.h>
#include <gtest/gtest.h>

#include <string_view>

#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"

namespace battle {

// The database of the characters, for as long as this lives. Other tests see an empty one, so that their
// units have only the values that they give.
//
//   const Characters characters;
class Characters {
public:
    // The game's own.
    Characters() : Characters(base::ReadFile(paths::Assets("/Characters.json"))) {}
    explicit Characters(std::string_view document) {
        CharactersSettings::SetInstance(CharactersSettings::Deserialize(document));
    }
    Characters(const Characters&) = delete;
    Characters& operator=(const Characters&) = delete;
    ~Characters() { CharactersSettings::SetInstance({}); }
};

}  // namespace battle
