#pragma once

#include "battle/characters/Parameter.h"

namespace characters {

// How a battle reads a parameter.
enum class ParameterType {
    Number,
    // A time in steps. Battles convert the milliseconds of the table by level.
    Time,
    // A time in steps, which battles read from either table without converting it.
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
