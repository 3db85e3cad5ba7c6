#pragma once

#include <string>

#include "battle/characters/EntityConfig.h"

namespace meta::AbilityFormatter {

// Fills the numbers into the description of a hero's ability, in the color of its quality. With isDisable
// they have the color for locked heroes.
std::string FormatAbilityDescription(const battle::EntityConfig& config, std::string text, bool isDisable);
// Returns the translated description with its numbers.
std::string DescribeAbility(const battle::EntityConfig& config, bool isDisable);

}  // namespace meta::AbilityFormatter
