#pragma once

#include "engine/animation/StateMachine.h"

namespace engine {

// Applies changes to the data that a file extends. Maps are merged, null removes a value, and anything else
// replaces the old value.
Data MergeData(const Data& base, const Data& changes);

// Builds a machine from the data of its file. Throws DataError.
StateMachine::Definition ReadMachine(const Data& parameters, const Data& clips, const Data& layers);

}  // namespace engine
