/*
 * Defines the base type of components that need a rectangle.
 */
#include "engine/canvas/RectComponent.h"

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(RectComponent);

}  // namespace engine
