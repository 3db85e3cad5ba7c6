#pragma once

#include "battle/characters/Parameter.h"

namespace characters {

// What the rules of a battle read a parameter as.
enum class ParameterType {
    Number,
    // Steps. Rules take care of the milliseconds in the table by level.
    Time,
    // Steps that rules read as they stand, from either table.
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
