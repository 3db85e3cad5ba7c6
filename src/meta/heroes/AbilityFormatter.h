#pragma once

#include <string>

#include "battle/characters/EntityConfig.h"

namespace meta::AbilityFormatter {

// Fills the numbers into the description of a hero's ability. They have the color of the ability's quality
// or, if isDisable is set, the color for locked heroes.
std::string FormatAbilityDescription(const battle::EntityConfig& config, std::string text, bool isDisable);
// Returns the translated description with its numbers.
std::string DescribeAbility(const battle::EntityConfig& config, bool isDisable);

}  // namespace meta::AbilityFormatter
