/*
 * Converts the table of characters into a JSON document with two lists. "CharacterSettings" takes
 * the texts by level and "LocalCharacterSettings" the typed values, so a value that has both
 * appears in both. The finished document is loaded as the current settings before the rules are
 * checked, and is returned only if that check passes.
 */
#include "Document.h"

#include <fmt/format.h>

#include <algorithm>

#include "CharacterTable.h"
#include "Rules.h"
#include "base/json/JsonExtensions.h"
#include "battle/characters/CharactersSettings.h"

namespace characters {
namespace {

using base::JsonWriter;
using base::WriteProperty;

// The number of levels for which a character has values.
size_t LevelCount(const Character& character) {
    size_t count = 0;
    for (const auto& [key, value] : character.values) count = std::max(count, value.levels.size());
    return count;
}

void WriteTyped(JsonWriter& writer, const battle::DataBase& value) {
    WriteProperty(writer, "type", static_cast<int32_t>(value.type()));
    // A float is written as text, while the other types go to WriteProperty as they are.
    if (const float* number = value.Get<float>()) {
        WriteProperty(writer, "value", fmt::to_string(*number));
    } else {
        std::visit([&](const auto& stored) { WriteProperty(writer, "value", stored); }, value.value);
    }
}

void WriteLevels(JsonWriter& writer, const std::vector<std::string>& levels, size_t count) {
    base::WriteArray(writer, "value", [&] {
        for (size_t level = 0; level < count; level++) {
            // Shorter lists repeat their last text: with one text and a count of 10, min() gives
            // index 0 for each level. The list must not be empty, or size() - 1 would wrap around;
            // the filter in Write sees to that.
            const std::string& text = levels[std::min(level, levels.size() - 1)];
            base::WriteObject(writer, [&] { WriteProperty(writer, "value", text); });
        }
    });
}

// Writes an object for each value that "takes" accepts. It begins with the key, and "write" adds the rest.
template <class Takes, class Write>
void WriteCharacter(JsonWriter& writer, const Character& character, Takes takes, Write write) {
    base::WriteObject(writer, [&] {
        WriteProperty(writer, "key", character.name);
        base::WriteArray(writer, "array", [&] {
            for (const auto& [key, value] : character.values) {
                if (!takes(value)) continue;
                writer.StartObject();
                WriteProperty(writer, "key", battle::GetParameterKey(key));
                write(value);
                writer.EndObject();
            }
        });
    });
}

std::string Write(const std::vector<Character>& characters) {
    JsonWriter writer;
    base::WriteObject(writer, [&] {
        base::WriteArray(writer, "CharacterSettings", [&] {
            for (const Character& character : characters) {
                const size_t count = LevelCount(character);
                // A character without texts by level is left out here, but still gets an entry in
                // the second list, even an empty one.
                if (count == 0) continue;
                WriteCharacter(
                    writer, character, [](const Value& value) { return !value.levels.empty(); },
                    [&](const Value& value) { WriteLevels(writer, value.levels, count); });
            }
        });
        base::WriteArray(writer, "LocalCharacterSettings", [&] {
            for (const Character& character : characters) {
                WriteCharacter(
                    writer, character, [](const Value& value) { return value.typed.has_value(); },
                    [&](const Value& value) { WriteTyped(writer, *value.typed); });
            }
        });
    });
    return writer.ToString();
}

}  // namespace

std::string MakeDocument(std::string_view table) {
    const std::vector<Character> characters = ReadTable(table);
    std::string document = Write(characters);
    // Replaces the settings shared by the whole program, and they stay replaced if the check
    // fails. CheckName looks up skins in CharactersSettings, so such checks see this table's
    // characters only after this step.
    battle::CharactersSettings::SetInstance(battle::CharactersSettings::Deserialize(document));
    CheckRules(characters);
    return document;
}

}  // namespace characters
