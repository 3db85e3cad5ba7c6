/*
 * Defines the two mask types for the engine's type system.
 */
#include "engine/canvas/Masks.h"

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(RectMask);
ENGINE_TYPE(ShapeMask);

}  // namespace engine
