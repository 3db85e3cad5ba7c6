#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "battle/characters/CharacterSettings.h"
#include "battle/characters/LocalCharacterSettings.h"

namespace battle {

// The parameters of every kind of unit. Set at the start of a program, then only read.
class CharactersSettings {
public:
    std::map<std::string, CharacterSettings, std::less<>> characters;
    std::map<std::string, LocalCharacterSettings, std::less<>> localCharacters;

    // The database of all units. Empty until SetInstance() is called.
    static const CharactersSettings& instance() { return current; }
    static void SetInstance(CharactersSettings settings);
    // Changes with each SetInstance(), so that callers can tell whether a cached table is outdated.
    static uint32_t Edition() { return edition; }

    // Reads the text of the generated file Characters.json.
    static CharactersSettings Deserialize(std::string_view text);
    static CharactersSettings Deserialize(const base::JsonValue& document);

    // These two find a character's parameters by its name. They return null for an unknown name.
    static const CharacterSettings* GetCharacterSettings(std::string_view agent);
    static const LocalCharacterSettings* GetLocalCharacterSettings(std::string_view agent);

private:
    static CharactersSettings current;
    static uint32_t edition;
};

}  // namespace battle
