#pragma once

#include "engine/animation/StateMachine.h"

namespace engine {

// Returns "base" with the changes applied: maps are merged, null removes a value, anything else replaces it.
Data MergeData(const Data& base, const Data& changes);

// Builds a machine from the data of its file. Throws DataError.
StateMachine::Definition ReadMachine(const Data& parameters, const Data& clips, const Data& layers);

}  // namespace engine
