/*
 * Reads settings from JSON, as a list of texts for each key, and parses every text up front as a
 * number, a whole number, a count of frames and a flag.
 */
#include "battle/world/CharacterSettings.h"

#include <cmath>

#include "battle/world/CoreConstants.h"
#include "battle/world/ParseNumber.h"
#include "math/json/JsonExtensions.h"

namespace battle {
namespace {

FP ParseFixed(std::string_view text) {
    const float number = ParseDecimal(text);
    // Numbers too large, and NaN, for which the comparison is false, fall back to FP().
    return std::abs(number) < 0x1p47f ? FP(number) : FP();
}

// Accepts "true" in any mix of upper and lower case; all other texts give false.
bool ParseFlag(std::string_view text) {
    return std::ranges::equal(text, std::string_view("true"),
                              [](char a, char b) { return a == b || a == b - 'a' + 'A'; });
}

}  // namespace

const CharacterSettings::Value CharacterSettings::none;

// Takes the number as milliseconds to get the frames: 960 / 32 gives 30. This needs fixed to be
// declared before frames.
CharacterSettings::Value::Value(std::string_view text)
    : fixed(ParseFixed(text)),
      whole(ParseWhole(text)),
      frames((fixed / frameMilliseconds).AsInt()),
      flag(ParseFlag(text)) {}

CharacterSettings CharacterSettings::Deserialize(const math::JsonValue& element) {
    CharacterSettings settings;
    math::GetArray(element, "array", [&](math::JsonValue entry) {
        std::string key, text;
        math::GetString(entry, "key", key);
        Values values;
        math::GetArray(entry, "value", [&](math::JsonValue level) {
            math::GetString(level, "value", text, "");
            values.emplace_back(text);
        });
        settings.parameters.Add(key, std::move(values));
    });
    return settings;
}

}  // namespace battle
