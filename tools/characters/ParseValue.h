#pragma once

#include <optional>
#include <string_view>

#include "CharacterTable.h"
#include "ParameterType.h"

namespace characters {

// Returns nothing for a string that isn't a valid value of this type.
std::optional<Value> ParseValue(ParameterType type, std::string_view text);

// Describes the valid values of this type.
std::string_view Form(ParameterType type);

}  // namespace characters
