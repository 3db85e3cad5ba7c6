/*
 * Defines the engine type of FollowTutorial, whose only method is inline in the header.
 */
#include "FollowTutorial.h"

#include "engine/types/DefineType.h"

ENGINE_TYPE(FollowTutorial);
