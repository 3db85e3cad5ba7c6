#pragma once

#include "engine/animation/StateMachine.h"

namespace engine {

// Lays what a file says over what it extends: maps join, null takes away, everything else takes the old one's
// place.
Data MergeData(const Data& base, const Data& changes);

// Makes a machine of its file. Throws DataError, with the nearest right name.
StateMachine::Definition ReadMachine(const Data& parameters, const Data& clips, const Data& layers);

}  // namespace engine
