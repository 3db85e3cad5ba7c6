/*
 * Defines the type of LayoutElement, whose methods are all inline.
 */
#include "engine/layout/LayoutElement.h"

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(LayoutElement);

}  // namespace engine
