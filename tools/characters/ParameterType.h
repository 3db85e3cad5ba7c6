#pragma once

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

}  // namespace characters
