#pragma once

#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <string>
#include <string_view>

#include "battle/characters/CharactersSettings.h"

namespace battle {

// The database of the characters, for as long as this lives. Other tests see an empty one, so that their
// units have only the values that they give.
//
//   const Characters characters;
class Characters {
public:
    // The game's own.
    Characters() : Characters(ReadFile(ZELVAN_ASSETS "/Characters.json")) {}
    explicit Characters(std::string_view document) {
        CharactersSettings::SetInstance(CharactersSettings::Deserialize(document));
    }
    Characters(const Characters&) = delete;
    Characters& operator=(const Characters&) = delete;
    ~Characters() { CharactersSettings::SetInstance({}); }

private:
    static std::string ReadFile(const char* path) {
        std::ifstream file(path, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
};

}  // namespace battle
