/*
 * Defines the type of a component that holds references and has no methods of its own.
 */
#include "widgets/PreloadObjects.h"

#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(PreloadObjects);

}  // namespace widgets
