/*
 * Finds the ability whose enumerator has the given name, whatever the case of its letters.
 */
#include "battle/combat/GlobalAbilityEnum.h"

#include <algorithm>

#include "math/text/EnumNames.h"

namespace battle {

std::optional<GlobalAbilityEnum> ToGlobalAbilityEnum(std::string_view abilityName) {
    // Folds only A to Z, independent of the locale: "ABC" equals "abc", but "ab" doesn't, as
    // lengths must match.
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 'a' - 'A') : c; };
    for (const auto& [value, name] : math::EnumEntries<GlobalAbilityEnum>) {
        if (std::ranges::equal(abilityName, name, {}, lower, lower)) return value;
    }
    return std::nullopt;
}

}  // namespace battle
