/*
 * Reads a character's parameters from a JSON array of keyed entries and looks up texts among them.
 * Texts are returned as views, so they must not outlive the settings, the default value or the
 * text they came from.
 */
#include "battle/characters/LocalCharacterSettings.h"

#include "base/json/JsonExtensions.h"

namespace battle {

LocalCharacterSettings LocalCharacterSettings::Deserialize(const base::JsonValue& element) {
    LocalCharacterSettings settings;
    base::GetArray(element, "array", [&](base::JsonValue entry) {
        // Declared for each entry, so that no key carries over from the entry before.
        std::string key;
        base::GetString(entry, "key", key);
        settings.data.Add(key, DataBase::Deserialize(entry));
    });
    return settings;
}

std::string_view LocalCharacterSettings::GetStringValue(Parameter key, std::string_view defaultValue) const {
    const DataBase* stored = data.Find(key);
    const std::string* text = stored ? stored->Get<std::string>() : nullptr;
    return text ? *text : defaultValue;
}

std::vector<std::string_view> LocalCharacterSettings::GetStringArray(Parameter key) const {
    return SplitList(GetStringValue(key, {}));
}

std::vector<std::string_view> SplitList(std::string_view text) {
    std::vector<std::string_view> parts;
    if (text.empty()) return parts;
    for (size_t end; (end = text.find(';')) != std::string_view::npos; text.remove_prefix(end + 1))
        parts.push_back(text.substr(0, end));
    // The rest after the last ';' is a part even if empty: "a;;b;" gives "a", "", "b" and "".
    parts.push_back(text);
    return parts;
}

}  // namespace battle
