#pragma once

#include <string>

#include "battle/characters/EntityConfig.h"

namespace meta::AbilityFormatter {

// Fills the numbers into the description of a hero's spell, in the color of its power. Whoever is locked has
// a color of his own.
std::string FormatAbilityDescription(const battle::EntityConfig& config, std::string text, bool isDisable);
// The translated and filled description.
std::string DescribeAbility(const battle::EntityConfig& config, bool isDisable);

}  // namespace meta::AbilityFormatter
