/*
 * Loads the parameter tables of the characters and finds them by name. Deserialize() builds a
 * separate object, and SetInstance() then makes it the database that the two getters search. Their
 * results point into that database, so they must be looked up again after the next SetInstance(),
 * which the edition shows.
 */
#include "battle/characters/CharactersSettings.h"

#include <fmt/format.h>

#include <stdexcept>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"

namespace battle {
namespace {

// std::less<> lets Find() search with a string_view without making a string.
template <class Table>
using Tables = std::map<std::string, Table, std::less<>>;

template <class Table>
Tables<Table> Read(base::JsonValue document, std::string_view array) {
    Tables<Table> tables;
    base::GetArray(document, array, [&](base::JsonValue element) {
        std::string key;
        base::GetString(element, "key", key);
        // A second entry with the same key would otherwise be dropped silently, as emplace() keeps
        // the first.
        if (!tables.emplace(key, Table::Deserialize(element)).second)
            throw std::invalid_argument(fmt::format("The character {} occurs twice in {}", key, array));
    });
    return tables;
}

template <class Table>
const Table* Find(const Tables<Table>& tables, std::string_view agent) {
    const auto found = tables.find(agent);
    return found == tables.end() ? nullptr : &found->second;
}

}  // namespace

CharactersSettings CharactersSettings::current;
// Starts at 1, so that a cache with edition 0 counts as outdated even before the first
// SetInstance().
uint32_t CharactersSettings::edition = 1;

void CharactersSettings::SetInstance(CharactersSettings settings) {
    // Destroys the previous tables, and with them what earlier lookups point to.
    current = std::move(settings);
    edition++;
}

CharactersSettings CharactersSettings::Deserialize(std::string_view text) {
    const base::JsonDocument document(text);
    return Deserialize(document.Root());
}

CharactersSettings CharactersSettings::Deserialize(const base::JsonValue& document) {
    return {Read<CharacterSettings>(document, "CharacterSettings"),
            Read<LocalCharacterSettings>(document, "LocalCharacterSettings")};
}

const CharacterSettings* CharactersSettings::GetCharacterSettings(std::string_view agent) {
    return Find(current.characters, agent);
}

const LocalCharacterSettings* CharactersSettings::GetLocalCharacterSettings(std::string_view agent) {
    return Find(current.localCharacters, agent);
}

}  // namespace battle
