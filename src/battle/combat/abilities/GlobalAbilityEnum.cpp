/*
 * Compares a name with the enum's described names, folding only ASCII letters, so "heal" and
 * "HEAL" both give Heal and an unmatched name gives nullopt.
 */
#include "battle/combat/abilities/GlobalAbilityEnum.h"

#include <algorithm>

#include "base/text/EnumNames.h"

namespace battle {

std::optional<GlobalAbilityEnum> ToGlobalAbilityEnum(std::string_view abilityName) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 'a' - 'A') : c; };
    for (const auto& [value, name] : base::EnumEntries<GlobalAbilityEnum>) {
        if (std::ranges::equal(abilityName, name, {}, lower, lower)) return value;
    }
    return std::nullopt;
}

}  // namespace battle
