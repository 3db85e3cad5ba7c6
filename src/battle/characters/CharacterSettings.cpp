/*
 * Turns the text of each parameter and level into a number, a duration and a flag once, at
 * loading, so that reading them in battle needs no parsing. The place of a value in its array is
 * its level.
 */
#include "battle/characters/CharacterSettings.h"

#include <cmath>

#include "base/json/JsonExtensions.h"
#include "battle/characters/ParseNumber.h"
#include "battle/world/CoreConstants.h"

namespace battle {
namespace {

FP ParseFixed(std::string_view text) {
    const float number = ParseDecimal(text);
    // Too large a number gives 0. So does NaN, for which the comparison is false.
    return std::abs(number) < 0x1p47f ? FP(number) : FP();
}

bool ParseFlag(std::string_view text) {
    // Accepts "true", "True" and "TRUE", but no spaces around them.
    return std::ranges::equal(text, std::string_view("true"),
                              [](char a, char b) { return a == b || a == b - 'a' + 'A'; });
}

}  // namespace

const CharacterSettings::Value CharacterSettings::none;

CharacterSettings::Value::Value(std::string_view text)
    : fixed(ParseFixed(text)),
      whole(ParseWhole(text)),
      frames((fixed / frameMilliseconds).AsInt()),
      flag(ParseFlag(text)) {}

CharacterSettings CharacterSettings::Deserialize(const base::JsonValue& element) {
    CharacterSettings settings;
    base::GetArray(element, "array", [&](base::JsonValue entry) {
        std::string key, text;
        base::GetString(entry, "key", key);
        Values values;
        base::GetArrayWithInit(
            entry, "value", [&](int32_t count) { values.reserve(static_cast<size_t>(count)); },
            [&](base::JsonValue level) {
                base::GetString(level, "value", text, "");
                values.emplace_back(text);
            });
        settings.parameters.Add(key, std::move(values));
    });
    return settings;
}

}  // namespace battle
