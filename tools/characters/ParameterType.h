#pragma once

#include <string_view>

#include "battle/characters/Parameter.h"

namespace characters {

// How a battle reads a parameter.
enum class ParameterType {
    Number,
    // A time in steps. The table by level holds it in milliseconds, which battles convert.
    Time,
    // A time in steps that battles read as a plain number.
    Steps,
    Count,
    // The name of an AiType.
    Behaviour,
    Flag,
    Text,
    // A floating-point number, for what is only drawn.
    Decimal,
};

ParameterType TypeOf(battle::Parameter parameter);

// Throws TableError if this parameter names an event, immunity, bullet or skin that doesn't exist, because
// battles would ignore it. battle::CharactersSettings must hold the characters.
void CheckName(int line, battle::Parameter parameter, std::string_view text);

}  // namespace characters
