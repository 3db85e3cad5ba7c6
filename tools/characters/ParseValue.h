#pragma once

#include <optional>
#include <string_view>

#include "CharacterTable.h"
#include "ParameterType.h"

namespace characters {

// Nothing for a text that a parameter of this type can't have.
std::optional<Value> ParseValue(ParameterType type, std::string_view text);

// What a value of this type looks like.
std::string_view Form(ParameterType type);

}  // namespace characters
